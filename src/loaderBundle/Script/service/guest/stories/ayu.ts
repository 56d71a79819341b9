import { tellStory } from '../RegularGuestSpec';

/** A shy illustrator draws a cloud that does not dare to rain. */
export const ayu = tellStory({
  id: 'ayu',
  name: '阿宇',
  roleTag: '插画师 · 贝雷帽',
  spriteFrameName: 'people8.png',
  titleReward: '灵感甜梦守护者',
  postcard: '书的第十七页，小云躲雨的那家店，是照着这里画的。柜台后面的人我改了九遍，还是没有你好。',
  episodes: [
    {
      subtitle: '不敢下雨的云',
      openingLine: '那个……我在画一本绘本，讲一朵不敢下雨的云。可我画不出它摸起来的样子，能喝到吗？',
      wish: '云朵一样绵软的奶甜',
      perfectReaction: '啊，是这样的，软软的，还有一点点重。别动，我画一下杯口。',
      missHint: '对不起……它好像还要再软一些，像奶油那样。',
      rule: {
        domains: ['milk_tea', 'dessert_drink'],
        flavors: ['creamy', 'sweet'],
        ingredients: ['milk_dairy', 'cocoa_sweet'],
        nameKeywords: ['奶', '云', '芝士', '可可', '布丁', '芋', '奶油', '抹茶', '香草'],
      },
    },
    {
      subtitle: '第七封退稿信',
      openingLine: '编辑说，我的云太安静了，小朋友会睡着。这是第七封退稿信，背面很白，正好打草稿。',
      wish: '气泡在舌尖蹦跳的',
      perfectReaction: '喝完它，我一点也不困了……也许，可以给云画个吵闹的朋友？',
      missHint: '唔，这杯和我一样不爱说话。有会噼里啪啦的吗？',
      rule: {
        domains: ['soda', 'fruit'],
        flavors: ['fresh', 'sour_sweet'],
        cooking: ['sparkle', 'shake'],
        nameKeywords: ['气泡', '苏打', '汽水', '啵啵', '柠', '冰', '沙', '汽饮'],
      },
    },
    {
      subtitle: '最严格的读者',
      openingLine: '有个背书包的小姑娘偷看我的稿子，问云为什么不敢下雨。我答不上来，想了一整夜。',
      wish: '微苦又醇厚，像想心事',
      perfectReaction: '想到了。它怕下完雨，自己就没有了。……我好像也是。',
      missHint: '这一页是深棕色的，咖啡或者浓茶的那种颜色。',
      rule: {
        domains: ['coffee', 'tea', 'milk_tea'],
        flavors: ['bitter', 'smoky_roast', 'creamy', 'mellow'],
        ingredients: ['coffee', 'cocoa_sweet', 'tea'],
        nameKeywords: ['拿铁', '摩卡', '焦糖', '鸳鸯', '咖啡', '可可', '红茶'],
      },
    },
    {
      subtitle: '画纸湿了',
      openingLine: '画到小云终于下雨那一页，纸湿了一块，颜料全晕开了。不是我哭的，是……好吧，是我。',
      wish: '一点咸、一点辛，或是花香',
      perfectReaction: '晕开的那块，成了全书最好看的地方。我决定不改了。',
      missHint: '眼泪不是纯甜的。加点海盐、姜，或者一朵花试试？',
      rule: {
        domains: ['milk_tea', 'dessert_drink', 'spirits'],
        flavors: ['salty', 'spicy_warm', 'floral'],
        cooking: ['mixed', 'shake'],
        nameKeywords: ['海盐', '盐', '芝士', '奶盖', '椒', '肉桂', '姜', '陈皮', '薄荷', '话梅'],
      },
    },
    {
      subtitle: '雨停以后',
      openingLine: '书印出来了。结局是小云没有消失，它落进一只杯子，被人好好捧着。第一本，想送给你。',
      wish: '甜甜的，像一个好梦',
      perfectReaction: '昨天有个孩子听完睡着了，是笑着睡的。我想……就这样安静下去。',
      missHint: '最后一页是星空，想配更甜、更像梦的颜色。',
      rule: {
        domains: ['spirits', 'wine', 'sake_soju', 'dessert_drink'],
        flavors: ['floral', 'sweet', 'mellow'],
        scenes: ['night_bar', 'celebration', 'dessert_time'],
        nameKeywords: ['夜', '星', '月', '梦', '樱', '蝶豆', '玫瑰', '蓝', '紫', '酒', '微醺'],
      },
    },
  ],
});
