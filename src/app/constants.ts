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

/** What a selected place on a floor plan shows. */
export const FLOORPLAN_PLACE_TYPE = {
  LIST_OF_SESSIONS: 'list_of_sessions',
  DESCRIPTION: 'description',
  INSTITUTION_PROFILE: 'institution_profile',
} as const;

export const BANNER_TYPE = { VIDEO: 'video', IMAGE: 'image', HOSTED_VIDEO: 'hostedVideo' } as const;

export const LIST_LAYOUT = { GRID: 'grid', LIST: 'list' } as const;

export const REGISTER = 'register';
export const SIGNIN = 'signin';
export const ADD_PROFILE_IMAGE_AFTER_REGISTER = 'add-image-after-register';
export const EDIT_PROFILE = 'EDIT_PROFILE';

export const VIRTUAL_CONTEXT = { ROOM: 'virtualRoom' } as const;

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
