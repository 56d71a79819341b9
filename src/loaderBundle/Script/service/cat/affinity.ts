export const POINTS_FOR_CLUE = 4;

const SHOP_CAT_AFFINITY_LEVELS = [
  { threshold: 0, title: '初见奶盖猫' },
  { threshold: 5, title: '好奇小团子' },
  { threshold: 15, title: '蹭手小粘人' },
  { threshold: 30, title: '吧台踩奶工' },
  { threshold: 55, title: '暖胃呼噜怪' },
  { threshold: 90, title: '寻宝小侦探' },
  { threshold: 140, title: '街角招财猫' },
  { threshold: 210, title: '特调品鉴官' },
  { threshold: 300, title: '奶盖名誉店长' },
  { threshold: 420, title: '街区治愈之星' },
  { threshold: 580, title: '秘方大收藏喵' },
  { threshold: 800, title: '传奇奶盖猫神' },
] as const;

export interface CatAffinityProgress {
  level: number;
  title: string;
  score: number;
  /** At the top level its own. */
  nextThreshold: number;
  isMaxLevel: boolean;
  /** The way through the level, 0 to 1. */
  ratio: number;
}

export function getAffinityProgress(totalPets: number, completedClues: number): CatAffinityProgress {
  const score = Math.max(0, totalPets + POINTS_FOR_CLUE * completedClues);
  const level = Math.max(1, SHOP_CAT_AFFINITY_LEVELS.filter(({ threshold }) => threshold <= score).length);
  const { threshold, title } = SHOP_CAT_AFFINITY_LEVELS[level - 1]!;
  const next = SHOP_CAT_AFFINITY_LEVELS[level];
  const ratio = next ? (score - threshold) / (next.threshold - threshold) : 1;
  return { level, title, score, nextThreshold: next?.threshold ?? threshold, isMaxLevel: !next, ratio };
}

export function affinityOf(cat: { totalPets: number; completedClues: number }): CatAffinityProgress {
  return getAffinityProgress(cat.totalPets, cat.completedClues);
}
