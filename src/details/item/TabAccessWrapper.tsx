/*
 * Stands between a tab and its content: with access the children pass through, without it a lock
 * and an explanation take their place. Whether someone is signed in comes from the store and
 * decides just about the button, while access itself is decided by the caller.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { translate } from '../../app/texts/TranslationService';
import { openSignIn } from '../../app/openSignIn';
import { getIsAuthenticated } from '../../auth/authState';
import { DefaultButton } from '../../components/buttons/DefaultButton';
import { Icon } from '../../components/icons/Icon';
import { MediumText } from '../../components/text/texts';
import { spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';

type TabAccessWrapperProps = { hasAccess: boolean; children?: ReactNode };

/** A tab's content, or a lock for those who may not see it. */
export function TabAccessWrapper({ hasAccess, children }: TabAccessWrapperProps) {
  const isAuthenticated = useSelector(getIsAuthenticated);
  // The children are returned without a view around them, so the wrapper adds nothing to the
  // layout. In the locked case they aren't mounted, and their hooks and requests don't run.
  if (hasAccess) return children;
  return (
    <View style={styles.place}>
      <View style={styles.badge}>
        <Icon name="lock" size={32} color={Palette.BLACK_54} />
      </View>
      <MediumText text={translate('noPermissionTabContent')} style={styles.text} />
      {!isAuthenticated && (
        <DefaultButton
          rounded
          filled
          title={translate('signInButton')}
          onPress={openSignIn}
          containerStyle={styles.button}
        />
      )}
    </View>
  );
}

/**
 * The radius is half of the 72 by 72 badge, which makes it a circle.
 */
const styles = StyleSheet.create({
  place: { alignItems: 'center', gap: spacing.l, padding: spacing.xxl },
  badge: {
    width: 72,
    height: 72,
    borderRadius: 36,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Palette.GRAY0,
  },
  text: { width: 248, textAlign: 'center' },
  button: { alignSelf: 'center' },
});
