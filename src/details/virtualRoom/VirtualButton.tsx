import { useEffect } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import { useSelector } from 'react-redux';

import type { AppState } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { DefaultButton } from '../../components/buttons/DefaultButton';
import { getBlackOrWhiteCalculated } from '../../components/theme/colors';
import { Palette } from '../../components/theme/palette';
import { useTheme } from '../../components/theme/ThemeProvider';
import { useHasAccess } from '../../components/useHasAccess';
import type { Lock } from '../../content/mayOpen';
import { getVirtualSessionById } from '../../live/virtualState';
import type { SessionItem } from './enterVirtualRoom';
import { isOnDemand, isRoomClosed, type RoomParams } from './roomRules';
import { useRoomPress } from './useRoomPress';

export type VirtualButtonProps = {
  item: SessionItem;
  /** Of a meeting only `{ roomType: 'oneOnOne' }`. */
  params: RoomParams;
  /** Of a room outside the app. */
  externalLinkRequiresLogin?: boolean;
  restrictedGroup?: Lock;
  /** Opens a meeting's room. */
  onEnterVirtualRoomPress?: () => void;
  buttonStyle?: StyleProp<ViewStyle>;
  setSessionIsClosed?: (isClosed: boolean) => void;
};

function titleOf(params: RoomParams, isClosed: boolean): string {
  if (isOnDemand(params)) return translate('virtualRoomViewRecording');
  return translate(isClosed ? 'virtualRoomIsClosed' : 'virtualEnterVirtualRoom');
}

/**
 * The way into a session's room, wherever that is, or to its recording. The screen around it keeps
 * the session up to date with `useLiveSession`.
 */
export function VirtualButton(props: VirtualButtonProps) {
  const { item, params, buttonStyle, setSessionIsClosed } = props;
  const { primary } = useTheme().colors;
  const status = useSelector((state: AppState) => getVirtualSessionById(state, item.id)?.status);
  const mayEnter = useHasAccess().hasAccessToGroup(props.restrictedGroup);
  const isClosed = isRoomClosed(params, status);
  const { press, isEntering } = useRoomPress(props, { isClosed, mayEnter });

  useEffect(() => setSessionIsClosed?.(isClosed), [isClosed, setSessionIsClosed]);

  // A grey button answers, too: it says why it leads nowhere.
  const color = mayEnter && !isClosed ? primary : Palette.BLACK_38;
  const contentColor = getBlackOrWhiteCalculated(primary);
  return (
    <DefaultButton
      filled
      noBorder
      title={titleOf(params, isClosed)}
      tintColor={color}
      icon={mayEnter ? 'video' : 'lock'}
      iconType={mayEnter ? 'feather' : 'material'}
      iconProps={{ color: contentColor }}
      titleStyle={{ color: contentColor, fontWeight: '500' }}
      disableContainerDefaultStyle
      // It answers a press at once, and lets nobody press again while the room opens.
      buttonStyle={[buttonStyle, isEntering && styles.entering]}
      disabledBgColor={color}
      disabled={isEntering}
      onPress={press}
    />
  );
}

const styles = StyleSheet.create({ entering: { opacity: 0.6 } });
