export type MilestoneMetric =
  | 'attempt_count'
  | 'discovery_count'
  | 'known_craft_count'
  | 'guest_complete_count'
  | 'cat_level'
  | 'banquet_high_rank';

/** A step in the owner's career, with a reward that is paid once and an achievement on the platform. */
export interface ProprietorMilestoneSpec {
  id: string;
  title: string;
  desc: string;
  target: number;
  metric: MilestoneMetric;
  rewardCoins: number;
  rewardHintTickets: number;
  tapAchievementId: string;
  /** Reported once when reached, or in steps up to the target. */
  tapMode: 'normal' | 'incremental';
}

export const PROPRIETOR_MILESTONES: readonly ProprietorMilestoneSpec[] = [
  {
    id: 'ms_craft_10',
    title: '吧台试杯手',
    desc: '累计调饮尝试达到 10 次',
    target: 10,
    metric: 'attempt_count',
    rewardCoins: 40,
    rewardHintTickets: 0,
    tapAchievementId: 'achCraft10',
    tapMode: 'incremental',
  },
  {
    id: 'ms_discover_30',
    title: '街区尝鲜铺',
    desc: '累计发现 30 种元素',
    target: 30,
    metric: 'discovery_count',
    rewardCoins: 60,
    rewardHintTickets: 1,
    tapAchievementId: 'achDiscover30',
    tapMode: 'incremental',
  },
  {
    id: 'ms_known_15',
    title: '熟手现调师',
    desc: '熟练复现已知配方达到 15 次',
    target: 15,
    metric: 'known_craft_count',
    rewardCoins: 80,
    rewardHintTickets: 0,
    tapAchievementId: 'achKnown15',
    tapMode: 'incremental',
  },
  {
    id: 'ms_cat_lv3',
    title: '奶盖认可的铲屎官',
    desc: '奶盖亲密度达到 Lv.3',
    target: 3,
    metric: 'cat_level',
    rewardCoins: 50,
    rewardHintTickets: 1,
    tapAchievementId: 'achCatLv3',
    tapMode: 'normal',
  },
  {
    id: 'ms_guest_1',
    title: '第一位灵魂老友',
    desc: '完整走完 1 位常客的 5 话故事线',
    target: 1,
    metric: 'guest_complete_count',
    rewardCoins: 100,
    rewardHintTickets: 1,
    tapAchievementId: 'achGuest1',
    tapMode: 'normal',
  },
  {
    id: 'ms_discover_150',
    title: '风味档案馆馆长',
    desc: '累计发现 150 种元素',
    target: 150,
    metric: 'discovery_count',
    rewardCoins: 120,
    rewardHintTickets: 1,
    tapAchievementId: 'achDiscover150',
    tapMode: 'incremental',
  },
  {
    id: 'ms_guest_3',
    title: '饮品街金字招牌',
    desc: '完整走完 3 位常客的 5 话故事线',
    target: 3,
    metric: 'guest_complete_count',
    rewardCoins: 150,
    rewardHintTickets: 2,
    tapAchievementId: 'achGuest3',
    tapMode: 'incremental',
  },
  {
    id: 'ms_banquet_s',
    title: '星级派对策划人',
    desc: '在饮品街派对中取得 1 次甲级（最高评级）',
    target: 1,
    metric: 'banquet_high_rank',
    rewardCoins: 120,
    rewardHintTickets: 1,
    tapAchievementId: 'achBanquetS',
    tapMode: 'normal',
  },
];
