import { tellStory } from '../RegularGuestSpec';

/** He kept a tea house for forty years, and still pours two cups. */
export const linbo = tellStory({
  id: 'linbo',
  name: '林伯',
  roleTag: '老茶客 · 紫砂壶',
  spriteFrameName: 'people10.png',
  titleReward: '一盏清欢知音人',
  postcard: '茶馆歇了，茶没有凉。紫砂壶留在你柜上，替我养着。两只杯子，如今又都有主了。',
  episodes: [
    {
      subtitle: '两只杯子',
      openingLine: '老朽开了四十年茶馆，今日来考考后生。劳驾摆两只杯子，另一只么，空着便好。',
      wish: '一盏清润的茶',
      perfectReaction: '手稳，话少，算你六十分。莫恼，我给自己也才七十。',
      missHint: '花样倒是不少。可茶呢？老朽等的是茶。',
      rule: {
        domains: ['tea'],
        flavors: ['fresh', 'mellow', 'floral'],
        ingredients: ['tea'],
        cooking: ['brew', 'boil'],
        nameKeywords: ['茶', '绿茶', '红茶', '乌龙', '普洱', '龙井'],
      },
    },
    {
      subtitle: '落雨天的膝盖',
      openingLine: '一落雨，这膝盖比皇历还灵。从前不等我开口，灶上就煨着姜枣，如今连锅都寻不着了。',
      wish: '温润暖身，姜枣谷物都好',
      perfectReaction: '暖到脚底板了。她总多搁两颗枣，我嫌了一辈子甜。',
      missHint: '寒气还没散哪。须得温温地煮，慢慢地暖。',
      rule: {
        flavors: ['spicy_warm', 'mellow'],
        ingredients: ['grain_nut', 'veggie_root', 'flower_herb'],
        cooking: ['boil', 'brew'],
        scenes: ['wellness', 'warm_cozy'],
        nameKeywords: ['姜', '红枣', '桂圆', '枸杞', '燕麦', '豆', '核桃', '米', '桂花', '陈皮'],
      },
    },
    {
      subtitle: '欠她一杯奶茶',
      openingLine: '老伴那年想尝尝珍珠奶茶，我说茶里兑奶，成何体统。她笑笑，说那就下回。没有下回了。',
      wish: '奶茶那样又香又甜的',
      perfectReaction: '……原来这样好喝。老太婆，是我错了，你那杯我替你喝完。',
      missHint: '今日不讲体统。奶也放，糖也放，照她喜欢的来。',
      rule: {
        domains: ['milk_tea', 'dessert_drink'],
        flavors: ['creamy', 'sweet'],
        ingredients: ['milk_dairy', 'cocoa_sweet'],
        nameKeywords: ['奶', '波霸', '珍珠', '布丁', '芋', '双皮', '可可'],
      },
    },
    {
      subtitle: '床底下的坛子',
      openingLine: '收拾屋子，床底摸出一坛青梅，封条是她的字：「等老头子交到新朋友再开」。瞧不起谁呢。',
      wish: '梅子、苹果一类的酸甜',
      perfectReaction: '先酸，后头才回甘。那坛子我抱出来擦了三遍，还没舍得动。',
      missHint: '心里惦着那坛梅子，旁的滋味入不了口，寻点果子酸罢。',
      rule: {
        domains: ['fruit', 'wine', 'chinese_liquor'],
        flavors: ['sour_sweet', 'mellow'],
        ingredients: ['orchard_fruit'],
        cooking: ['ferment', 'press'],
        nameKeywords: ['梅', '山楂', '苹果', '梨', '葡萄', '杏', '酿', '醋', '康普'],
      },
    },
    {
      subtitle: '开坛',
      openingLine: '坛子我抱来了，封条你来揭。照旧摆两只杯子——这一回别空着，小友，你坐到对面来。',
      wish: '温润醇香，宜对饮',
      perfectReaction: '一百分。那多出来的四十，不是给手艺的。',
      missHint: '与朋友对饮，要醇，要柔，有些花香或酒意更妙。',
      rule: {
        domains: ['chinese_liquor', 'sake_soju', 'wine', 'spirits'],
        flavors: ['mellow', 'floral', 'spicy_warm'],
        scenes: ['night_bar', 'celebration'],
        nameKeywords: ['酒', '酿', '黄酒', '梅酒', '米酒', '桂花酿', '清酒', '醪糟'],
      },
    },
  ],
});
