/*
 * Holds the buttons of a session: the way into its room or to its poster, checking in, and saving
 * or registering. The main button weighs the state of the room against the poster and draws just
 * one of them. Check-in and saving report back through the handlers in the props, whereas
 * registering goes through its own hook and bypasses onSave.
 */
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import type { AppState } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { ActionButton } from '../../components/buttons/ActionButton';
import { DefaultButton } from '../../components/buttons/DefaultButton';
import { SaveAction } from '../../components/buttons/SaveAction';
import { ActivityIndicator } from '../../components/icons/ActivityIndicator';
import { useIsCheckedIn } from '../../components/rows/useIsSaved';
import { useSessionRegistration } from '../../components/sessions/useSessionRegistration';
import { hexToRgbAWithOpacity } from '../../components/theme/colors';
import { Palette } from '../../components/theme/palette';
import { useTheme } from '../../components/theme/ThemeProvider';
import { getVirtualSessionById } from '../../live/virtualState';
import { getSync } from '../../personal/personalState';
import { openPoster, type ItemPoster } from '../item/useItemPoster';
import { isRoomClosed } from '../virtualRoom/roomRules';
import { VirtualButton } from '../virtualRoom/VirtualButton';
import type { SessionHeaderItem, VirtualHeaderProps } from './VirtualHeader';

/**
 * Either mark is enough: isVirtual on the item itself, or a virtualSession in its params. This
 * says only that a room exists, not that it is open.
 */
export const hasRoom = ({ isVirtual, params }: SessionHeaderItem): boolean =>
  !!isVirtual || !!params?.virtualSession;

/** A room for signed-in users, or for a group of them. */
function accessOf({ objectType }: SessionHeaderItem) {
  // The restriction comes from the object's type, so sessions of one type share it. One value,
  // 'pravikOnly', becomes a demand for login with no group; any other value, a missing one
  // included, is passed on as the group without that demand.
  const group = objectType?.params?.virtualRoomRestrictedGroup;
  return group === 'pravikOnly'
    ? { externalLinkRequiresLogin: true }
    : { externalLinkRequiresLogin: false, restrictedGroup: group };
}

/** The way into the room. Where that is closed, or there is none, the poster. */
export function MainButton(props: VirtualHeaderProps) {
  const { item, posterPdf, onEnterVirtualRoomPress } = props;
  // The live state may hold no session for this id, and then status is undefined.
  const status = useSelector((state: AppState) => getVirtualSessionById(state, item.id)?.status);
  // An item marked isVirtual gets these fixed params in place of its own. Both the check for a
  // closed room and the button use the result, so they judge by the same values.
  const params = item.isVirtual ? { roomType: 'oneOnOne' } : item.params;
  // An open room wins over a poster. With a poster and no room, or a closed one, the poster is
  // shown; without a poster the room button is drawn even when the room is closed.
  const isOpen = hasRoom(item) && !isRoomClosed(params, status);
  if (posterPdf?.url && !isOpen) return <PosterButton item={item} posterPdf={posterPdf} />;
  return (
    <View style={styles.fill}>
      <VirtualButton
        {...accessOf(item)}
        item={item}
        params={params}
        onEnterVirtualRoomPress={onEnterVirtualRoomPress}
      />
    </View>
  );
}

type PosterButtonProps = { item: SessionHeaderItem; posterPdf: ItemPoster };

function PosterButton({ item, posterPdf }: PosterButtonProps) {
  const { primary } = useTheme().colors;
  // An unknown count is treated as 1, giving the poster title and an enabled button. With 3 pages
  // the title speaks of slides, and with 0 the button is disabled.
  const { pageCount = 1 } = posterPdf;
  return (
    <DefaultButton
      filled
      noBorder
      tintColor={primary}
      title={translate(pageCount > 1 ? 'viewPdfSlides' : 'viewPdfPoster')}
      disabled={pageCount === 0}
      disableContainerDefaultStyle
      containerStyle={styles.fill}
      onPress={() => openPoster(posterPdf, item.id)}
    />
  );
}

/**
 * Sends the state wanted after the press, so the handler must use the value as it is and not
 * invert it again.
 */
export function CheckInButton({ item, onCheckIn }: VirtualHeaderProps) {
  const { primary } = useTheme().colors;
  // Read here by the item, unlike isSaved, which comes in through the props.
  const isCheckedIn = useIsCheckedIn(item);
  return (
    <ActionButton
      title={translate(isCheckedIn ? 'checkOut' : 'checkIn')}
      icon={isCheckedIn ? 'check-circle' : 'checkbox-blank-circle-outline'}
      isOn={isCheckedIn}
      backgroundColor={
        isCheckedIn ? hexToRgbAWithOpacity(primary ?? Palette.GRAY0, 0.1) : undefined
      }
      onPress={() => onCheckIn?.(!isCheckedIn)}
    />
  );
}

/** Some sessions are saved by registering for them on a website. */
export function SaveOrRegister({ item, isSaved = false, onSave }: VirtualHeaderProps) {
  // Both hooks stand above the early returns below, since their order must be the same on each
  // render.
  const { handleSessionRegistration } = useSessionRegistration();
  const isSyncing = useSelector(getSync).loading;
  const { registrationRequired, registrationUrl } = item.params ?? {};
  // Registering needs the flag and the address together. If either is missing, the session gets
  // the ordinary save button.
  if (!registrationRequired || !registrationUrl)
    return <SaveAction isSaved={isSaved} onSave={() => onSave?.()} />;
  // While a sync is loading the register button gives way to a spinner, so it cannot be pressed in
  // the meantime. The plain save button has already been returned and is not affected.
  if (isSyncing) return <ActivityIndicator />;
  const { id, start } = item;
  // Passes the wanted state: an item not yet registered sends shouldRegister true, a registered
  // one sends false.
  const press = () =>
    void handleSessionRegistration({ shouldRegister: !isSaved, registrationUrl, start, id });
  return (
    <ActionButton
      title={translate(isSaved ? 'registeredButton' : 'registerButton')}
      icon={isSaved ? 'account' : 'account-plus-outline'}
      isOn={isSaved}
      onPress={press}
    />
  );
}

/**
 * Lets the room and poster buttons take up the free width of their row.
 */
const styles = StyleSheet.create({ fill: { flex: 1 } });
