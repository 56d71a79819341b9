import { tellStory } from '../RegularGuestSpec';

/** A runner who only ever looked at her watch learns to run last. */
export const xiaoxia = tellStory({
  id: 'xiaoxia',
  name: '小夏',
  roleTag: '晨跑达人 · 马尾辫',
  spriteFrameName: 'people14.png',
  titleReward: '早安阳光主理人',
  postcard: '五小时五十九分，是我最慢的一次，也是最好的一次。明早六点还从你门口过，记得抬头，我会挥手！',
  episodes: [
    {
      subtitle: '快了三秒',
      openingLine: '早呀！十公里打卡，比昨天快三秒！路上风景？没注意，我跑步只看表。秋天我要拿名次！',
      wish: '清新的果蔬味，像早晨',
      perfectReaction: '维生素到账！喝这杯用了十一秒，明天争取十秒！',
      missHint: '身体说它想要新鲜的！水果、蔬菜、清茶都可以！',
      rule: {
        domains: ['fruit', 'tea'],
        flavors: ['fresh', 'sour_sweet'],
        ingredients: ['orchard_fruit', 'citrus', 'veggie_root'],
        cooking: ['press', 'blend', 'cold_brew'],
        scenes: ['morning', 'summer_cool'],
        nameKeywords: ['果', '汁', '苹', '梨', '黄瓜', '芹', '蔬', '柠', '青提'],
      },
    },
    {
      subtitle: '闹钟再早一点',
      openingLine: '我把闹钟又往前拨了一小时，多加五公里。脚踝是有点响啦，就当它在给我鼓掌好了。',
      wish: '清苦醒神的咖啡',
      perfectReaction: '眼睛睁开了，两只都是！先跑为敬，回头见！',
      missHint: '哈啊……这杯配速太慢，追不上我的困。换咖啡接棒！',
      rule: {
        domains: ['coffee'],
        flavors: ['bitter', 'fresh', 'smoky_roast'],
        ingredients: ['coffee'],
        cooking: ['espresso', 'cold_brew', 'brew'],
        nameKeywords: ['咖啡', '美式', '冷萃', '浓缩', '拿铁', '手冲'],
      },
    },
    {
      subtitle: '医生说六个星期',
      openingLine: '脚踝不是在鼓掌，是在喊停。医生让我歇六个星期。今天太阳这么好，跟我一点关系都没有。',
      wish: '芒果椰子，甜得像晴天',
      perfectReaction: '好吧，太阳跑不到我身上，跑到杯子里也算。',
      missHint: '心里还是阴天。想去热带躲一躲，甜甜的那种。',
      rule: {
        flavors: ['sour_sweet', 'sweet', 'fresh'],
        ingredients: ['tropical_fruit'],
        cooking: ['blend', 'shake', 'iced'],
        scenes: ['summer_cool'],
        nameKeywords: ['芒', '椰', '凤梨', '菠萝', '百香', '芭乐', '香蕉', '热带', '奶昔'],
      },
    },
    {
      subtitle: '走路才看得见',
      openingLine: '拄着拐走了一遍老路线，才发现桥洞里有窝燕子，墙头开着蔷薇。我从这儿跑过一千次啊。',
      wish: '柔和花香，可以慢慢喝',
      perfectReaction: '这杯我喝了二十分钟。新纪录，最慢的那种，我还挺得意。',
      missHint: '不赶时间啦，换个轻轻柔柔、闻得到花的好不好？',
      rule: {
        flavors: ['floral', 'mellow', 'creamy'],
        ingredients: ['flower_herb', 'grain_nut', 'tea'],
        scenes: ['wellness', 'afternoon_tea'],
        nameKeywords: ['花', '燕麦', '抹茶', '豆乳', '茉莉', '薰衣草', '玫瑰', '洋甘菊', '白茶'],
      },
    },
    {
      subtitle: '倒数第一',
      openingLine: '比赛我去当了收尾的陪跑员，陪一位想放弃的阿姨数大雁、数银杏，关门前一分钟冲线！',
      wish: '甜甜的、冒泡的，庆祝完赛',
      perfectReaction: '她抱着我哭，奖牌硌得我好疼。呀，表到现在还没按停！',
      missHint: '终点线的味道应该更甜呀，再添点花香或泡泡！',
      rule: {
        domains: ['wine', 'dessert_drink', 'spirits', 'soda'],
        flavors: ['sweet', 'floral', 'sour_sweet'],
        scenes: ['celebration', 'dessert_time'],
        nameKeywords: ['果酒', '起泡', '香槟', '桃', '莓', '樱花', '甜', '奶盖', '特调'],
      },
    },
  ],
});
