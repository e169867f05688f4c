import { Platform } from 'react-native';
import { buildConfig } from './build/buildConfig';

const isIos = Platform.OS === 'ios';

/** Kinds of content objects: the names of their schemas. */
export const OBJECT_KIND = {
  PERSON: 'Person',
  TIMESLOT: 'Timeslot',
  TYPE: 'Type',
  PLACE: 'Place',
  FLOORPLAN: 'Floorplan',
  INSTITUTION: 'Institution',
  CLASSIFIER: 'Classifier',
  WEBPAGE: 'Webpage',
  IMAGE: 'Image',
  PAGE: 'Page',
  CONFIGURATION: 'Configuration',
  POSTER: 'Poster',
  LINK: 'Link',
  PROGRAM_ELEMENT: 'Programelement',
  APPOINTMENT: 'Appointment',
  NOTE: 'Notes',
  RATING: 'Rating',
} as const;

export type ObjectKind = (typeof OBJECT_KIND)[keyof typeof OBJECT_KIND];

/** What a selected place on a floor plan shows. */
export const FLOORPLAN_PLACE_TYPE = {
  LIST_OF_SESSIONS: 'list_of_sessions',
  DESCRIPTION: 'description',
  INSTITUTION_PROFILE: 'institution_profile',
} as const;

export const INFORMATION_PREVIEW_TYPE = { PREVIEW: 'preview', BUTTON: 'button' } as const;

export const BANNER_TYPE = { VIDEO: 'video', IMAGE: 'image', HOSTED_VIDEO: 'hostedVideo' } as const;

export const LIST_LAYOUT = { GRID: 'grid', LIST: 'list' } as const;

/** Tab ids of a details page, also the object-type parameters that name each tab's user group. */
export const TABS_DETAIL_PAGE = {
  INFO: 'tabInfoRestrictedGroup',
  SCHEDULE: 'tabScheduleRestrictedGroup',
  INTERACTIVE: 'tabInteractiveRestrictedGroup',
  RESOURCES: 'tabResourcesRestrictedGroup',
  CONTACT: 'tabContactRestrictedGroup',
} as const;

export const AUTH_TYPE = { CUSTOM: 'custom', EMAIL: 'email' } as const;

export const GRANT_TYPE = { PASSWORD: 'password', CODE: 'code' } as const;

/** Steps of the sign-in screen. */
export const AUTH_CONTEXT = {
  ONBOARDING: 'onboarding',
  SINGLE_EVENT_ONBOARDING: 'single-event-onboarding',
  ENTER_EMAIL: 'email-sign-in-enter-email',
  ENTER_PASSWORD: 'email-sign-in-enter-password',
  CREATE_ACCOUNT: 'create-account',
  FORGOT_PASSWORD: 'forgot-password',
  ENTER_NEW_PASSWORD: 'enter-new-password',
  GRANT_TYPE_PASSWORD: 'grant-type-password',
  AUTH_CONFIRMATION: 'auth-confirmation',
  INVITE_SET_PASSWORD: 'invite-set-password',
  INVITE_CONFIRMATION_SCREEN: 'invite-confirmation-screen',
  ADD_PROFILE_IMAGE: 'add-profile-image',
  ADJUST_PROFILE_IMAGE: 'adjust-profile-image',
  ADJUST_PROFILE_IMAGE_SUCCESS: 'adjust-profile-image-success',
  LOADER: 'loader',
  ALLOW_VISIBILITY_IN_ATTENDEE_LIST: 'allow-visibility-in-attendee-list',
  ALLOW_CHATS_AND_APPOINTMENTS: 'allow-chats-and-appointments',
} as const;

/** What the confirmation step of the sign-in screen confirms. */
export const AUTH_CONFIRMATION_CONTEXT = {
  EMAIL_SIGNIN: 'confirmation-email-signin',
  REGISTER: 'confirmation-register',
  ACCOUNT_CONFIRMED: 'confirmation-account',
  ALL_SET: 'confirmation-all-set',
  FORGOT_PASSWORD: 'confirmation-forgot-password',
  RESET_PASSWORD: 'confirmation-reset-password',
  EVENT_INSTALLATION_ATTENDEE_RESTRICTION: 'attendee-warning',
  INSTALL_SIGN_IN_ATTENDEE_RESTRICTION: 'attendee-install-signin-warning',
  SIGN_IN_ATTENDEE_RESTRICTION: 'attendee-signin-warning',
} as const;

export const REGISTER = 'register';
export const SIGNIN = 'signin';
export const ADD_PROFILE_IMAGE_AFTER_REGISTER = 'add-image-after-register';
export const EDIT_PROFILE = 'EDIT_PROFILE';

/** Why an event installation waits for the user. */
export const RESTRICTIONS = {
  SIGN_IN: 'SIGN_IN',
  ATTENDEE: 'ATTENDEE',
  EVENT_INSTALLATION_CONTEXT: 'EVENT_INSTALLATION_CONTEXT',
} as const;

export const NOTIFICATION_TYPE = {
  NEWS: 'news',
  CHAT: 'chat',
  APPOINTMENT: 'appointment',
  CONTACT_REQUEST: 'contactSent',
  CONTACT_ACCEPT: 'contactAccept',
  SOCIAL_FEED_LIKE: 'like',
  SOCIAL_FEED_COMMENT: 'comment',
  REMINDER: 'reminder',
  FRIENDSHIP: 'friendship',
} as const;

/** Where the user is, relative to the event that something belongs to. */
export const APP_LEVELS = {
  SOCIETY: 'SOCIETY',
  EVENT_SAME: 'EVENT_SAME',
  EVENT_DIFFERENT: 'EVENT_DIFFERENT',
} as const;

export const REMINDERS = {
  TIMESLOT: 'TIMESLOT_REMINDER',
  EVALUATION: 'EVALUATION_REMINDER',
} as const;

export const MESSAGE_TYPE = { CHAT: 'chat', APPOINTMENT: 'appointment' } as const;

export const STANZA_TYPE = { CHAT: 'chat', GROUP_CHAT: 'groupchat', ROSTER: 'roster' } as const;

export const APPOINTMENT_STATE = {
  SCHEDULED: 'scheduled',
  ACCEPTED: 'accepted',
  DECLINED: 'declined',
  DELETED: 'deleted',
  UPDATED: 'updated',
} as const;

export const APPOINTMENT_PARTICIPANT_STATUS = { WAITING: 0, ACCEPTED: 1, DECLINED: 2 } as const;

export const FRIENDSHIP = { ACCEPTED: 'accepted', IGNORED: 'ignored' } as const;

export const INTERACTIVITY = {
  CHAT: 'chat',
  VOTING: 'polling',
  QUESTIONS: 'questions',
  RATING: 'rating',
  EVALUATIONS: 'evaluations',
  CHECKIN: 'checkin',
} as const;

export const VIRTUAL_SESSION_TYPE = { ON_DEMAND: 'on-demand', VIRTUAL: 'virtual' } as const;

export const VIRTUAL_ROOM_TYPE = {
  BUILT_IN: 'Built-in virtual room',
  MODERATED: 'moderated',
  ROUNDED: 'roundTable',
  ONE_ON_ONE: 'oneOnOne',
  EXTERNAL: 'External',
} as const;

export const VIRTUAL_MODERATED_ROOM_MODE = {
  PANEL_DISCUSSION: 'panelDiscussion',
  SPEAKER_AND_SLIDES: 'speakerAndSlides',
} as const;

export const VIRTUAL_CONTEXT = { ROOM: 'virtualRoom' } as const;

/** Added to a user's (or a session's) number to form the number of a video stream. */
export const VIRTUAL_AGORA_PREFIXES = {
  LIVE_STREAM_CAMERA: 0,
  LIVE_STREAM_SLIDES: 10000000,
  PRE_RECORDING_CAMERA: 20000000,
  PRE_RECORDING_SLIDES: 30000000,
  UPLOADED_VIDEO_CAMERA: 40000000,
  UPLOADED_VIDEO_SLIDES: 50000000,
} as const;

export const GAMIFICATION = {
  ACHIEVEMENTS: 'achievements',
  LEADERBOARD: 'leaderboard',
  categories: {
    ANALYTIC: 'Analytic',
    ENGAGE: 'Engage',
    SOCIAL: 'Social',
    EXPERT: 'Expert',
    HIDDEN: 'Hidden',
    MILESTONE: 'Milestone',
  },
  typeParameter: { STEPS: 'steps', PERCENTAGE: 'percentage' },
  types: {
    COMPLETE_PROFILE: 'complete-profile',
    JOIN_VIRTUAL_SESSION: 'join-virtual-session',
    TIME_ON_PLATFORM: 'time-on-platform',
    VIEW_SCHEDULE_ITEM: 'view-schedule-item',
    VIEW_EXHIBITOR: 'view-exhibitor',
    VIEW_USER_PROFILE: 'view-user-profile',
    DAYS_IN_A_ROW: 'days-in-a-row',
    QUESTION: 'question',
    NOTE: 'note',
    VOTE: 'vote',
    FAVORITE: 'favorite',
    FIRST_QUESTION: 'first-question',
    LIKED_QUESTION: 'liked-question',
    VOTE_MOST_VOTED_OPTION: 'vote-most-voted-option',
    VOTE_LEAST_VOTED_OPTION: 'vote-least-voted-option',
    RATE: 'rate',
    EVALUATE: 'evaluate',
    SEND_CONTACT_REQUEST: 'send-contact-request',
    RECEIVE_CONTACT_REQUEST: 'receive-contact-request',
    CHAT: 'chat',
    CHAT_CONTACT: 'chat-contact',
    CHAT_VIRTUAL_SESSION: 'chat-virtual-session',
    APPOINTMENT: 'appointment',
    BUSINESS_CARD: 'business-card',
    SOCIAL_POST: 'social-post',
    SOCIAL_POST_WITH_PHOTO: 'social-post-with-photo',
    LIKE_SOCIAL_POST: 'like-social-post',
    COMMENT_SOCIAL_POST: 'comment-social-post',
    FIRST_COMMENT_SOCIAL_POST: 'first-comment-social-post',
    SHARE_ITEM: 'share-item',
    COMPLETE_VIRTUAL_SESSION: 'complete-virtual-session',
    ENTER_FULL_CAPACITY_ROOM: 'enter-full-capacity-room',
    CLICK_CLOSED_ROOM_BUTTON: 'click-closed-room-button',
    ALL_ANALYTIC_ACHIEVEMENTS: 'all-analytic-achievements',
    ALL_ENGAGE_ACHIEVEMENTS: 'all-engage-achievements',
    ALL_SOCIAL_ACHIEVEMENTS: 'all-social-achievements',
    ALL_EXPERT_ACHIEVEMENTS: 'all-expert-achievements',
    HALF_OF_ALL_ACHIEVEMENTS: 'half-of-all-achievements',
    ALL_ACHIEVEMENTS: 'all-achievements',
  },
} as const;

/** Least height of the bottom tab bar. */
export const TAB_BAR_HEIGHT = 56;

/** The navigation bar's height leaves out the status bar. */
export const DEVICE_CHARACTERISTICS = { NAVIGATION_BAR_HEIGHT: isIos ? 44 : 54 } as const;

export const CABIN_MEDIUM = { fontFamily: 'Cabin-Medium', fontSize: 16 } as const;

export const CAMERA = 'CAMERA';
export const PHOTO_LIBRARY = 'PHOTO_LIBRARY';

export const WEBVIEW = 'WEBVIEW';
export const YOUTUBE = 'YOUTUBE';

export const COUNTRY_LOCALES = { US: 'en-US', UK: 'en-UK', GB: 'en-GB', NL: 'nl' } as const;

/** NEVER: the event's time-zone prompt has not been dealt with yet. */
export const TIMEZONE_DIALOG_VISIBILITY = { NEVER: -1, HIDE: 0, SHOW: 1 } as const;

/** The app runs unattended to make the pictures for the app stores. */
export const GENERATING_SCREENSHOTS: boolean =
  buildConfig.screenshotting?.[isIos ? 'ios' : 'android'] ?? false;
