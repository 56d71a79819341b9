import { tellStory } from '../RegularGuestSpec';

/** A courier carries a parcel whose address is a tree that no longer stands. */
export const aqiang = tellStory({
  id: 'aqiang',
  name: '阿强',
  roleTag: '快递员 · 鸭舌帽',
  spriteFrameName: 'people19.png',
  titleReward: '街区能量补给站',
  postcard: '跑了八年，别人都问我到哪儿了，就你问我渴不渴。这张明信片我亲自派送，必须本人签收！',
  episodes: [
    {
      subtitle: '还剩一件',
      openingLine: '老板，快！车没锁！今天两百零六件送完两百零五，剩下这件，地址就写个「桂花树下」。',
      wish: '冰爽解渴，一口就透心凉',
      perfectReaction: '咕咚咕咚——活了！不就是棵树嘛，我一棵一棵闻过去！',
      missHint: '不解渴啊老板！冰的、带汽的、水果的，哪样都成！',
      rule: {
        domains: ['soda', 'fruit'],
        flavors: ['fresh', 'sour_sweet'],
        cooking: ['iced', 'sparkle'],
        scenes: ['summer_cool'],
        nameKeywords: ['冰', '柠', '西瓜', '汽', '苏打', '雪', '沙冰', '冻'],
      },
    },
    {
      subtitle: '十一棵桂花树',
      openingLine: '全城十一棵桂花树我跑遍了，没一家叫阿英的。午饭？哎哟，午饭还在车筐里，昨天的。',
      wish: '奶味足、料多顶饱的',
      perfectReaction: '有吃有喝，一杯顶俩馒头！油加满了，接着找。',
      missHint: '肚子还在叫唤呢，多来点奶，多搁点料呗。',
      rule: {
        domains: ['milk_tea', 'dessert_drink'],
        flavors: ['creamy', 'sweet'],
        ingredients: ['grain_nut', 'milk_dairy', 'cocoa_sweet'],
        nameKeywords: ['奶', '芋', '豆', '燕麦', '花生', '芝士', '曲奇', '波霸', '珍珠', '布丁'],
      },
    },
    {
      subtitle: '查无此人',
      openingLine: '站长让我盖个「查无此人」退回去。可这包裹漂洋过海来的，绳结打了三道，我下不去手。',
      wish: '柠檬橘子那股酸劲儿',
      perfectReaction: '一口下肚，主意定了！再宽限三天，扣钱算我的。',
      missHint: '人都蔫了，得拿酸的激一下，柠檬橘子往里招呼。',
      rule: {
        domains: ['fruit', 'soda', 'tea'],
        flavors: ['sour_sweet', 'sour'],
        ingredients: ['citrus'],
        nameKeywords: ['柠', '橘', '橙', '柚', '青柠', '金桔', '百香'],
      },
    },
    {
      subtitle: '树不在了',
      openingLine: '冒雨问到照相的老陈，他翻出张旧照片：树早砍了，就在如今的花摊那儿！阿嚏——',
      wish: '暖乎乎、醇厚驱寒的',
      perfectReaction: '送到了。卖花的奶奶愣了半天，说五十年没人叫她阿英了。',
      missHint: '衣裳还滴着水呢，求一杯姜啊可可啊那种暖和的。',
      rule: {
        flavors: ['spicy_warm', 'mellow', 'creamy'],
        ingredients: ['veggie_root', 'cocoa_sweet', 'coffee'],
        cooking: ['boil', 'roast'],
        scenes: ['warm_cozy', 'wellness'],
        nameKeywords: ['热', '姜', '可可', '摩卡', '肉桂', '红茶', '暖', '焦糖', '拿铁'],
      },
    },
    {
      subtitle: '收件人：阿强',
      openingLine: '今早车上多了个件，一看收件人，是我！街坊们凑的新雨衣。送了八年，头一回自己签收。',
      wish: '咕嘟冒泡的，碰一个',
      perfectReaction: '干了！车锁好了，今天我坐着喝，喝完还要再坐五分钟！',
      missHint: '大喜的日子得听个响，汽水啤酒，冒泡的才算数！',
      rule: {
        domains: ['beer', 'spirits', 'soda'],
        cooking: ['sparkle', 'ferment'],
        scenes: ['celebration', 'night_bar'],
        nameKeywords: ['啤', '精酿', '麦', '气泡', '鸡尾', '酒', '莫吉托'],
      },
    },
  ],
});
