/*
 * Shows a bell that leads to the notification centre and marks unread news with a red dot. Both
 * facts come from the Redux store, so the bell appears, vanishes or changes its dot as the state
 * does. Screen readers can't see the dot and hear ", unread" after the title instead.
 */
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { translate } from '../../app/texts/TranslationService';
import { getIsAuthenticated } from '../../auth/authState';
import { getHasUnreadNotifications } from '../../news/centre/notificationState';
import { Icon } from '../icons/Icon';
import { HIT_SLOP } from '../theme/layout';
import { getHeaderTintColor } from '../theme/colors';
import { Palette } from '../theme/palette';
import { Badge } from './Badge';
import { navigateIfLoggedIn } from './navigateIfLoggedIn';
import { Touchable } from './Touchable';

/** The bell of the home headers, with a dot while something is unread. */
export function NotificationIcon({ tintColor = getHeaderTintColor() }: { tintColor?: string }) {
  const isAuthenticated = useSelector(getIsAuthenticated);
  // Read before the early return below, although signed-out users don't need it: React wants the
  // same hooks in the same order on each render.
  const hasUnread = useSelector(getHasUnreadNotifications);
  if (!isAuthenticated) return null;
  return (
    <Touchable
      onPress={() => void navigateIfLoggedIn({ stackName: 'NotificationCenter' })}
      hitSlop={HIT_SLOP}
      aria-label={`${translate('notificationsTitle')}${hasUnread ? ', unread' : ''}`}
    >
      <Icon name="notifications-none" size={24} color={tintColor} />
      {hasUnread && <Badge size={8} style={styles.dot} />}
    </Touchable>
  );
}

/**
 * Taken out of the layout, so the bell doesn't shift when the dot comes or goes.
 */
const styles = StyleSheet.create({
  dot: { position: 'absolute', top: 1, right: 2, backgroundColor: Palette.RED },
});
