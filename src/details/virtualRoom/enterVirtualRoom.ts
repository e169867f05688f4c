/*
 * Decides whether a press may open a session's room, and navigates there. `enterVirtualRoom` first
 * gives up what earlier visits still hold, then fetches the session and judges by that fresh
 * answer. Round tables go on to `enterRoundTable`, which adds a seat limit and a permission
 * request; other rooms open as moderated sessions. Because these waits can outlast the screen,
 * `isStillWanted` is asked after the fetch and again after the permission request.
 */
import { ErrorService } from '../../app/ErrorService';
import { getIsOnline } from '../../app/requests/networkState';
import type { AppThunk } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { leaveRoom } from '../../app/typedForms';
import { getCurrentUser } from '../../auth/authState';
import { navigateIfLoggedIn } from '../../components/buttons/navigateIfLoggedIn';
import { GAMIFICATION } from '../../gamification/achievementTypes';
import { trackAchievementUser } from '../../gamification/gamificationActions';
import { requestAndroidCameraAndAudioPermission } from '../../live/requestAndroidCameraAndAudioPermission';
import { leaveSeatOfLastRun } from '../../live/roundTable/takeSeat';
import { giveAllBack } from '../../live/video/giveBack';
import { getVirtualEventSession } from '../../live/virtualActions';
import { getVirtualSessionById } from '../../live/virtualState';
import { VIRTUAL_ROOM_TYPE, type VirtualEventUser } from '../../live/virtualTypes';
import { showAlert } from '../../platform/dialogs/dialog';
import { getHostedAttendeesIds, isRoomClosed, type RoomParams } from './roomRules';

const SEATS = 15;

export type SessionItem = {
  id: string;
  name?: string | null;
  start?: string | null;
  end?: string | null;
};

type Room = {
  item: SessionItem;
  params: RoomParams;
  /** The user may have left the screen while the room's people were asked for. */
  isStillWanted: () => boolean;
};

/**
 * The reason is the stem of two text keys, so `virtualRoundMaximAttendees` needs both an
 * `AlertTitle` and an `AlertDescription` text.
 */
const refuse = (reason: string) =>
  showAlert(translate(`${reason}AlertTitle`), translate(`${reason}AlertDescription`));

const roomParamsOf = ({ id, name, start, end }: SessionItem) => ({
  itemId: id,
  itemTitle: name,
  itemStart: start,
  itemEnd: end,
});

const enterRoundTable =
  ({ item, isStillWanted }: Room, users: VirtualEventUser[]): AppThunk<Promise<void>> =>
  async (dispatch) => {
    // With 14 hosted attendees the user still gets in, with 15 no longer.
    if (getHostedAttendeesIds(users).length >= SEATS) {
      refuse('virtualRoundMaximAttendees');
      void dispatch(trackAchievementUser(GAMIFICATION.types.ENTER_FULL_CAPACITY_ROOM, item.id));
      return;
    }
    // It tells of a failure itself.
    const isSeenAndHeard = await requestAndroidCameraAndAudioPermission().catch(() => false);
    // A rejected permission request counts as a no. The second look is needed because the user may
    // leave while the system's question is open.
    if (!isSeenAndHeard || !isStillWanted()) return;
    const target = { screenName: 'RoundTable', params: roomParamsOf(item) } as const;
    // The navigation is handed over as a callback, so that `leaveRoom` can ask first when a camera
    // is on in another room.
    await leaveRoom(() => navigateIfLoggedIn(target));
  };

/** Opens a session's room after a look at who is in it now. */
export const enterVirtualRoom =
  (room: Room): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { item, params, isStillWanted } = room;
    // The own seat of an earlier visit would keep the door shut.
    await dispatch(leaveSeatOfLastRun());
    await giveAllBack();
    await dispatch(getVirtualEventSession(item.id));
    // Read through a new `getState()` after the awaited fetch; a state taken earlier would still
    // hold the old list of people.
    const session = getVirtualSessionById(getState(), item.id);
    if (!session || !isStillWanted()) return;
    if (session.error) {
      // Without a network the request has said so.
      if (getIsOnline(getState()))
        ErrorService.showErrorAlert({ error: session.error, crashReport: false });
      return;
    }
    // The room may have closed since the press. No alert is needed, as the button reads the same
    // status and changes its title.
    if (isRoomClosed(params, session.status)) return;
    const users = session.VirtualEventUsers ?? [];
    const isTable = params?.roomType === VIRTUAL_ROOM_TYPE.ROUNDED;
    // Checked before the seats, so someone already at a full table hears of the duplicate and not
    // of the missing seat.
    if (users.some(({ UserId }) => UserId === getCurrentUser(getState()).id)) {
      refuse(isTable ? 'virtualRoundDuplicatedAccount' : 'virtualModeratedDuplicatedAccount');
    } else if (isTable) await dispatch(enterRoundTable(room, users));
    else {
      const given = { ...roomParamsOf(item), sessionParams: params };
      const target = { screenName: 'ModeratedSession', params: given } as const;
      await leaveRoom(() => navigateIfLoggedIn(target));
    }
  };
