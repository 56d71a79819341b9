import { tellStory } from '../RegularGuestSpec';

/** A programmer hunts an error that comes every dawn, and finds a person behind it. */
export const zhou = tellStory({
  id: 'zhou',
  name: '小周',
  roleTag: '程序员 · 格子衫',
  spriteFrameName: 'people5.png',
  titleReward: '深夜续命特调师',
  postcard: '我修好过很多东西，自己是你修好的。以后路过不为续命，就为坐一会儿。',
  episodes: [
    {
      subtitle: '凌晨四点半的报错',
      openingLine: '店长，我的程序每天凌晨四点半准时报错，比我上班还准时。今晚我不睡了，蹲它。',
      wish: '提神的咖啡或茶，苦点没事',
      perfectReaction: '大脑重启成功。四点半是吧，咱们不见不散。',
      missHint: '眼皮还在加载中……得靠咖啡或者茶来叫醒。',
      rule: {
        domains: ['coffee', 'tea'],
        flavors: ['bitter', 'smoky_roast', 'fresh'],
        ingredients: ['coffee', 'tea'],
        scenes: ['morning', 'daily'],
        nameKeywords: ['咖啡', '美式', '拿铁', '茶', '浓缩'],
      },
    },
    {
      subtitle: '连点四十七下',
      openingLine: '蹲到了。不是黑客，是有个人对着同一个按钮连点四十七下。我查了三宿，胃先报警了。',
      wish: '奶香软和、垫垫胃的甜',
      perfectReaction: '胃里的红灯灭了。你说，得多着急的人，才会点四十七下？',
      missHint: '胃返回了一条错误：缺少奶香，甜度不足。',
      rule: {
        domains: ['milk_tea', 'dessert_drink', 'coffee'],
        flavors: ['creamy', 'sweet', 'mellow'],
        ingredients: ['milk_dairy', 'cocoa_sweet'],
        nameKeywords: ['奶', '拿铁', '可可', '摩卡', '布丁', '芋'],
      },
    },
    {
      subtitle: '一个用户而已',
      openingLine: '组长说就一个用户，不值得修。我说一个也是人，然后摔门走了。门是自动的，没摔响。',
      wish: '清爽酸甜，冰一点好降火',
      perfectReaction: '散热正常。我想好了，他不排期，我自己下班修。',
      missHint: '脑袋还烫着呢，申请加冰、加柠檬、加气泡。',
      rule: {
        domains: ['soda', 'fruit'],
        flavors: ['fresh', 'sour_sweet', 'sour'],
        ingredients: ['citrus', 'orchard_fruit'],
        cooking: ['sparkle', 'iced', 'cold_brew'],
        scenes: ['summer_cool'],
        nameKeywords: ['冰', '气泡', '苏打', '柠', '柚', '橘', '冷萃'],
      },
    },
    {
      subtitle: '按钮的那一头',
      openingLine: '找到她了，是巷口卖花的奶奶。她天不亮就要订花，满屏的字认不得，只好一直点、一直点。',
      wish: '温润的花香，让人静下来',
      perfectReaction: '她塞给我一枝茉莉。文档里可没写，代码的那一头是有香味的。',
      missHint: '今天想慢一点。有没有带花香的，或者一杯温温的茶？',
      rule: {
        domains: ['tea', 'dessert_drink'],
        flavors: ['floral', 'mellow'],
        ingredients: ['flower_herb', 'tea', 'grain_nut'],
        scenes: ['wellness', 'warm_cozy', 'afternoon_tea'],
        nameKeywords: ['花', '桂', '茉莉', '玫瑰', '洋甘菊', '乌龙', '白茶', '燕麦'],
      },
    },
    {
      subtitle: '今日无报错',
      openingLine: '看图订花上线了。今早四点半，日志里只有一行：下单成功。我关了电脑，原来六点的天是橘色的。',
      wish: '醇厚带花香，微醺也行',
      perfectReaction: '敬那一行日志。今晚我要睡满八小时，谁叫都不响应。',
      missHint: '难得准点下班，配得上更醇、更香的，带点酒也不怕。',
      rule: {
        domains: ['spirits', 'wine', 'beer', 'sake_soju', 'chinese_liquor'],
        flavors: ['mellow', 'smoky_roast', 'floral'],
        scenes: ['night_bar', 'celebration'],
        nameKeywords: ['酒', '莫吉托', '特调', '微醺', '威士忌', '香槟', '梅酒', '桑格利亚'],
      },
    },
  ],
});
