import { tellStory } from '../RegularGuestSpec';

/** A flower seller learns her letters at seventy-four, to read one letter by herself. */
export const chennainai = tellStory({
  id: 'chennainai',
  name: '陈奶奶',
  roleTag: '卖花人 · 小花篮',
  spriteFrameName: 'people13.png',
  titleReward: '巷口花香摆渡人',
  postcard: '孩子，这几个字是奶奶自己写的：花会谢，茶会凉，你要好好吃饭。「饭」字写了三遍，总算站稳了。',
  episodes: [
    {
      subtitle: '卖剩的茉莉',
      openingLine: '乖乖，卖剩的茉莉给你插一枝，不要钱。奶奶认得三百种花，就是不认得字，你说好笑不。',
      wish: '闻得见花香的清茶',
      perfectReaction: '哎哟，花到了你手里，又开了一回。',
      missHint: '好喝是好喝，奶奶的鼻子呀，只认花和茶。',
      rule: {
        domains: ['tea'],
        flavors: ['floral', 'fresh', 'mellow'],
        ingredients: ['flower_herb', 'tea'],
        nameKeywords: ['花', '茶', '茉莉', '玫瑰', '桂花', '菊', '绿茶'],
      },
    },
    {
      subtitle: '海那边来的信',
      openingLine: '海那边寄来一包花籽、一封信，准是阿秀，我俩十八岁一道卖花的。信我不让人念，想自己看。',
      wish: '软糯暖胃，米香奶香都好',
      perfectReaction: '那年冬天，我俩分一碗米糊，也是这么暖。七十四岁学认字，不晚吧？',
      missHint: '牙口不中用喽，给奶奶弄点软软糯糯的。',
      rule: {
        domains: ['dessert_drink', 'milk_tea'],
        flavors: ['creamy', 'sweet', 'mellow'],
        ingredients: ['grain_nut', 'veggie_root', 'milk_dairy'],
        scenes: ['warm_cozy', 'wellness'],
        nameKeywords: ['奶', '姜', '枣', '桂圆', '豆', '芋', '米', '燕麦', '糊'],
      },
    },
    {
      subtitle: '八岁的先生',
      openingLine: '朵朵放学来教我，一天五个字，写错了还要罚站哩。今天认得了「梅」，信里有三个。',
      wish: '梅子山楂似的酸甜果味',
      perfectReaction: '喝一口，念一个「梅」。我俩翻墙偷过青梅，这丫头，记了五十年。',
      missHint: '还差点酸头，树上刚摘的果子那样的。',
      rule: {
        domains: ['fruit'],
        flavors: ['sour_sweet', 'fresh', 'sour'],
        ingredients: ['orchard_fruit', 'citrus', 'tropical_fruit'],
        nameKeywords: ['果', '桃', '梅', '山楂', '柠', '橘', '橙', '苹', '莓'],
      },
    },
    {
      subtitle: '读到最后一行',
      openingLine: '一封信读了四十天，昨晚读完了。她说那边天天喝下午茶，顿顿都想，阿英要在就好了。',
      wish: '洋气的下午茶，香香滑滑',
      perfectReaction: '那边这会儿正是下午吧？阿秀，我喝上了，咱俩算一道喝的。',
      missHint: '奶奶也想洋气一回，她信上说，是茶里搁奶的。',
      rule: {
        domains: ['milk_tea', 'tea', 'coffee'],
        flavors: ['creamy', 'floral', 'mellow'],
        scenes: ['afternoon_tea', 'dessert_time'],
        nameKeywords: ['奶茶', '拿铁', '红茶', '乌龙', '伯爵', '焦糖', '芝士'],
      },
    },
    {
      subtitle: '回信',
      openingLine: '我回信只写了六个字：「花开了，回来看」。你猜怎么着？她拖着箱子，这会儿就在巷口！',
      wish: '甜甜的桂花香，米酒也好',
      perfectReaction: '两根吸管，乖乖。你瞧她，头发白得跟茉莉一个样，还抢我的喝。',
      missHint: '接风要甜甜香香的，有桂花、有米酒就更像从前了。',
      rule: {
        domains: ['wine', 'chinese_liquor', 'sake_soju', 'spirits'],
        flavors: ['sweet', 'floral', 'mellow'],
        scenes: ['celebration', 'night_bar'],
        nameKeywords: ['酒', '梅酒', '米酒', '桂花', '果酒', '醪糟', '花雕'],
      },
    },
  ],
});
