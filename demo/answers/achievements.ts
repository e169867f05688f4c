/*
 * Plays the achievements of an event: progress, rewards and the leaderboard. Nothing but the
 * reported items and the claimed rewards is stored per user and event; points and levels are
 * worked out from them at each request through `recordOf`. The leaderboard mixes the asker's real
 * points with made-up ones for the other attendees. Events outside `ACHIEVEMENT_EVENTS` get a 404
 * or an empty answer.
 */
import { done, json, problem, type Handler } from '../answer.ts';
import { mix } from '../content/random.ts';
import type { Account } from '../society/accounts.ts';
import { ACHIEVEMENT_EVENTS, ACHIEVEMENTS, progressOf, recordOf } from '../society/achievements.ts';
import { findAttendees, findUser } from '../society/attendees.ts';
import type { DemoState } from '../state.ts';
import { publicProfileOf } from './people.ts';

const SET = 1;
const PLAYERS = 5000;

const profileFields = ({ firstName, lastName, jobTitle, companyName, more }: Account) => [
  ...[firstName, lastName, jobTitle, companyName, more?.imageUrl],
];

const recordsOf = (state: DemoState, user: Account, eventId: string) =>
  ACHIEVEMENTS.map((achievement) =>
    recordOf(achievement, progressOf(state, user.id, eventId), profileFields(user)),
  );

const sumOf = (records: { totalPoints: number }[]) =>
  records.reduce((sum, { totalPoints }) => sum + totalPoints, 0);

/**
 * Completed means that the last level is reached, so levels must be listed in rising order.
 */
const isCompleted = ({ Achievement, currentValue }: ReturnType<typeof recordOf>) =>
  currentValue >= Achievement.levels.at(-1)!.taskParameter;

type Player = { id: number; points: number };

const others = new Map<string, Player[]>();

/** Everybody else's points don't change. */
function othersIn(state: DemoState, eventId: string): Player[] {
  // The list is worked out once per event and then kept while the module is loaded. Members of
  // `state.accounts` are left out, so the asker isn't listed twice. Squaring makes high scores
  // rare: a remainder of 500 gives 63 points, and 999 gives 250, the most possible.
  const known =
    others.get(eventId) ??
    findAttendees(state, eventId)
      .filter(({ id }) => !state.accounts.some((account) => account.id === id))
      .slice(0, PLAYERS)
      .map(({ id }) => ({ id, points: Math.round((mix(id) % 1000) ** 2 / 4000) }))
      .sort((a, b) => b.points - a.points);
  others.set(eventId, known);
  return known;
}

function rankingFor(state: DemoState, user: Account, eventId: string): Player[] {
  const own = { id: user.id, points: sumOf(recordsOf(state, user, eventId)) };
  // The spread makes a new array; sorting the kept one in place would leave the asker in it.
  return [...othersIn(state, eventId), own].sort((a, b) => b.points - a.points);
}

const noEvent = problem(404, 'This event has no achievements');

export const achievementAnswers: Record<string, Handler> = {
  getIsGamificationEnabled: ({ path }) =>
    json({ reference: path.eventId, gamification: ACHIEVEMENT_EVENTS.includes(path.eventId) }),
  getUserAchievements: ({ path, query, user, server }, state) => {
    if (!ACHIEVEMENT_EVENTS.includes(path.eventId)) return noEvent;
    const records = recordsOf(state, user!, path.eventId);
    // No filter lets all records through; a filter other than `completed` asks for the unfinished
    // ones.
    const isWanted = (record: ReturnType<typeof recordOf>) =>
      !query.filter || isCompleted(record) === (query.filter === 'completed');
    // Puts the server's address before the media paths. The achievement is copied, because the
    // definitions are shared between requests.
    const reachable = ({ Achievement, ...record }: ReturnType<typeof recordOf>) => {
      const media = ['rewardImage', 'rewardVideo'] as const;
      const files = media.filter((name) => Achievement[name]);
      const addresses = files.map((name) => [name, `${server}${String(Achievement[name])}`]);
      return { ...record, Achievement: { ...Achievement, ...Object.fromEntries(addresses) } };
    };
    // The total counts all records, whatever the filter hides.
    return json({
      achievements: records.filter(isWanted).map(reachable),
      totalPoints: sumOf(records),
    });
  },
  getAllAchievementSet: ({ path }) =>
    json(ACHIEVEMENT_EVENTS.includes(path.eventId) ? [{ id: SET, active: true }] : []),
  getAllAchievement: ({ path }) => json(Number(path.setId) === SET ? ACHIEVEMENTS : []),
  getLeaderboard: ({ path, query, user, server }, state) => {
    if (!ACHIEVEMENT_EVENTS.includes(path.eventId)) return noEvent;
    // Pages count from 1, so page 2 with a limit of 20 starts at index 20.
    const start = (Number(query.page) - 1) * Number(query.limit);
    const ranking = rankingFor(state, user!, path.eventId);
    // The rank comes from the whole ranking, not from the page, and equal points share it: 90, 80,
    // 80, 70 rank 1, 2, 2, 4.
    const items = ranking.slice(start, start + Number(query.limit)).map(({ id, points }) => ({
      id,
      points,
      rank: ranking.findIndex((player) => player.points === points) + 1,
      user: publicProfileOf(state, findUser(state, id, server)!),
    }));
    return json({ items });
  },
  trackAchievement: ({ body, user }, state) => {
    if (!ACHIEVEMENT_EVENTS.includes(body.event)) return noEvent;
    const achievement = ACHIEVEMENTS.find(({ type }) => type === body.type);
    const progress = progressOf(state, user!.id, body.event);
    // This must be the stored list itself, since the push below is what saves the report.
    const items = (progress.done[body.type] ??= []);
    // A member's devices each report the same day.
    const report = body.type === 'days-in-a-row' ? new Date().toDateString() : `${items.length}`;
    const item = body.itemId ?? report;
    if (items.includes(item)) return json({});
    items.push(item);
    // News comes with the first item and whenever a level is met exactly. With levels at 5 and 10,
    // item 1 finds level 1 at 0 percent, item 5 level 1 at 100, item 10 level 2 at 100, and the
    // others find none.
    const level = achievement?.levels.findIndex(({ taskParameter }) =>
      [1, taskParameter].includes(items.length),
    );
    if (!achievement || level === undefined || level < 0) return json({});
    const isReached = achievement.levels[level].taskParameter === items.length;
    return json({
      achievement: { icon: achievement.icon },
      notification: {
        title: achievement.title,
        subtitle: achievement.subtitle,
        level: `Level ${level + 1}`,
        percentage: isReached ? 100 : 0,
      },
    });
  },
  deleteAchievementUser: ({ body, user }, state) => {
    delete progressOf(state, user!.id, body.event).done[body.type];
    return done;
  },
  claimReward: ({ body, user }, state) => {
    const achievement = ACHIEVEMENTS.find(({ id }) => id === body.achievementId);
    // Takes the first event in which this user has unlocked the reward.
    const progress = ACHIEVEMENT_EVENTS.map((id) => progressOf(state, user!.id, id)).find(
      (one) => achievement && recordOf(achievement, one, profileFields(user!)).rewardUnblocked,
    );
    if (!achievement || !progress) return problem(409, 'This reward is not unlocked');
    if (!progress.claimed.includes(achievement.id)) progress.claimed.push(achievement.id);
    // Worked out again after the claim is noted, so that the answer can reflect it.
    const { Achievement, ...record } = recordOf(achievement, progress, profileFields(user!));
    return json(record);
  },
};
