import { tellStory } from '../RegularGuestSpec';

/** She has filmed eight hundred shops and never tasted a drink before its ice had melted. */
export const susu = tellStory({
  id: 'susu',
  name: '苏苏',
  roleTag: '探店博主 · 自拍杆',
  spriteFrameName: 'people11.png',
  titleReward: '夏日限定寻味师',
  postcard: '八百家店我都写了「此生必喝」，轮到你，反而一个词也不想用。这张不加滤镜，不公开，仅你可见。',
  episodes: [
    {
      subtitle: '镜头先喝',
      openingLine: '哈喽大家，今天挖到一家宝藏小店！店长，要颜色最炸的，味道随意，反正是镜头先喝。',
      wish: '颜色鲜亮的水果味',
      perfectReaction: '这颜色都不用修！等我再拍四十张……咦，冰怎么化完了？',
      missHint: '不上镜呀，芒果草莓那种水灵灵的才抓眼睛！',
      rule: {
        domains: ['fruit', 'soda'],
        flavors: ['sour_sweet', 'fresh', 'sweet'],
        ingredients: ['tropical_fruit', 'orchard_fruit', 'citrus'],
        scenes: ['summer_cool'],
        nameKeywords: ['芒', '桃', '莓', '椰', '百香', '凤梨', '西瓜', '果'],
      },
    },
    {
      subtitle: '掉了两百个粉',
      openingLine: '昨天掉了两百个粉。有条评论问：你每家都说绝了，到底是什么味儿？我居然答不上来。',
      wish: '甜品一样浓郁的，求安慰',
      perfectReaction: '绝……不对，不许说绝。是甜的，滑的，然后……我再练练。',
      missHint: '心碎博主在线求糖，越像甜品越好。',
      rule: {
        domains: ['dessert_drink', 'milk_tea'],
        flavors: ['sweet', 'creamy'],
        ingredients: ['cocoa_sweet', 'milk_dairy', 'grain_nut'],
        scenes: ['dessert_time'],
        nameKeywords: ['甜', '布丁', '芝士', '可可', '巧克力', '芋泥', '杨枝', '奶昔', '冰沙'],
      },
    },
    {
      subtitle: '电量百分之零',
      openingLine: '救命，手机没电了，充电宝也没带！那这杯怎么办？不拍就直接喝吗？这样合法吗？',
      wish: '冰凉带气泡，得趁现在喝',
      perfectReaction: '没人来抓我！八百家店，原来别人喝到的第一口，是这个滋味！',
      missHint: '急出一头汗，先给我冰的、滋滋响的压压惊！',
      rule: {
        domains: ['soda'],
        flavors: ['fresh', 'sour_sweet'],
        cooking: ['sparkle', 'iced', 'shake', 'blend'],
        scenes: ['summer_cool'],
        nameKeywords: ['冰', '气泡', '苏打', '汽水', '沙冰', '冻', '柠', '雪'],
      },
    },
    {
      subtitle: '没有图的笔记',
      openingLine: '我发了篇没配图的笔记，只写一杯饮料从热到凉的味道。十九个赞，可每个人都留了好长的话。',
      wish: '有花香或咖啡香，值得细品',
      perfectReaction: '先是香，再是软，最后有点舍不得。你看，我会形容了。',
      missHint: '想练练舌头，出道细腻点的题吧，花香、茶香、拿铁。',
      rule: {
        domains: ['tea', 'coffee'],
        flavors: ['floral', 'creamy', 'mellow'],
        ingredients: ['flower_herb', 'tea', 'coffee'],
        scenes: ['afternoon_tea'],
        nameKeywords: ['花', '玫瑰', '樱', '茉莉', '抹茶', '拿铁', '摩卡', '卡布'],
      },
    },
    {
      subtitle: '今夏第一名',
      openingLine: '夏日榜单写完了，第一名我空着，只写「在你家楼下，自己去找」。今天手机没带，故意的。',
      wish: '晚风里的酸甜或花香',
      perfectReaction: '冰一块都还没化，我就喝到了。这个夏天，归我自己。',
      missHint: '今晚的隐藏款，我猜是酸酸甜甜、带点花香的？',
      rule: {
        domains: ['spirits', 'wine', 'sake_soju'],
        flavors: ['floral', 'sour_sweet', 'sweet'],
        scenes: ['night_bar', 'celebration'],
        nameKeywords: ['酒', '鸡尾', '莫吉托', '香槟', '起泡', '梅酒', '桑格利亚', '微醺'],
      },
    },
  ],
});
