/*
 * Runs the demo server and speaks to it as the app would, over HTTP and socket.io, while preparing
 * and reading its state directly through `demo`. The functions that end in Requests give, by
 * operation id, a path and a request that should succeed; several first put the records that these
 * need into the state. rightRequests merges them all, and the contract test sends them one after
 * another in that order, so an entry may rely on what an earlier one has done. Other tests cover
 * refusals, misbehaviour rules, the commands under /demo and the live channel.
 */
import assert from 'node:assert/strict';
import { after, before, beforeEach, test } from 'node:test';
import { setTimeout as wait } from 'node:timers/promises';
import { io } from 'socket.io-client';
import { createChat } from './chat/chatState.ts';
import { handlers } from './answers/handlers.ts';
import { operations } from './contract.ts';
import type { Rule } from './misbehaviour.ts';
import { startDemo } from './server.ts';
import { tokenOf } from './society/accounts.ts';
import { createEvents, EVENT_IDS } from './society/events.ts';
import { ORGANISATION } from './society/organisation.ts';
import { findPollSet } from './society/polls.ts';
import { findQuestionSet } from './society/questions.ts';
import { SOCIETY } from './society/society.ts';
import { roomIds } from './society/virtualSessions.ts';
import type { Demo } from './demo.ts';

let demo: Demo;
before(async () => {
  demo = await startDemo();
});
// Tests count on this: the request list must start empty for those that wait for or compare it,
// and rules, expired tokens and changed records must not reach the next test.
beforeEach(() => demo.reset());
after(() => demo.close());

const PLATFORM = { 'x-api-version': '2', 'x-society-id': SOCIETY.id };
const MEMBER = { ...PLATFORM, 'x-access-token': tokenOf(4711) };
const DEVICE = {
  osName: 'android',
  osVersion: 15,
  devModel: 'PX-7',
  devScreenDpi: 420,
  devScreenHeight: 2400,
  devScreenWidth: 1080,
};
const LOGIN = { email: 'Ines.Moreau@orvane.example.org', password: 'Tideline27' };
const INVITE = { token: 'invite-1', eventId: EVENT_IDS.congress };
const NEWCOMER = {
  email: 'newcomer@example.org',
  password: 'Tideline27',
  firstName: 'Noelani',
  lastName: 'Parata',
  jobTitle: 'Diver',
  companyName: '',
  eventId: '',
};
const WORKSHOP = `/api/data/releases/changes/${EVENT_IDS.workshop}/3/0`;

type Fields = Record<string, any>;
const read = async (answer: Response) => (await answer.json()) as Fields;

type Request = { headers?: Record<string, string>; body?: unknown };

/**
 * Bytes go out as they are with just the given headers, so a picture test sets its content type
 * itself. Any other body becomes JSON, and the caller's headers are spread last so that they can
 * replace the JSON type, as the 415 case does with text/plain. Without a body no content type is
 * set.
 */
function ask(method: string, path: string, { headers = {}, body }: Request = {}) {
  if (body instanceof Uint8Array) return fetch(demo.url + path, { method, headers, body });
  const json = body === undefined ? undefined : JSON.stringify(body);
  const type = json && { 'content-type': 'application/json' };
  return fetch(demo.url + path, { method, headers: { ...type, ...headers }, body: json });
}

/**
 * Makes a new installation on the server and turns its id and secret into Basic credentials, the
 * base64 of id:secret. A PUT of the record without them is refused with 401.
 */
async function register() {
  const record = await read(await ask('POST', '/api/installation', { body: DEVICE }));
  const code = Buffer.from(`${record._id}:${record.secret}`).toString('base64');
  return { record, basic: { authorization: `Basic ${code}` } };
}

test('refuses what the real servers would refuse', async () => {
  const { record, basic } = await register();
  // A case often spoils one thing in a request that would otherwise do: osVersion as the string
  // '15' and not the number 15 gives 400, the right record without its credentials 401, and a
  // record with another _id 401 although the credentials are genuine.
  const cases: [status: number, method: string, path: string, request?: Request][] = [
    [404, 'GET', '/api/events'],
    [405, 'POST', '/api/events/latest/grid', { body: {} }],
    [404, 'GET', '/api/data/releases/unknown/latest'],
    [404, 'GET', `/release/${EVENT_IDS.workshop}/public/latest`],
    [400, 'GET', `/api/data/releases/changes/${EVENT_IDS.workshop}/3/none`],
    [404, 'GET', `/api/data/releases/changes/${EVENT_IDS.workshop}/3/3`],
    [400, 'POST', '/api/installation', { body: { ...DEVICE, osVersion: '15' } }],
    [415, 'POST', '/api/installation', { body: DEVICE, headers: { 'content-type': 'text/plain' } }],
    [401, 'PUT', '/api/installation', { body: record }],
    [401, 'PUT', '/api/installation', { body: { ...record, _id: 'another' }, headers: basic }],
    [400, 'POST', '/auth/local/login', { body: LOGIN }],
    [
      400,
      'POST',
      '/auth/local/login',
      { body: LOGIN, headers: { ...PLATFORM, 'x-society-id': 'x' } },
    ],
    [400, 'POST', '/auth/local/login', { body: { email: 1 }, headers: PLATFORM }],
    [401, 'GET', '/api/entities/users/fullProfile/me', { headers: PLATFORM }],
    [
      401,
      'GET',
      '/api/entities/users/fullProfile/me',
      { headers: { ...MEMBER, 'x-access-token': 'old' } },
    ],
  ];
  for (const [status, method, path, request] of cases) {
    const answer = await ask(method, path, request);
    assert.equal(answer.status, status, `${method} ${path}: ${await answer.text()}`);
  }
});

test('a wrong password is no expired token', async () => {
  const body = { ...LOGIN, password: 'wrong' };
  const answer = await ask('POST', '/auth/local/login', { headers: PLATFORM, body });
  assert.equal(answer.status, 400);
  assert.equal((await read(answer)).type, 'password');
});

/**
 * These ids are worked out while the module loads, before the hook has set demo, so they come from
 * a fresh createEvents and not from demo.state. They fit the running server only as long as each
 * call of createEvents gives the same ids.
 */
const { table: TABLE, stage: STAGE } = roomIds(
  createEvents().find(({ id }) => id === EVENT_IDS.workshop)!,
);

function roomRequests(): Record<string, [path: string, request?: Request]> {
  const user = { headers: MEMBER };
  const as = (body: unknown): Request => ({ headers: MEMBER, body });
  const sessions = '/api/entities/virtualEventSession';
  const meeting = 'ap-1804153311';
  // Session 1 is kept under its appointment's reference, and seat 9 in it belongs to 4711.
  // updateVirtualEventUser and removeVirtualEventUser both name this seat, so the update has to
  // come before the removal.
  demo.has({
    virtualSessions: {
      [meeting]: {
        id: 1,
        Appointment: { reference: meeting },
        VirtualEventUsers: [{ id: 9, UserId: 4711 }],
      },
    },
  });
  return {
    getVirtualEventSession: [`${sessions}/session/${STAGE}`, { headers: PLATFORM }],
    getVirtualEventSessionByAppointmentReference: [
      `${sessions}/appointment/reference/${meeting}`,
      user,
    ],
    getVirtualChannelInfo: [`${sessions}/session/${STAGE}/querySessionInfo`, user],
    getVirtualRoomAttendees: [`${sessions}/attendees/${STAGE}?limit=12&page=3&offset=5`, user],
    getVirtualEventToken: [
      '/api/entities/virtualEventToken',
      as({ sessionId: STAGE, role: 'SUBSCRIBER' }),
    ],
    removeVirtualEventToken: ['/api/entities/virtualEventToken/4711', user],
    registerVirtualEventUser: [
      '/api/entities/virtualEventUser',
      as({ sessionId: TABLE, role: 'roundTableParticipant', userId: 4711 }),
    ],
    updateVirtualEventUser: ['/api/entities/virtualEventUser/9', as({ isVideoOn: true })],
    removeVirtualEventUser: [
      '/api/entities/virtualEventUser/9',
      as({ id: 9, virtualEventSessionId: 1 }),
    ],
    getVirtualEventCaptions: [
      '/api/entities/VirtualEventCaption/VirtualEventSession/1',
      { headers: PLATFORM },
    ],
  };
}

const JPEG = new Uint8Array([0xff, 0xd8, 0xff, 0xe0]);
/**
 * The charset is part of what the store accepts: the same bytes as plain image/jpeg are refused
 * with 400. As the type starts with image/, the server notes the body as '4 bytes' and doesn't try
 * to parse it.
 */
const UPLOAD = { headers: { 'content-type': 'image/jpeg; charset=utf-8' }, body: JPEG };
const PICTURE = '/dev/profile/ines.jpeg';

/**
 * The store's key is the path without its leading slash, dev/profile/ines.jpeg, and
 * removeFilesFromS3 sends the same form. An address that was not announced, such as other.jpeg, is
 * refused with 403 even with this signature.
 */
const announcePicture = () =>
  demo.has({ pictures: { [PICTURE.slice(1)]: { userId: 4711, signature: 'signed' } } });

function pictureRequests(): Record<string, [path: string, request?: Request]> {
  const as = (body: unknown): Request => ({ headers: MEMBER, body });
  // The signature holds for one upload, so putFileToAmazonSignedUrl can succeed once after this.
  // showPicture needs that upload before it, and removeFilesFromS3 must come after both.
  announcePicture();
  return {
    uploadFileToS3: [
      '/api/entities/users/getUploadSignedLink',
      as({ filename: 'me.jpeg', type: 'profile' }),
    ],
    putFileToAmazonSignedUrl: [`${PICTURE}?signature=signed`, UPLOAD],
    showPicture: [PICTURE],
    removeFilesFromS3: ['/api/entities/users/deletePictures', as({ filekeys: [PICTURE.slice(1)] })],
  };
}

test('the picture store takes one picture at each signed address', async () => {
  announcePicture();
  const address = `${PICTURE}?signature=signed`;
  const typed = (type: string) => ({ headers: { 'content-type': type }, body: JPEG });
  // Each entry departs from the good upload in one way: method, signature, name, type without
  // charset, another image type, empty body, or the member's headers sent along, which the store
  // also refuses.
  const refused: [status: number, method: string, path: string, request: Request][] = [
    [405, 'POST', address, UPLOAD],
    [403, 'PUT', `${PICTURE}?signature=other`, UPLOAD],
    [403, 'PUT', '/dev/profile/other.jpeg?signature=signed', UPLOAD],
    [400, 'PUT', address, typed('image/jpeg')],
    [400, 'PUT', address, typed('image/png; charset=utf-8')],
    [400, 'PUT', address, { ...UPLOAD, body: new Uint8Array() }],
    [400, 'PUT', address, { ...UPLOAD, headers: { ...UPLOAD.headers, ...MEMBER } }],
  ];
  for (const [status, method, path, request] of refused) {
    assert.equal((await ask(method, path, request)).status, status, `${method} ${path}`);
  }
  // No refused upload may have stored anything, and none may have used up the signature: the
  // picture is still missing, yet the next PUT succeeds. The same PUT again gets 403, since the
  // signature is spent.
  assert.equal((await ask('GET', PICTURE)).status, 404);
  assert.equal((await ask('PUT', address, UPLOAD)).status, 200);
  assert.equal((await ask('PUT', address, UPLOAD)).status, 403);
  assert.deepEqual(new Uint8Array(await (await ask('GET', PICTURE)).arrayBuffer()), JPEG);
});

function wallRequests(event: string): Record<string, [path: string, request?: Request]> {
  const as = (body: unknown): Request => ({ headers: MEMBER, body });
  const feed = '/api/services/feed';
  // The event needs at least two posts, or own is undefined and the next line throws. The first
  // stays with its author, for likes and comments; the second is given to 4711 directly in the
  // state, so that updateActivity and removeActivity work on a post of the member's own.
  const [other, own] = demo.state.wall.filter((post) => post.event === event);
  own.userId = 4711;
  const push = { configuratorUrl: 'https://configurator.example.org', message: 'liked your post' };
  const about = { event, unique: 'K1804150811000', ownerId: other.userId, push };
  // A post is named in two ways: SocialPost:id where it is commented on, liked or fetched, and
  // post:id as the foreign id by which it is reported or removed.
  const object = `SocialPost:${other.id}`;
  const post = { foreign_id: `post:${own.id}`, verb: 'post' };
  return {
    registerUser: [`${feed}/register`, as({ eventReference: event })],
    eventFeed: [`${feed}/getopenfeed?type=event&typeId=${event}&limit=10`, { headers: PLATFORM }],
    getPostByObjectId: [`${feed}/getpost/${object}/${event}`, { headers: MEMBER }],
    addPost: [`${feed}/post`, as({ event, unique: 'K1804150811000', message: 'Curlews!' })],
    updateActivity: [`${feed}/updateActivity`, as({ event, id: String(own.id), image: null })],
    addComment: [`${feed}/comment`, as({ ...about, object, message: 'Where?' })],
    pravikLike: [`${feed}/like`, as({ ...about, object })],
    reportActivity: [
      '/api/entities/activityObjections',
      as({ ...post, event, reason: 'inappropriate or irrelevant content' }),
    ],
    removeActivity: [
      `${feed}/removeWithForeign`,
      as({ event, foreignId: post.foreign_id, verb: 'post' }),
    ],
  };
}

function pollRequests(): Record<string, [path: string, request?: Request]> {
  const set = findPollSet(demo.state, STAGE!)!;
  const sets = '/api/entities/pollSets/externalObject';
  const PollOptionId = set.Polls[0]!.PollOptions[0]!.id;
  return {
    getPollSetsOfItem: [`${sets}/${EVENT_IDS.workshop}/${STAGE}`, { headers: PLATFORM }],
    getPollSet: [`${sets}/${set.ExternalObjectId}`, { headers: MEMBER }],
    answerPoll: ['/api/entities/pollAnswers', { headers: PLATFORM, body: { PollOptionId } }],
  };
}

function questionRequests(): Record<string, [path: string, request?: Request]> {
  const { id: QuestionSetId, Questions } = findQuestionSet(demo.state, STAGE!)!;
  // The first question of the stage must already have a like, since toggleQuestionLike names one
  // by its id; likeQuestion names only the question.
  const { id: QuestionId, QuestionLikes } = Questions[0]!;
  const as = (body: unknown): Request => ({ headers: PLATFORM, body });
  const likes = '/api/entities/questionLikes';
  return {
    loadLatestQuestions: [
      `/api/entities/questionSets/externalObject/${EVENT_IDS.workshop}/${STAGE}`,
      { headers: PLATFORM },
    ],
    askQuestion: ['/api/entities/questions', as({ QuestionSetId, question: 'Why?' })],
    likeQuestion: [likes, as({ QuestionId, active: true })],
    toggleQuestionLike: [`${likes}/${QuestionLikes[0]!.id}`, as({ QuestionId, active: false })],
  };
}

/** In an order in which each of them finds what it needs. */
function friendRequests(): Record<string, [path: string, request?: Request]> {
  const as = (body: unknown): Request => ({ headers: MEMBER, body });
  const friendships = '/api/entities/friendships';
  const push = { configuratorUrl: 'https://configurator.example.org', message: 'Hello.' };
  // Both requests wait for an answer from 4711. The one of 4712 is accepted, looked up and
  // removed, after which sendFriendRequest asks the same member anew; the one of 4713 stays open
  // until ignoreFriendRequest.
  demo.has({
    friendships: [
      { id: 1, users: [4711, 4712], status: 0, asker: 4712 },
      { id: 2, users: [4711, 4713], status: 0, asker: 4713 },
    ],
  });
  const card = { title: 'Fernglas', email: 'booth@example.org', message: ' ', eventName: 'Forum' };
  return {
    acceptFriendRequest: [
      `${friendships}/acceptFriendRequest`,
      as({ from: 4712, event: null, push }),
    ],
    getContacts: [
      `${friendships}/friendsList?eventId=${EVENT_IDS.workshop}&excludeSent=true`,
      { headers: MEMBER },
    ],
    getUnseenRequestsCount: [`${friendships}/countUnseenRequests`, { headers: MEMBER }],
    markFriendshipAsSeen: [`${friendships}/markAsSeen`, as({ toMark: 'asd' })],
    getFriendship: [`${friendships}/getFriendship/4712`, { headers: MEMBER }],
    removeFriend: [`${friendships}/deleteFriend`, as({ from: 4712 })],
    ignoreFriendRequest: [`${friendships}/ignoreFriendRequest`, as({ from: 4713 })],
    sendFriendRequest: [`${friendships}/friendRequest`, as({ to: 4712, event: null, push })],
    getCurrentEventAttendees: [
      `/api/entities/chatAvailability/attendees/event/${EVENT_IDS.workshop}?page=2&search=a`,
      { headers: MEMBER },
    ],
    getCurrentEventAttendeesCountries: [
      `/api/entities/chatAvailability/visible/event/${EVENT_IDS.workshop}/userCountries`,
      { headers: MEMBER },
    ],
    reportUser: ['/api/entities/userObjections', as({ event: 'x', id: 4712, reason: '' })],
    sendExhibitorBusinessCard: [
      '/api/services/email/exhibitor/businessCard',
      as({ ...card, userProfileURL: 'ines@example.org - from mobile' }),
    ],
  };
}

function chatRequests(): Record<string, [path: string, request?: Request]> {
  const user = { headers: MEMBER };
  const as = (body: unknown): Request => ({ headers: MEMBER, body });
  // The same moment takes other forms below. It is 1804151762007300 in the archive and that
  // divided by 1000 after '@:' in the reported message. For deletePrivateChatMessage the private
  // message's stamp is lessened by 1700000000000000, so 1804151762007299 becomes 104151762007299.
  // These whole numbers lie below 2 to the 53rd, so the subtraction is exact.
  const [timestamp, objectId] = [1_804_151_762_007_300, '65a01f33'];
  const message = { from: 4711, txt: 'Hello' };
  const room = { id: 900001, objectId, title: 'Mosses', eventId: 'x', members: [] };
  // The private message is one earlier than the one in the room, so each delete request names just
  // one of them, and last_stamp, set to the later stamp, lies after the private message. inRoom
  // tells whether `to` is a member or a room.
  const archive = [
    { ...message, timestamp: timestamp - 1, to: 4712, inRoom: false },
    { ...message, timestamp, to: room.id, inRoom: true },
  ];
  demo.has({ chat: { ...createChat(), archive, rooms: [room] } });
  const rooms = '/api/entities/chatRooms';
  return {
    registerChatUser: ['/api/services/chat/register', user],
    getChatUsers: [`${rooms}/chatUsers`, as({ jids: ['4712@localhost', '1@localhost'] })],
    startGroupChat: [`${rooms}/enter`, as({ objectId, eventId: 'x' })],
    getConversations: [`${rooms}/findRoomsPerUser`, as({ event: 'x', lastTimestamps: {} })],
    getGroupChatParticipants: [`${rooms}/roomUsers`, as({ objectId })],
    getGroupChatMessages: [
      '/api/services/chat/getgroupmessages?room=900001@conference.localhost&limit=25',
      user,
    ],
    getPrivateChatMessages: [
      `/api/services/chat/getmessages?user=4711&peer=4712@localhost&limit=1&last_stamp=${timestamp}`,
      user,
    ],
    sendPushNotificationMessage: [
      '/api/services/chat/pushNotify',
      as({ configuratorUrl: demo.url, to: '4712', event: null, message: 'Hello', type: 'chat' }),
    ],
    reportOrDeleteGroupChatMessage: [
      '/api/entities/chatObjections',
      as({
        ...{ reason: 'User deleted', chatRoomId: room.id, from: '4711', timestamp, delete: true },
        message: 'Hello@:1804151762007.3',
      }),
    ],
    deletePrivateChatMessage: [
      `/api/services/chat/deletePrivateMessage/${timestamp - 1 - 1_700_000_000_000_000}`,
      user,
    ],
  };
}

/** A right request for each operation; the server checks its answers itself. */
function meetingRequests(event: string): Record<string, [path: string, request?: Request]> {
  const user = { headers: MEMBER };
  const as = (body: unknown): Request => ({ headers: MEMBER, body });
  const dates = { start: 1804240800, end: 1804242600 };
  const meeting = { name: 'Lunch', ownerId: event, ...dates };
  // 4711 is the UserId of the first meeting and the buddyId of the second. So reading, saving and
  // cancelling go to meeting 1, or ap-1, while accepting and declining answer the invitation, 2.
  // ap-1 is cancelled last, as the entries before still need it.
  const own = { id: 1, reference: 'ap-1', UserId: 4711, buddyId: 4712, ...meeting };
  const invitation = { id: 2, reference: 'ap-2', UserId: 4712, buddyId: 4711, ...meeting };
  demo.has({ meetings: [own, invitation] });
  const row = { id: 'ap-1', parentId: 'ap-1', event, eventId: event, typeId: 't', visible: 1 };
  const toSave = { ...meeting, ...row, objectClass: 'timeslot', buddyId: 4712 };
  const answer = as({ appointmentPravikId: '2', eventId: event });
  const guest = { id: 4712, email: 'a@b.org', firstName: 'A', lastName: 'B' };
  const invite = { eventId: event, appointmentId: 1, role: 'virtualRoomParticipant', user: guest };
  const url = '/api/entities/appointments';
  return {
    getAppointmentById: [`${url}/1`, user],
    getAppointmentByReference: [`${url}/reference/ap-1`, user],
    acceptAppointment: [`${url}/accept`, answer],
    getAcceptedAppointments: [`${url}/accepted/${event}`, user],
    declineAppointment: [`${url}/decline`, answer],
    saveAppointment: [url, as(toSave)],
    createVirtualSession: [
      '/api/entities/virtualEventSession/appointment',
      as({ roomType: 'virtual', appointmentId: 1 }),
    ],
    addVirtualEventUser: ['/api/entities/invites/appointments', as(invite)],
    cancelAppointment: [`${url}/cancel/ap-1`, user],
  };
}

function organisationRequests(): Record<string, [path: string, request?: Request]> {
  // fetch follows redirects, so the contract test judges the answer at which a login ends. The
  // address handed over here is one that this server answers itself, the same logo that
  // constructImageUrl asks for.
  const redirectDataTo = `${demo.url}/api/data/imagefiles/logo-1.png`;
  const state = btoa(JSON.stringify({ organization: ORGANISATION.code, redirectDataTo }));
  const app = `response_type=code&client_id=${ORGANISATION.client}`;
  return {
    generatePKCEChallenge: ['/auth/oauth/generatePKCEChallenge', { headers: PLATFORM }],
    openOutsideLogin: [`/oauth/authorize?${app}&redirect_uri=x&state=${state}`],
    handleExternalLogout: ['/oauth/logout'],
    returnFromOutsideLogin: [`/auth/oauth/return?code=x&state=${state}`],
    grantTypePasswordLogin: [
      `/auth/oauth/${ORGANISATION.code}/authenticate?state=${state}`,
      { headers: PLATFORM, body: { username: 'ines', password: 'Edelweiss27' } },
    ],
  };
}

async function rightRequests(): Promise<Record<string, [path: string, request?: Request]>> {
  const { record, basic } = await register();
  const user = { headers: MEMBER };
  const as = (body: unknown, headers: Record<string, string> = MEMBER): Request => ({
    headers,
    body,
  });
  const event = EVENT_IDS.congress;
  const settings = {
    available: true,
    visible: null,
    useLocalTimezone: false,
    eventId: event,
    eventTitle: '',
  };
  const lists = [
    'favorites',
    'deletedFavorites',
    'checkins',
    'deletedCheckins',
    'notes',
    'deletedNotes',
    'appointments',
    'ratings',
    'deletedRatings',
  ];
  // All nine lists are filled in as empty first; favorites and ratings must follow the spread, or
  // the empty lists would replace their entries.
  const personal = {
    eventId: event,
    eventReference: event,
    eventTitle: '',
    ...Object.fromEntries(lists.map((list) => [list, []])),
    favorites: [{ objectId: 'a', title: 'A', lastUpdate: 1 }],
    ratings: [{ objectId: 'a', title: 'A', lastUpdate: 1, rate: 4 }],
  };
  const sample = { timestamp: 1, name: 'page', object: null, arguments: '{}' };
  const samples = { installation: record._id, analyticSamples: [sample] };
  // Sent while the requests are still being put together, since getUserSettings comes before
  // updateUserSettings in the record and would otherwise ask for settings that this test hasn't
  // saved yet.
  await ask('POST', '/api/entities/chatAvailability/update', as(settings));
  const studio = `/release/${EVENT_IDS.forum}/public`;
  // The order of the keys is the order of sending. resetPassword sets a second password and
  // changePassword turns it back into the one of LOGIN, on which checkPassword and
  // loginWithEmailAndPassword rely. deleteAccount stays last because many entries above it act as
  // the member whom it deletes. The builders spread in below all run before the first of these
  // requests is sent; each that prepares records does so in a part of the state of its own, so
  // none undoes what another has prepared.
  return {
    loadSocietyData: ['/api/events/latest/grid'],
    getAuthSettings: ['/api/events/societyId'],
    loadEventListData: [`/event/${SOCIETY.id}/eventList`],
    getPublishedNews: [`/api/data/announcements/published/${event}`],
    getTargetedAnnouncements: [
      '/api/data/announcements/getTargeted/',
      as({ eventId: event, targetedMessagesIds: ['x'] }),
    ],
    getAnnouncementById: ['/api/data/announcement/news-0001-0', user],
    constructEvaluationUrl: ['/evaluations/form'],
    createInstallation: ['/api/installation', { body: DEVICE }],
    updateInstallation: ['/api/installation', as(record, basic)],
    sendSamples: ['/api/general/analytics/', as(samples, basic)],
    getReleaseInformation: [`/api/data/releases/${event}/latest`],
    probeChangeFile: [WORKSHOP],
    downloadData: [WORKSHOP],
    getStudioReleaseInformation: [`${studio}/latest`],
    probeStudioChangeFile: [`${studio}/data/0`],
    downloadStudioData: [`${studio}/data/0`],
    constructImageUrl: ['/api/data/imagefiles/logo-1.png'],
    createAccount: ['/auth/local/register', as(NEWCOMER, PLATFORM)],
    resendConfirmationEmail: ['/auth/local/resendConfirmation/4713', { headers: PLATFORM }],
    confirmAccount: ['/auth/local/confirm/confirm-4714-1?device=mobile', { headers: PLATFORM }],
    forgotPassword: ['/auth/local/forgot', as({ email: LOGIN.email }, PLATFORM)],
    resetPassword: [
      '/auth/local/reset',
      as({ password: 'Tideline28', confirm: 'Tideline28', resetToken: 'reset-4711-3' }, PLATFORM),
    ],
    validateEasyLoginToken: ['/auth/local/validateEasyLoginToken', as(INVITE, PLATFORM)],
    activateInviteAccount: [
      '/auth/local/easyLoginRegister',
      as({ ...NEWCOMER, ...INVITE, email: 'guest@example.org' }, PLATFORM),
    ],
    updateFullProfile: [
      '/api/entities/users/me',
      as({
        info: { jobTitle: 'Diver' },
        countryId: 41,
        links: [{ type: 'website', url: 'x' }],
        contact: {},
      }),
    ],
    changePassword: [
      '/api/entities/users/password',
      as({ oldPassword: 'Tideline28', newPassword: LOGIN.password }),
    ],
    checkPassword: ['/api/entities/users/checkPassword', as({ password: LOGIN.password })],
    getDeleteAccountCode: ['/api/entities/users/getDeleteAccountCode', user],
    verifyDeleteAccountCode: ['/api/entities/users/verifyDeleteAccountCode', as({ code: 1 })],
    getCountriesVersion: ['/api/entities/countries/version', { headers: PLATFORM }],
    getCountries: ['/api/entities/countries', { headers: PLATFORM }],
    loginWithEmailAndPassword: ['/auth/local/login', as(LOGIN, PLATFORM)],
    getAccountWithEmail: [
      '/auth/local/getAccountWithEmail',
      as({ email: LOGIN.email, restrictedTo: '' }),
    ],
    checkIfUserAccountIsValidated: ['/auth/local/isValidated', { headers: PLATFORM }],
    getLatestPolicy: ['/api/entities/privacyPolicies/latest', { headers: PLATFORM }],
    updateUserPolicy: ['/api/entities/users/policy', as({ version: 1 })],
    getUser: ['/api/entities/users/fullProfile/4712', user],
    getProfileSettings: [`/api/entities/users/mySettings/${event}`, user],
    updateUserEventInstallations: [
      '/api/entities/events/updateInstallations',
      as({ events: [{ id: event, installationDate: '2027-03-02T18:04:11+01:00' }] }),
    ],
    getUserSettings: [`/api/entities/chatAvailability/getInfo/event/${event}`, user],
    updateUserSettings: ['/api/entities/chatAvailability/update', as(settings)],
    getHasUnreadNotifications: ['/api/entities/notifications/unread', user],
    getAllNotifications: [
      '/api/entities/notifications/readAll',
      as({
        appointmentOnly: true,
        eventId: null,
        friendshipOnly: true,
        newsOnly: true,
        reminderOnly: true,
      }),
    ],
    createOrUpdateNotification: [
      '/api/entities/notifications',
      as({ userId: 4712, subtitle: 'Hi', type: 'chat', params: { isPrivateMessage: true } }),
    ],
    removeNotificationsByType: [
      '/api/entities/notifications/remove',
      as({ userId: 4712, type: 'chat', params: { senderId: 4711 } }),
    ],
    removeNotificationsByIds: ['/api/entities/notifications/remove/ids', as({ ids: [1] })],
    ...organisationRequests(),
    ...roomRequests(),
    ...pollRequests(),
    ...questionRequests(),
    ...pictureRequests(),
    getTargetedMessages: ['/api/entities/targetedMessages', user],
    syncAll: ['/api/services/sync/all', as(personal)],
    ...meetingRequests(event),
    ...friendRequests(),
    ...chatRequests(),
    ...wallRequests(event),
    ...achievementRequests(event),
    deleteAccount: ['/api/entities/users/deleteMyAccount', user],
  };
}

function achievementRequests(event: string): Record<string, [path: string, request?: Request]> {
  const user = { headers: MEMBER };
  const as = (body: unknown): Request => ({ headers: MEMBER, body });
  const [ofUser, set] = ['/api/entities/achievementUser', '/api/entities/achievement'];
  const progress = { done: { favorite: ['a', 'b', 'c'] }, claimed: [] };
  // Progress is kept by member and event together, as 4711/ and the event's id. It starts with
  // three favourites and no claimed reward; trackAchievement then sends a fourth item, d, before
  // claimReward and, at the end, deleteAchievementUser.
  demo.has({ achievements: { [`4711/${event}`]: progress } });
  return {
    getIsGamificationEnabled: [`/api/entities/events/reference/${event}`, user],
    getUserAchievements: [`${ofUser}/user/event/${event}?filter=completed`, user],
    getAllAchievementSet: [`${set}Set/event/${event}`, user],
    getAllAchievement: [`${set}/achievementSet/1`, user],
    getLeaderboard: [`${ofUser}/leaderboard/event/${event}?page=2&limit=20`, user],
    trackAchievement: [`${ofUser}/add`, as({ type: 'favorite', event, itemId: 'd' })],
    claimReward: [ofUser, as({ achievementId: 5, rewardClaimed: true })],
    deleteAchievementUser: [ofUser, as({ type: 'days-in-a-row', event })],
  };
}

test('every operation that it plays answers as its contract says', async () => {
  const requests = await rightRequests();
  // Both lists are sorted, so only the names count: a handler without a request here fails the
  // test, and so does a request whose handler is gone.
  assert.deepEqual(Object.keys(requests).sort(), Object.keys(handlers).sort());
  for (const [id, [path, request]] of Object.entries(requests)) {
    // The method comes from the contract, not from the builders, which is how claimReward and
    // deleteAchievementUser can share one path, and probeChangeFile and downloadData another.
    const { method } = operations.find((operation) => operation.id === id)!;
    const answer = await ask(method, path, request);
    // Success is all that is asked here, because assertAnswer holds a handler's answer against the
    // contract and throws before a wrong one is sent.
    assert.ok(answer.ok, `${id}: ${answer.status} ${await answer.text()}`);
  }
});

test('announces the size of a change file, and 202 while there is none', async () => {
  const probe = await ask('HEAD', WORKSHOP);
  const file = await (await ask('GET', WORKSHOP)).arrayBuffer();
  assert.equal(Number(probe.headers.get('content-length')), file.byteLength);
  for (const event of demo.state.events) event.ready = false;
  assert.equal((await ask('HEAD', WORKSHOP)).status, 202);
});

test('misbehaves as told, as often as told', async () => {
  const right = await (await ask('GET', WORKSHOP)).text();
  // Describes an answer by status, type and how much longer it is than the right one: a good file
  // gives '200 text/plain; charset=utf-8 0', and a cut one ends in a negative number.
  const outcome = async () => {
    const answer = await ask('GET', WORKSHOP);
    const text = await answer.text();
    return `${answer.status} ${answer.headers.get('content-type')} ${text.length - right.length}`;
  };
  // An htmlRedirect ends as 200, since fetch follows the 302 to /demo/portal. The patterns with
  // [1-9]\d+ ask for at least ten characters more than the right file has. 'fails' is for rules
  // after which the connection is destroyed, so that fetch or the reading of the body rejects.
  const cases: [Partial<Rule>, RegExp | 'fails'][] = [
    [{ how: 'status', status: 503, body: { message: 'busy' } }, /^503 application\/json/],
    [{ how: 'htmlRedirect' }, /^200 text\/html/],
    [{ how: 'cutLastLine' }, /^200 .+ -\d+$/],
    [{ how: 'shortFile' }, /^200 .+ -\d+$/],
    [{ how: 'unknownClass' }, /^200 .+ [1-9]\d+$/],
    [{ how: 'wrongType' }, /^200 .+ [1-9]\d+$/],
    [{ how: 'cutConnection' }, 'fails'],
    [{ how: 'cutStream' }, 'fails'],
    [{ how: 'wrongLength' }, 'fails'],
  ];
  for (const [rule, expected] of cases) {
    // times: 1 makes a rule hold for one request; the next one, at the end of the loop, must get
    // the right file again. Without that check a rule that lingers would spoil the following case.
    demo.misbehave({ path: '/changes/', times: 1, ...rule });
    if (expected === 'fails') await assert.rejects(outcome(), Error, rule.how);
    else assert.match(await outcome(), expected, rule.how);
    assert.match(await outcome(), /^200 text\/plain; charset=utf-8 0$/, `after ${rule.how}`);
  }
  demo.misbehave({ path: '/changes/', how: 'stall' });
  // A stalled answer sends its head and half its body and then nothing, so it is the signal that
  // ends the reading: after 200 ms it makes text() reject.
  const signal = AbortSignal.timeout(200);
  await assert.rejects(fetch(demo.url + WORKSHOP, { signal }).then((answer) => answer.text()));
});

test('a request that is still waiting when all is forgotten changes nothing any more', async () => {
  demo.misbehave({ path: '/changes/', delay: 300 });
  const late = ask('GET', WORKSHOP);
  // The request is noted before its rule's delay begins, so a list that isn't empty shows that it
  // has arrived. The reset then swaps the state object during the 300 ms, and the server, finding
  // another one after the delay, closes the connection without an answer.
  while (!demo.requests.length) await wait(5);
  await demo.reset();
  await assert.rejects(late);
});

test('a browser test can command it over HTTP', async () => {
  const { rev } = await read(
    await ask('POST', '/demo/release', { body: { event: EVENT_IDS.workshop } }),
  );
  const latest = await ask('GET', `/api/data/releases/${EVENT_IDS.workshop}/latest`);
  assert.deepEqual(await latest.json(), { rev });
  await ask('POST', '/demo/expire');
  assert.equal(
    (await ask('GET', '/api/entities/targetedMessages', { headers: MEMBER })).status,
    401,
  );
  const seen = await read(await ask('GET', '/demo/requests'));
  // Only the two requests of the app are listed: 200 for the release and 401 for the token that
  // has expired. The commands under /demo aren't noted.
  assert.deepEqual(
    seen.map(({ status }: { status: number }) => status),
    [200, 401],
  );
});

test('a moderator closes a room, and who looks at it hears of that', async () => {
  const socket = io(demo.url, { forceNew: true });
  const told = new Promise((resolve) => socket.on(`updateData_${STAGE}`, resolve));
  // The listener is in place and the connection open before the room is closed; with an earlier
  // command the server would have nobody to tell, and the test would wait for ever.
  await new Promise<void>((resolve) => socket.on('connect', resolve));
  await ask('POST', '/demo/session', { body: { id: STAGE, status: 'closed' } });
  assert.deepEqual(await told, { virtualEventSession: { status: 'closed' } });
  const path = `/api/entities/virtualEventSession/session/${STAGE}`;
  assert.equal((await read(await ask('GET', path, { headers: PLATFORM }))).status, 'closed');
  socket.close();
});

test('a seat is for one member, and waits a while for a device that has gone', async () => {
  const register = (body: object) =>
    ask('POST', '/api/entities/virtualEventUser', { headers: MEMBER, body });
  const own = { sessionId: TABLE, role: 'roundTableParticipant', userId: 4711 };
  // The token is of 4711, so a seat for 4712 is refused; the member's own seat is given once, and
  // a second try while it is taken gets 409.
  assert.equal((await register({ ...own, userId: 4712 })).status, 403);
  const seat = await read(await register(own));
  assert.equal((await register(own)).status, 409);
  const path = `/api/entities/virtualEventUser/${seat.id}`;
  const body = { id: seat.id, virtualEventSessionId: 1 };
  assert.equal((await ask('DELETE', path, { headers: MEMBER, body })).status, 404);

  const isTaken = () =>
    JSON.stringify(demo.state.virtualSessions[TABLE!]).includes(`"id":${seat.id}`);
  const join = async () => {
    const socket = io(demo.url, { forceNew: true });
    const { id: virtualEventUserId, UserId: userId, VirtualEventSessionId } = seat;
    const room = { sessionId: TABLE, virtualEventSessionId: VirtualEventSessionId };
    // The count is taken before the event goes out, and join returns only when the server has
    // received one more. An event emitted before the connection stands is held by the client and
    // sent afterwards, so a caller could otherwise close the socket before the seat was joined.
    const known = demo.live.received.length;
    socket.emit('joinRoundTable', { tokenId: 'a', virtualEventUserId, userId, ...room });
    while (demo.live.received.length === known) await wait(5);
    return socket;
  };
  // The patience is shorter than the 200 ms waited below. If the leaving of the first device
  // counted although the second had joined, the seat would be gone by then; once back has closed
  // too, it has to be freed.
  demo.has({ seatPatience: 100 });
  const first = await join();
  const back = await join();
  first.close();
  await wait(200);
  assert.ok(isTaken());
  back.close();
  while (isTaken()) await wait(5);
});

test('the live channel speaks to those who joined, and notes what breaks its contract', async () => {
  const socket = io(demo.url, { forceNew: true });
  const heard: string[] = [];
  socket.onAny((name) => heard.push(name));
  socket.emit('joinPolls', { objectId: 7 });
  socket.emit('refreshSession', { objectId: 'abc' });
  socket.emit('refreshSession', {});
  // The join has to be known to the server before it emits, or the message for 7 would miss this
  // socket.
  while (demo.live.received.length < 3) await wait(5);
  // As 8 is sent before 7, a message that wrongly reached this socket would stand in heard ahead
  // of the one for 7, and the comparison would fail.
  demo.live.emit('updatePollSet', { action: 'updatePollSet' }, { objectId: 8 });
  demo.live.emit('updatePollSet', { action: 'updatePollSet' }, { objectId: 7 });
  while (heard.length < 2) await wait(5);
  assert.deepEqual(heard, ['refreshSession_abc', 'updatePollSet']);
  // Only the third event has a fault, as it lacks objectId; it is noted all the same, but brings
  // no answer, as heard shows.
  assert.deepEqual(
    demo.live.received.map(({ fault }) => fault !== undefined),
    [false, false, true],
  );
  assert.throws(() => demo.live.emit('updatePollSet', {}));
  socket.close();
});
