export const CURRENT_EVENT_KEY = 'currentEvent';
/** By its id, also after it has been left: the home reads it ahead. */
export const LAST_EVENT_KEY = 'lastEvent';
/** The event's id follows, as in the next one. */
export const CURRENT_RELEASE_KEY = 'currentRelease_';
export const STUDIO_CURRENT_RELEASE_KEY = 'studioCurrentRelease_';
/** Starts the key of a link's password in the credential store. */
export const SAVED_PASSWORD = 'SAVED_PASSWORD';
export const USER_TOKEN_KEY = 'TALVORIN_USER_TOKEN_KEY';
export const DEVICE_INFO_KEY = 'DEVICE_INFO_KEY';
/** There while the device forgets a member. */
export const CLEARING = 'isClearing';
export const SINGLE_EVENT_LOCAL_DATA_INSTALLED = 'SINGLE_EVENT_LOCAL_DATA_INSTALLED';
export const DAILY_PROGRAM_TIMEZONE_ALERT_VIEWED = 'DAILY_PROGRAM_TIMEZONE_ALERT_VIEWED';
export const BUNDLED_SINGLE_EVENT_DATA = 'BUNDLED_SINGLE_EVENT_DATA';
/** The screen that a signed-out user wanted to open. */
export const GO_TO_AFTER_LOGIN = 'goToAfterLogin';
/** What a link named in an event that is not open yet; the event's id follows. */
export const LINKED_TARGET_KEY = 'openDeepLinkAfterEvent_';
export const COUNTRIES_KEY = 'countries.json';
export const ROUND_TABLE_SEAT = 'roundTableSeat';
/** There while a note is being written. */
export const TYPED_NOTE = 'typedNote';
