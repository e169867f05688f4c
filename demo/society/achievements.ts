/*
 * Defines the achievements and works out how far a person has come with each. Progress is kept per
 * person and event as lists of things done, by achievement type, plus the ids of claimed rewards.
 * Levels, points and unlocked rewards are not stored: recordOf derives them from that progress and
 * the profile whenever it is asked.
 */
import type { DemoState, Progress } from '../state.ts';
import { settingsKey } from './attendees.ts';
import { EVENT_IDS } from './events.ts';

/**
 * taskParameter is the value at which the level is reached: a number of steps, or a percentage.
 */
type Level = { points: number; taskParameter: number; typeParameter: 'steps' | 'percentage' };

export type Achievement = {
  id: number;
  icon: string;
  title: string;
  subtitle: string;
  type: string;
  category: 'Analytic' | 'Engage' | 'Social' | 'Expert' | 'Hidden' | 'Milestone';
  levels: Level[];
  /**
   * Admits any field whose name starts with "reward". Their values are unknown to the compiler, so
   * recordOf turns rewardOn into a boolean itself.
   */
  [reward: `reward${string}`]: unknown;
};

export const ACHIEVEMENT_EVENTS = [EVENT_IDS.congress, EVENT_IDS.workshop];

/**
 * Pairs must ascend, because isReached looks at the last one only. `steps([3, 5], [10, 10])` gives
 * 5 points at 3 steps and 10 more at 10.
 */
const steps = (...levels: [steps: number, points: number][]): Level[] =>
  levels.map(([taskParameter, points]) => ({ taskParameter, points, typeParameter: 'steps' }));
const whole = (points: number): Level[] => [
  { points, taskParameter: 100, typeParameter: 'percentage' },
];

/**
 * No reward unless one is passed: its fields are spread last and override `rewardOn: false`.
 */
const of = (
  id: number,
  category: Achievement['category'],
  type: string,
  icon: string,
  [title, subtitle]: [string, string],
  levels: Level[],
  reward: object = {},
): Achievement => ({
  id,
  category,
  type,
  icon,
  title,
  subtitle,
  levels,
  rewardOn: false,
  ...reward,
});

const MUG = {
  rewardOn: true,
  rewardTitle: 'A mug with the tide table',
  rewardText: 'Show this page at the welcome desk.',
  rewardUrl: 'https://orvane.example.org/mug',
  rewardMediaType: 'image',
  rewardImage: '/api/data/imagefiles/photo-harbour-12.png',
};

const FILM = {
  rewardOn: true,
  rewardTitle: 'A film from the harbour',
  rewardText: 'Thank you for staying to the end.',
  rewardUrl: '',
  rewardMediaType: 'video',
  rewardVideo: '/files/camera.mp4',
};

/**
 * The type is the key under which steps are recorded, so two entries of one type would count the
 * same steps. Ids must be unique because claimed rewards are remembered by them.
 */
export const ACHIEVEMENTS: Achievement[] = [
  of(
    1,
    'Analytic',
    'view-schedule-item',
    'event',
    ['Curious', 'Look at sessions'],
    steps([3, 5], [10, 10], [50, 30]),
  ),
  of(
    2,
    'Analytic',
    'view-exhibitor',
    'store',
    ['Window shopper', 'Look at exhibitors'],
    steps([5, 10]),
  ),
  of(
    3,
    'Analytic',
    'days-in-a-row',
    'date-range',
    ['Faithful', 'Open the app day after day'],
    steps([2, 10], [4, 25]),
  ),
  of(
    4,
    'Analytic',
    'time-on-platform',
    'schedule',
    ['At home', 'Hours with the app'],
    steps([1, 5], [8, 20]),
  ),
  of(
    5,
    'Engage',
    'favorite',
    'bookmark',
    ['Collector', 'Save sessions to your programme'],
    steps([1, 10], [3, 20]),
    MUG,
  ),
  of(6, 'Engage', 'note', 'edit', ['Note taker', 'Write notes'], steps([1, 10], [5, 20])),
  of(7, 'Engage', 'vote', 'poll', ['Voter', 'Vote in polls'], steps([1, 10], [5, 20])),
  of(8, 'Expert', 'question', 'help', ['Asker', 'Ask the speakers'], steps([1, 15])),
  of(
    9,
    'Social',
    'send-contact-request',
    'person-add',
    ['Networker', 'Ask others for contact'],
    steps([1, 10], [10, 40]),
  ),
  of(10, 'Social', 'chat', 'forum', ['Good talker', 'Write to others'], steps([1, 10], [20, 30])),
  of(
    11,
    'Social',
    'complete-profile',
    'account-circle',
    ['Who is who', 'Fill in your profile'],
    whole(20),
  ),
  of(
    12,
    'Hidden',
    'click-closed-room-button',
    'lock',
    ['Early bird', 'You knocked before the room opened'],
    steps([1, 5]),
  ),
  of(
    13,
    'Milestone',
    'half-of-all-achievements',
    'flag',
    ['Half-way', 'Reach half of all achievements'],
    whole(50),
  ),
  of(14, 'Social', 'appointment', 'people', ['Host', 'Plan meetings'], steps([1, 10], [5, 30])),
  of(15, 'Engage', 'rate', 'star', ['Critic', 'Rate sessions'], steps([1, 5], [5, 15])),
  of(
    16,
    'Expert',
    'complete-virtual-session',
    'videocam',
    ['Stayer', 'Watch live sessions to their end'],
    steps([1, 20]),
    FILM,
  ),
];

/**
 * A function, not a constant, so that no two people share the same lists.
 */
export const emptyProgress = (): Progress => ({ done: {}, claimed: [] });

const isReached = ({ levels }: Achievement, value: number) => value >= levels.at(-1)!.taskParameter;

/** Steps done, or percent. */
function valueOf({ type }: Achievement, { done }: Progress, profile: unknown[]): number {
  // The share of profile values that are filled in: 3 truthy ones of 4 give 75.
  if (type === 'complete-profile')
    return Math.round((profile.filter(Boolean).length / profile.length) * 100);
  if (type !== 'half-of-all-achievements') return done[type]?.length ?? 0;
  // Percentage achievements are left out. This one is among them, and counting it would make
  // valueOf call itself without end. It also means the empty profile passed below is never read.
  const counted = ACHIEVEMENTS.filter(({ levels }) => levels[0]!.typeParameter === 'steps');
  const reached = counted.filter((one) => isReached(one, valueOf(one, { done, claimed: [] }, [])));
  // Doubled, because half of them is the goal: of the 14 counted here, 3 give 43 percent and 7
  // give 100. More than 7 would exceed 100, hence the cap.
  return Math.min(100, Math.round((reached.length / counted.length) * 200));
}

export function recordOf(achievement: Achievement, progress: Progress, profile: unknown[]) {
  const { id, levels } = achievement;
  const currentValue = valueOf(achievement, progress, profile);
  const reached = levels.filter(({ taskParameter }) => currentValue >= taskParameter);
  // With levels at 3, 10 and 50 steps worth 5, 10 and 30 points, a value of 12 has reached two: 15
  // points, and currentLevel 3 is the one being worked on. At 50 the level stays 3 and the points
  // are 45. A reward unlocks only with the last level.
  return {
    AchievementId: id,
    Achievement: achievement,
    currentValue,
    currentLevel: Math.min(levels.length, reached.length + 1),
    totalPoints: reached.reduce((sum, { points }) => sum + points, 0),
    rewardUnblocked: !!achievement.rewardOn && isReached(achievement, currentValue),
    rewardClaimed: progress.claimed.includes(id),
  };
}

/**
 * Asking for the first time also stores an empty progress in the state, so callers can write to
 * the returned object and the change is kept.
 */
export function progressOf(state: DemoState, userId: number, eventId: string): Progress {
  return (state.achievements[settingsKey(userId, eventId)] ??= emptyProgress());
}
