import { table } from './table.ts';

/** How the result of a merge is announced. */
export const recipeResultPresentation = table(
  'recipe_result_presentation',
  [
    'style_id',
    'style_name',
    'usage_desc',
    'title_template',
    'subtitle_template',
    'display_priority',
    'animation_level',
    'duration_ms',
    'sfx_id',
    'vfx_id',
    'color_token',
  ],
  { designer_note: '' },
  `
normal | 普通结果 | 常见饮品与基础元素 | 调制成功：{name} | 新味道入杯了 | 10 | 1 | 1200 | sfx_recipe_normal | vfx_recipe_normal | rice_white
highlight | 重点结果 | 稀有饮品或一组里的关键一杯 | 发现新滋味：{name} | 这一杯值得记一笔 | 20 | 2 | 1600 | sfx_recipe_highlight | vfx_recipe_highlight | chili_red
celebration | 招牌庆祝 | 传说饮品与压轴招牌 | 招牌出品：{name} | 恭喜解锁压轴招牌 | 30 | 3 | 2200 | sfx_recipe_celebration | vfx_recipe_celebration | banquet_gold
`,
);
