/*
 * Turns the flat list of achievements into sorted sections for the screen, and derives the
 * progress and badge that cards show. The functions are pure and work on the entries as the store
 * holds them.
 */
import { GAMIFICATION } from '../achievementTypes';
import type { AchievementUser } from '../gamificationState';

const { ANALYTIC, ENGAGE, EXPERT, HIDDEN, SOCIAL } = GAMIFICATION.categories;

/**
 * Categories not listed here still get a section, with an empty icon.
 */
const ICONS: Record<string, string | undefined> = {
  [ANALYTIC]: 'timeline',
  [ENGAGE]: 'accessibility',
  [EXPERT]: 'group',
  [HIDDEN]: 'visibility-off',
  [SOCIAL]: 'school',
};

export type AchievementSection = { title: string; icon: string; data: AchievementUser[] };

/** By category; hidden achievements show once they have earned points. */
export function getAchievementSections(achievements: AchievementUser[]): AchievementSection[] {
  const groups = new Map<string, AchievementUser[]>();
  for (const entry of achievements) {
    // Organisers delete some that members have begun.
    if (!entry.Achievement) continue;
    const { category } = entry.Achievement;
    // The negated comparison also hides an entry whose points are missing.
    if (category === HIDDEN && !(entry.totalPoints > 0)) continue;
    // Entries keep their incoming order within a category; just the categories are sorted.
    groups.set(category, [...(groups.get(category) ?? []), entry]);
  }
  return [...groups.keys()]
    .sort()
    .map((title) => ({ title, icon: ICONS[title] ?? '', data: groups.get(title)! }));
}

/** 0 to 1, within the current level. */
export function getAchievementProgress(entry: AchievementUser): number {
  const { Achievement, currentLevel, currentValue } = entry;
  const { levels } = Achievement;
  const isCounted = levels[0]?.typeParameter === GAMIFICATION.typeParameter.STEPS;
  // Step levels are measured against their own target: 4 of 10 gives 0.4. Otherwise the value is a
  // percentage, so 40 also gives 0.4. A missing or zero target gives 0 instead of a division by
  // it.
  const whole = isCounted ? levels[currentLevel - 1]?.taskParameter : 100;
  return whole ? Math.min(1, Math.max(0, currentValue / whole)) : 0;
}

/** Done or not, without levels to climb. */
export const isCompleteProfile = ({ Achievement }: AchievementUser) =>
  Achievement.type === GAMIFICATION.types.COMPLETE_PROFILE;

export const getBadgeIcon = (entry: AchievementUser) =>
  entry.rewardUnblocked || isCompleteProfile(entry) ? 'check-circle' : undefined;
