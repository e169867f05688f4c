/*
 * Turns a press on a virtual room's button into one action, chosen from the room's parameters, the
 * sign-in state and the two flags the caller passes in. An outside address goes to the native
 * browser, a recording to the ViewRecording screen, and a room with people in it goes through
 * useEntry, which dispatches enterVirtualRoom. The busy state of that last path comes back as
 * isEntering, so the button can show it.
 */
import { useNavigation } from '@react-navigation/native';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { useBusy } from '../../app/hooks/useBusy';
import { translate } from '../../app/texts/TranslationService';
import { openSignIn } from '../../app/openSignIn';
import { leaveRoom } from '../../app/typedForms';
import { getCurrentUser, getIsAuthenticated } from '../../auth/authState';
import { navigateIfLoggedIn } from '../../components/buttons/navigateIfLoggedIn';
import { GAMIFICATION } from '../../gamification/achievementTypes';
import { trackAchievementUser } from '../../gamification/gamificationActions';
import { openLinkInNativeBrowser } from '../../links/openLinkInNativeBrowser';
import { VIRTUAL_ROOM_TYPE } from '../../live/virtualTypes';
import { showAlert } from '../../platform/dialogs/dialog';
import { enterVirtualRoom, type SessionItem } from './enterVirtualRoom';
import { externalUrlOf, fillPlaceholders, isOnDemand, type RoomParams } from './roomRules';
import type { VirtualButtonProps } from './VirtualButton';

/**
 * The dismiss label falls back to the general "ok" text when its own translation is empty, so the
 * alert's one button is not left without words.
 */
const showNoAccess = (params: RoomParams) =>
  showAlert(
    translate('virtualRoomNoAccessAlertTitle'),
    translate(
      isOnDemand(params)
        ? 'recordingNoAccessAlertDescription'
        : 'virtualRoomNoAccessAlertDescription',
    ),
    [{ text: translate('virtualRoomNoAccessAlertDismiss') || translate('ok') }],
    { cancelable: false },
  );

const openRecording = (item: SessionItem, params: RoomParams) =>
  navigateIfLoggedIn({
    screenName: 'ViewRecording',
    params: {
      itemId: item.id,
      itemTitle: item.name,
      onDemandLink: params?.onDemandLink,
      onDemandLinkScreen: params?.onDemandLinkScreen,
      item,
      sessionParams: params,
    },
  });

/**
 * Typed as unknown so that includes accepts whatever roomType holds, undefined too, without a
 * cast.
 */
const WITH_PEOPLE: unknown[] = [VIRTUAL_ROOM_TYPE.MODERATED, VIRTUAL_ROOM_TYPE.ROUNDED];

/** Enters once, however often the button is pressed while the room's people are asked for. */
function useEntry({ item, params }: VirtualButtonProps) {
  const dispatch = useAppDispatch();
  const navigation = useNavigation();
  const { isBusy, whileBusy } = useBusy();
  // Handed over as a function, so focus is read when it is called and not at the time of the
  // press.
  const isStillWanted = () => navigation.isFocused();
  const enter = () => whileBusy(() => dispatch(enterVirtualRoom({ item, params, isStillWanted })));
  return { enter, isEntering: isBusy };
}

/** What a press on the room's button does: the first that holds. */
export function useRoomPress(
  props: VirtualButtonProps,
  { isClosed, mayEnter }: { isClosed: boolean; mayEnter: boolean },
) {
  const { item, params, onEnterVirtualRoomPress, externalLinkRequiresLogin } = props;
  const dispatch = useAppDispatch();
  const user = useSelector(getCurrentUser);
  const isSignedIn = useSelector(getIsAuthenticated);
  const { enter, isEntering } = useEntry(props);
  const externalUrl = externalUrlOf(params);

  const press = () => {
    const { CLICK_CLOSED_ROOM_BUTTON } = GAMIFICATION.types;
    // Comes before the caller's own handler, so a closed room never reaches
    // onEnterVirtualRoomPress.
    if (isClosed) return void dispatch(trackAchievementUser(CLICK_CLOSED_ROOM_BUTTON, item.id));
    if (onEnterVirtualRoomPress) return onEnterVirtualRoomPress();
    const isOpenToAll = externalUrl && mayEnter && !externalLinkRequiresLogin;
    // Signing in is asked for before access is judged: a signed-out user with mayEnter false gets
    // the sign-in, not the no-access alert. Only an outside room that needs no login lets such a
    // user past.
    if (!isSignedIn && !isOpenToAll) return openSignIn();
    if (!mayEnter) return showNoAccess(params);
    if (externalUrl) {
      return void openLinkInNativeBrowser({ url: fillPlaceholders(externalUrl, user) });
    }
    if (isOnDemand(params)) return void leaveRoom(() => openRecording(item, params));
    // A room type outside WITH_PEOPLE falls through here, and the press does nothing.
    if (WITH_PEOPLE.includes(params?.roomType)) void enter();
  };
  return { press, isEntering };
}
