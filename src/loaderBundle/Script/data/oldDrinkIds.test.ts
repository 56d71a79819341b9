import { expect, it } from 'vitest';
import { realTables } from '../../../../tests/realTables';
import { OLD_DRINK_IDS } from './oldDrinkIds';

/** Drinks that have kept their ids since the first builds. Who corrects one adds it to the list of old ids. */
const KEPT = `
acerola_juice affogato aged_white_tea alexander almond_latte amanatsu_soda amaretto_sour americano apple_black_tea
apple_juice apricot_kernel_tea assam_milk_tea aviation bamboo_grilled_milk_tea baobab_milk barley_shochu barley_tea
biluochun_tea birch_soda biscuit_latte black_coffee black_rice_wine black_russian black_sesame_milk_tea
blackcurrant_soda blood_orange_soda bloody_mary blueberry_juice blueberry_milk blueberry_soda brown_sugar_milk_tea
brown_sugar_water brulee_milk_tea butter_fried_kopi cabernet_wine caipirinha calamansi_black_tea calamansi_juice
calamansi_soda camel_milk_tea cappuccino caramel_latte caramel_macchiato caramel_milk caramel_milk_tea carrot_juice
cascara_soda celery_gin_tonic cendol ceylon_black_tea ceylon_milk_tea charcoal_dahongpao charcoal_shuixian
chardonnay_wine cheese_grape_tea cheese_green_tea cheese_jasmine_tea cheese_strawberry_tea cherry_cola cherry_juice
chestnut_latte chestnut_makgeolli chestnut_milk_tea chia_lemonade chilcano chocolate_milk chocolate_milkshake
chrysanthemum_tea cider cinnamon_cocoa clover_club cocoa_milk_tea coconut_coffee coconut_jasmine
coconut_jelly_milk_tea coconut_latte coconut_milk_tea coconut_oolong coconut_water coffee_float coffee_jelly
coffee_martini coffee_milk coffee_slush cola cola_float cold_brew cold_brew_black_tea cold_steep_green_tea
cold_steep_maofeng con_panna corn_baijiu cosmopolitan cream_soda cream_soda_milk cuba_libre cucumber_juice
cupuacu_juice dahongpao_tea daiquiri dancong_tea dark_sugar_milk_tea dark_sugar_pearl_milk dianhong_tea dirty_coffee
dirty_martini dragon_beard_milk_tea dragon_fruit_juice dry_martini egg_tart_latte egg_tart_milk_tea ejiao_cake_milk
elderflower_soda espresso ethiopia_pour_over ethiopia_siphon flat_cola flat_white foam_black_tea french_press_coffee
fresh_leaf_tea fried_millet_milk_tea fuzhuan_tea gaiwan_green_tea galangal_coconut_milk geisha_cold_brew
geisha_pour_over gibson gin_tonic ginger_milk_tea ginger_tea ginger_teh_tarik godfather goji_baijiu
goji_chrysanthemum_tea gold_umeshu grape_juice grape_slush grape_soda grapefruit_juice grapefruit_soda green_milk_tea
green_plum_soda green_plum_wine grenache_wine guapian_tea guarana_soda guava_juice gyokuro hami_melon_juice
hand_shaken_milk_tea hazelnut_latte hazelnut_milk_tea hibiscus_fresca hk_coffee hk_milk_tea hojicha hojicha_latte
honey_black_tea honey_green_tea honey_latte honey_lemon_soda honey_lemonade honey_milk honey_milk_tea honey_water
honey_yogurt honeydew_juice honeysuckle_tea hot_cocoa hot_lemon_water hot_matcha huadiao_wine ice_ball_umeshu
ice_drip_coffee iced_americano iced_black_coffee iced_black_tea iced_cocoa iced_cola iced_green_tea iced_latte
iced_lemon_black_tea iced_lemon_tea_hk iced_lemonade iced_matcha_latte iced_milk iced_milk_tea iced_mocha
iced_orange_juice iced_soy_milk iced_watermelon_juice ipa island_pineapple_juice jackfruit_juice jamaica_pour_over
jasmine_flower_tea jasmine_green_milk_tea jasmine_kombucha jasmine_lemon_tea jasmine_milk_tea jasmine_pearl_tea
jinjunmei_tea jiuniang_ball_soup keemun_tea kinako_latte kinako_milk kiwi_juice kopi kopi_cham kopi_o kudzu_root_water
lapsang_tea latte lees_baijiu lemon_black_tea lemon_highball lemon_slush lemon_sparkling_water lemonade lime_fresca
lime_juice lingzhi_baijiu liubao_tea longjing_tea lotus_leaf_tea lotus_paste_milk luohan_tea lychee_black_tea
lychee_juice lychee_martini macchiato mai_tai makgeolli mango_coconut_milk mango_green_tea mango_juice mango_lassi
mango_milk_tea mango_slush mango_soda mangosteen_juice manhattan maofeng_tea maple_latte margarita masala_chai
mastic_coffee matcha matcha_latte matcha_milk_tea milk_skin_milk_tea milk_tea mimosa mint_lemonade mint_milk_tea
mint_soda mocha mojito moka_pot_coffee moringa_tea moscow_mule mulberry_wine mulled_wine mung_bean_slush
mung_bean_soup nanko_umeshu nebbiolo_wine negroni nine_scented_silver_needle nitro_cold_brew noble_rot_wine
nordic_egg_coffee nougat_milk_tea oat_grain_milk_tea oat_latte oat_milk_black_tea old_fashioned omija_soju
oolong_milk_tea orange_americano orange_black_tea orange_carrot_juice orange_juice orchid_green_tea
osmanthus_black_tea osmanthus_latte osmanthus_longjing osmanthus_milk_tea osmanthus_rice_wine osmanthus_tea paloma
pandan_coconut_milk papaya_milk papaya_milk_stew peach_gum_milk peach_juice peach_sparkling_wine peanut_soy_milk
pear_juice pearl_milk pearl_milk_tea pineapple_ice pineapple_juice pineapple_soda pink_lady pinot_wine pisco_sour
pomegranate_juice pomegranate_soda porter pour_over pudding_milk_tea pulled_milk_tea purple_potato_milk_tea
purple_rice_yogurt red_bean_ice red_bean_milk red_bean_milk_tea red_blend_wine red_date_milk_tea red_date_tea red_wine
rhubarb_soda rice_shochu rice_wine riesling_wine ripe_puer_tea roasted_barley_tea roasted_milk_tea rooibos_latte
rooibos_tea rose_jam_milk rose_latte rose_milk rose_milk_tea rose_negroni rose_tea rose_wine rougui_tea rusty_nail
saffron_soda sake sakura_latte sakura_tea salak_juice salted_lemon_soda salted_lemonade sangria sarsi_float sarsi_soda
savory_soy_milk screwdriver sea_salt_latte sea_salt_milk_tea sencha sherry_cobbler shiso_flower_sake
shiso_flower_umeshu shiso_umeshu shuixian_tea sidecar silver_needle_tea siphon_coffee smoked_margarita soju
sour_plum_soup soursop_juice soy_latte soy_milk sparkling_americano sparkling_wine stout strawberry_green_tea
strawberry_juice strawberry_milk strawberry_milk_tea strawberry_slush street_milk_tea strong_milk_tea
sugar_cube_coffee sweet_bean_milk_tea sweet_black_tea sweet_coffee sweet_lassi sweet_milk sweet_soy_milk tamarind_soda
tangerine_peel_tea taro_ball_milk_tea tea_lemonade teh_tarik tempranillo_wine tequila_sunrise thai_iced_coffee
thai_lime_tea thick_milk_tea tom_collins tomato_juice torch_lily_tea tusu_wine uji_tea umeshu umeshu_soda
vanilla_latte vanilla_milk vanilla_milk_tea vienna_coffee viet_egg_coffee viet_iced_coffee viet_salt_coffee
virgin_strawberry_daiquiri vodka_soda walnut_milk warm_sake wasanbon_matcha watercress_honey watermelon_juice
watermelon_milk watermelon_slush watermelon_soda wheat_beer whisky_highball white_blend_wine white_lady
white_peony_tea white_russian white_strawberry_juice white_wine wild_cider wild_grape_wine yemen_ice_drip
yogurt_milk_tea yokan_sencha yuzu_sake zero_bloody_mary zero_mojito zisha_ripe_puer
`;

it('leads from every old id to a drink of its own', () => {
  const kept = KEPT.trim().split(/\s+/);
  const changed = OLD_DRINK_IDS.trim().split('\n');
  const ids = new Map([...kept.map((id) => [id, id]), ...changed.map((line) => line.split(' '))] as [string, string][]);
  const untaken = new Set(realTables().elements!.map(({ id }) => id));
  expect([...ids].filter(([, id]) => !untaken.delete(id))).toEqual([]);
});
