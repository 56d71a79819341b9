import { tellStory } from '../RegularGuestSpec';

/** A street singer's song has gone three years without a chorus. */
export const alin = tellStory({
  id: 'alin',
  name: '阿林',
  roleTag: '街头歌手 · 木吉他',
  spriteFrameName: 'people20.png',
  titleReward: '旋律里的调香师',
  postcard: '歌写完了，名字就叫《街角那盏灯》。第二段那声叮当是你摇的冰，版税分你一半，一共七块五。',
  episodes: [
    {
      subtitle: '三个硬币',
      openingLine: '掌柜的，今儿唱了四个钟头，琴盒里三个硬币、一片树叶。树叶还是风给的，算它懂行。',
      wish: '酸甜果香，润一润嗓子',
      perfectReaction: '啊——听见没，高音回来了！这就给那阵风返个场。',
      missHint: '调儿不对。嗓子冒烟的时候，得有果子的酸甜。',
      rule: {
        domains: ['fruit', 'soda', 'tea'],
        flavors: ['fresh', 'sour_sweet', 'floral'],
        ingredients: ['orchard_fruit', 'citrus', 'tropical_fruit'],
        nameKeywords: ['果', '桃', '柠', '芒', '莓', '青提', '橘', '橙'],
      },
    },
    {
      subtitle: '缺一段副歌',
      openingLine: '有首歌我写了三年，主歌是这条街，副歌一直空着。每回唱到那儿，我就假装低头调弦。',
      wish: '茶香或花香，余味要长',
      perfectReaction: '这尾音拖得真好，咽下去了还在唱。我那副歌要是也这样就好喽。',
      missHint: '收得太急啦，我找的是茶和花那种慢慢散开的香。',
      rule: {
        domains: ['tea', 'milk_tea'],
        flavors: ['floral', 'mellow'],
        ingredients: ['flower_herb', 'tea'],
        scenes: ['afternoon_tea', 'warm_cozy'],
        nameKeywords: ['茶', '花', '茉莉', '桂', '玫瑰', '栀子', '乌龙'],
      },
    },
    {
      subtitle: '妈妈的语音',
      openingLine: '我妈发来六十秒语音，五十秒在劝我回家，最后十秒，她把我那首没写完的歌哼了一遍。',
      wish: '小时候那种甜甜的奶味',
      perfectReaction: '她跑调跑得可远了，可一个字都没记错。……这杯怎么有点咸。',
      missHint: '想家的人嘴馋，差一口奶香，差一勺糖。',
      rule: {
        domains: ['dessert_drink', 'milk_tea'],
        flavors: ['sweet', 'creamy'],
        ingredients: ['cocoa_sweet', 'milk_dairy', 'grain_nut'],
        scenes: ['dessert_time', 'afternoon_tea'],
        nameKeywords: ['甜', '奶', '可可', '巧克力', '焦糖', '布丁', '芝士', '芋泥', '杨枝'],
      },
    },
    {
      subtitle: '吧台在打拍子',
      openingLine: '嘘，别停手！冰块碰杯是两拍，勺子敲沿是半拍……我找了三年的副歌，天天在你手上响。',
      wish: '烘焙焦香，陪我熬一夜',
      perfectReaction: '哒、哒、叮——成了！借张杯垫，我得赶在天亮前记下来。',
      missHint: '今夜要赶谱子，给点低音：咖啡那样又沉又焦的。',
      rule: {
        domains: ['coffee'],
        flavors: ['bitter', 'smoky_roast', 'mellow'],
        ingredients: ['coffee', 'grain_nut'],
        cooking: ['roast', 'espresso', 'cold_brew'],
        nameKeywords: ['咖啡', '烘焙', '焦糖', '拿铁', '摩卡', '黑糖', '炭烧', '玄米'],
      },
    },
    {
      subtitle: '整条街的合唱',
      openingLine: '昨晚唱到副歌，弦断了。我正发愣，卖花的、送件的、楼上晾衣服的，一齐替我唱了下去。',
      wish: '花香或热带果香，要庆功',
      perfectReaction: '我全录下来发给我妈了。她只回了一句：不回来也行，多穿点。',
      missHint: '压轴曲目得亮堂！花啊、芒果椰子啊，都请上台来。',
      rule: {
        domains: ['spirits', 'wine', 'sake_soju', 'fruit'],
        flavors: ['floral', 'sour_sweet'],
        ingredients: ['tropical_fruit', 'flower_herb', 'spirit'],
        scenes: ['night_bar', 'celebration'],
        nameKeywords: ['酒', '鸡尾', '热带', '椰', '百香', '凤梨', '玫瑰', '星', '月'],
      },
    },
  ],
});
