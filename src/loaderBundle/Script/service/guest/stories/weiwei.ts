import { tellStory } from '../RegularGuestSpec';

/** A wine taster has lost her sense of smell and tells nobody. */
export const weiwei = tellStory({
  id: 'weiwei',
  name: '薇薇',
  roleTag: '品酒师 · 高脚杯',
  spriteFrameName: 'people9.png',
  titleReward: '街区微醺品鉴家',
  postcard: '品鉴笔记，第四千零一条。产地：街角。年份：最难的那一年。余味：很长，至今未散。不予评分，留作自饮。',
  episodes: [
    {
      subtitle: '不必介绍风味',
      openingLine: '一杯最苦的，不必介绍风味。我是品酒师，只是今天不想工作。也请别问我闻到了什么。',
      wish: '干净利落的苦，咖啡或茶',
      perfectReaction: '你一个字也没问。很好，有些事，我还没想好怎么说。',
      missHint: '过于客气了。我需要黑咖啡或浓茶那样直接的。',
      rule: {
        domains: ['coffee', 'tea'],
        flavors: ['bitter', 'fresh', 'smoky_roast'],
        cooking: ['espresso', 'cold_brew', 'brew'],
        nameKeywords: ['美式', '黑咖啡', '冷萃', '浓缩', '手冲', '乌龙', '绿茶', '红茶'],
      },
    },
    {
      subtitle: '一个秘密',
      openingLine: '告诉你一件同行不知道的事：一场感冒之后，我的鼻子失灵三个月了。医生说，从柠檬练起。',
      wish: '明亮的酸，柑橘最好',
      perfectReaction: '舌头皱了一下。鼻子依然缺席，不过，它似乎翻了个身。',
      missHint: '酸度不足，叫不醒它。请往柑橘的方向再走一步。',
      rule: {
        flavors: ['sour', 'sour_sweet', 'fresh'],
        ingredients: ['citrus'],
        nameKeywords: ['柠', '柚', '橙', '橘', '青柠', '金桔', '佛手柑'],
      },
    },
    {
      subtitle: '请假条',
      openingLine: '我退出了今年的评审，理由栏写了实话。走出大楼才发现，不打分的话，我不知道怎么喝东西。',
      wish: '丝滑厚实的奶感',
      perfectReaction: '像被一条毯子裹住。这不是术语，但我找不到更准确的了。',
      missHint: '既然闻不见，就谈口感吧：再厚一些，再滑一些。',
      rule: {
        domains: ['milk_tea', 'coffee', 'dessert_drink'],
        flavors: ['creamy', 'mellow'],
        ingredients: ['milk_dairy', 'cocoa_sweet'],
        nameKeywords: ['拿铁', '厚乳', '丝袜', '奶盖', '卡布', '摩卡', '燕麦', '可可', '奶'],
      },
    },
    {
      subtitle: '是桂花吗',
      openingLine: '刚才路过花摊，有什么东西很轻地碰了我一下。我站了十分钟，不敢确定。请帮我验证。',
      wish: '花草或香料，香气要鲜明',
      perfectReaction: '闻到了。我闻到了。抱歉，请给我一张纸巾，再给一张。',
      missHint: '信号太弱。花、薄荷、肉桂，请挑嗓门大的来。',
      rule: {
        flavors: ['floral', 'spicy_warm', 'salty'],
        ingredients: ['flower_herb'],
        cooking: ['mixed', 'roast'],
        nameKeywords: ['花', '玫瑰', '桂花', '薄荷', '海盐', '肉桂', '姜', '陈皮', '伯爵'],
      },
    },
    {
      subtitle: '不打分的一杯',
      openingLine: '嗅觉回来了八成，评审席也请我回去。复工前的第一杯酒，我想留给从不追问我的地方。',
      wish: '一杯酒，马天尼尤佳',
      perfectReaction: '前调是今晚，中调是这条街。分数？不，我只想再来一杯。',
      missHint: '容我坚持一次专业：今晚该是酒。无醇的马天尼，勉强可以。',
      rule: {
        domains: ['wine', 'spirits', 'sake_soju', 'chinese_liquor'],
        scenes: ['night_bar', 'celebration'],
        nameKeywords: ['酒', '葡萄酒', '马天尼', '金汤力', '莫吉托', '威士忌', '香槟', '清酒'],
      },
    },
  ],
});
