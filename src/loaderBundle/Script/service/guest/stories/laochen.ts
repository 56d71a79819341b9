import { tellStory } from '../RegularGuestSpec';

/** A man of few words, five frames left on an old film, and no people in any of his pictures. */
export const laochen = tellStory({
  id: 'laochen',
  name: '老陈',
  roleTag: '摄影师 · 渔夫帽',
  spriteFrameName: 'people12.png',
  titleReward: '光影味蕾定格者',
  postcard: '空巷子拍够了。从前以为，人会挡住风景。照片洗了两张，一张寄闺女，一张挂你店里。你手抖了，挺好。',
  episodes: [
    {
      subtitle: '六年前的胶卷',
      openingLine: '闺女出国前装的胶卷，还剩五张，搁了六年。我只拍巷子，不拍人。先来杯深色的。',
      wish: '深色的咖啡或茶，要醇',
      perfectReaction: '暗部有层次。第一张，就拍这杯子。咔嚓。',
      missHint: '太浅，过曝了。咖啡，或者茶。',
      rule: {
        domains: ['coffee', 'tea'],
        flavors: ['bitter', 'smoky_roast', 'mellow'],
        ingredients: ['coffee', 'tea'],
        nameKeywords: ['咖啡', '美式', '手冲', '红茶', '乌龙', '拿铁'],
      },
    },
    {
      subtitle: '等光',
      openingLine: '在墙根蹲了三个钟头，等一道光。光来了，猫也来了，一屁股坐在正中间。还剩三张。',
      wish: '透亮清爽，能透过光的',
      perfectReaction: '通透。那张没删，胶卷也删不了。猫不算人。',
      missHint: '发闷。要透光的，果汁、气泡那一路。',
      rule: {
        domains: ['soda', 'fruit'],
        flavors: ['fresh', 'sour_sweet'],
        ingredients: ['citrus', 'orchard_fruit'],
        cooking: ['sparkle', 'iced'],
        nameKeywords: ['气泡', '苏打', '柠', '柚', '橙', '冰', '青提'],
      },
    },
    {
      subtitle: '旧底片',
      openingLine: '翻到张老底片，巷子拍得很正，角上半个小人，举着奶瓶冲我跑。当年，我嫌她挡镜头。',
      wish: '奶香甜口，小孩爱喝的',
      perfectReaction: '她小时候就好这口。给花摊的老太太拍了一张。人，不难拍。',
      missHint: '不像。她爱甜的，奶多的。',
      rule: {
        domains: ['milk_tea', 'dessert_drink'],
        flavors: ['creamy', 'sweet'],
        ingredients: ['milk_dairy', 'cocoa_sweet'],
        nameKeywords: ['奶', '可可', '焦糖', '拿铁', '布丁', '芋'],
      },
    },
    {
      subtitle: '时差七小时',
      openingLine: '给闺女打了电话，四分钟，破纪录。她说爸，你寄的巷子我都会背了，就是想不起你啥样。',
      wish: '温和的茶，经得住久坐',
      perfectReaction: '下回，争取五分钟。刚拍了窗上的影子，不算数。剩一张。',
      missHint: '急了。换杯茶，温的，我再坐坐。',
      rule: {
        domains: ['tea'],
        flavors: ['floral', 'mellow'],
        ingredients: ['flower_herb', 'grain_nut', 'tea'],
        scenes: ['wellness', 'afternoon_tea'],
        nameKeywords: ['茶', '花', '桂', '茉莉', '普洱', '乌龙', '燕麦', '玄米'],
      },
    },
    {
      subtitle: '最后一张',
      openingLine: '街坊都叫来了，在你门口站好了。光圈调好，快门在这儿，你来按。我，站到那头去。',
      wish: '夜里碰杯的酒，鸡尾酒也算',
      perfectReaction: '听说我笑了。不可能。……洗出来再说。',
      missHint: '大合影，得有酒。马天尼、莫吉托，无醇也认。',
      rule: {
        domains: ['spirits', 'wine', 'beer', 'sake_soju', 'chinese_liquor'],
        scenes: ['night_bar', 'celebration'],
        nameKeywords: ['酒', '威士忌', '鸡尾', '微醺', '红酒', '清酒', '精酿'],
      },
    },
  ],
});
