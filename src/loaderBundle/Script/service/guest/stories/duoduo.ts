import { tellStory } from '../RegularGuestSpec';

/** The new girl at school has to write about her best friend, and has none yet. */
export const duoduo = tellStory({
  id: 'duoduo',
  name: '朵朵',
  roleTag: '小学生 · 小书包',
  spriteFrameName: 'people4.png',
  titleReward: '青春元气补给站',
  postcard: '店长你好！我现在有三个最好的朋友：小满、奶盖和你。老师说「最」只能有一个，我觉得老师不对。',
  refusalOfAlcohol: '这个有酒！小孩不可以喝，你也不可以给，这是真的规定！',
  episodes: [
    {
      subtitle: '三百字的作文',
      openingLine: '店长店长，作文要写《我最好的朋友》，三百字！可我才转学来六天，朋友还一个都没有。',
      wish: '甜甜的，奶味果味都喜欢',
      perfectReaction: '好喝！我决定先写奶盖，猫也算朋友吧？它刚才看了我一眼！',
      missHint: '这是大人的味道！小孩要喝甜的，这是规定。',
      rule: {
        domains: ['milk_tea', 'fruit', 'dessert_drink'],
        flavors: ['sweet', 'creamy', 'sour_sweet'],
        nameKeywords: ['奶', '甜', '果', '草莓', '桃', '芒', '珍珠', '波霸'],
      },
    },
    {
      subtitle: '半块橡皮',
      openingLine: '老师说写猫不算，哼。不过同桌小满借了我半块橡皮，是橘子味的！我忘了说谢谢，光顾着闻。',
      wish: '橘子汽水那样酸酸甜甜',
      perfectReaction: '嗝！这个嗝也是香的！明天我要分她一张最闪的贴纸。',
      missHint: '不对不对，要像那块橡皮，酸酸的，最好还冒泡泡。',
      rule: {
        domains: ['soda', 'fruit', 'tea'],
        flavors: ['fresh', 'sour_sweet'],
        ingredients: ['citrus', 'orchard_fruit'],
        cooking: ['sparkle', 'iced'],
        nameKeywords: ['气泡', '苏打', '汽水', '柠', '橘', '青提', '冰红茶', '果茶'],
      },
    },
    {
      subtitle: '绝交一辈子',
      openingLine: '我跟小满绝交了，一辈子！她说我画的奶盖像土豆。现在已经绝交两个小时了，好久啊。',
      wish: '巧克力、布丁那种甜点味',
      perfectReaction: '……其实是有一点点像土豆。一辈子能不能只算到明天早上？',
      missHint: '还是想哭。可能要巧克力或者布丁才止得住。',
      rule: {
        domains: ['dessert_drink', 'milk_tea'],
        flavors: ['sweet', 'creamy'],
        ingredients: ['cocoa_sweet', 'milk_dairy'],
        scenes: ['dessert_time', 'afternoon_tea'],
        nameKeywords: ['可可', '巧克力', '奶昔', '布丁', '冰沙', '芝士', '曲奇', '芋泥', '杨枝'],
      },
    },
    {
      subtitle: '空着的座位',
      openingLine: '小满发烧没来，旁边空空的，我的胳膊都不知道往哪儿放。我想带一杯去看她，零花钱全在这儿。',
      wish: '温和不刺激，喝了舒服的',
      perfectReaction: '我先替她尝一小口……嗯，像被摸了摸头！我跑着送去，不洒！',
      missHint: '生病的人要喝温温柔柔的，牛奶呀，蜂蜜呀。',
      rule: {
        flavors: ['mellow', 'floral', 'creamy'],
        ingredients: ['flower_herb', 'grain_nut', 'veggie_root'],
        scenes: ['wellness', 'warm_cozy'],
        nameKeywords: ['花', '燕麦', '豆', '红枣', '桂圆', '洋甘菊', '茉莉', '蜂蜜', '牛奶', '温'],
      },
    },
    {
      subtitle: '写了八百字',
      openingLine: '作文我重写啦，写了八百字，格子都不够用！老师让我上台念，小满在下面脸红得像草莓。',
      wish: '像放暑假一样甜的果味',
      perfectReaction: '我只喝一半，另一半是她的。小满——别躲在门口啦！',
      missHint: '这杯像星期一。我要暑假第一天那么甜的！',
      rule: {
        domains: ['fruit', 'soda', 'dessert_drink', 'milk_tea'],
        flavors: ['sweet', 'sour_sweet', 'fresh'],
        scenes: ['summer_cool', 'celebration', 'dessert_time'],
        nameKeywords: ['芒', '桃', '莓', '气泡', '冰沙', '奶昔', '热带', '西瓜', '椰'],
      },
    },
  ],
});
