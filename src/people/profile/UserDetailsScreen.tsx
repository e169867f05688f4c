/*
 * Sets up the header around `UserDetails`. A member who came from editing their own profile gets a
 * closing icon and the custom right side; for others both options stay undefined.
 */
import { EDIT_PROFILE } from '../../app/constants';
import { useRouteParams } from '../../app/hooks/useRouteParams';
import { translate } from '../../app/texts/TranslationService';
import { useNavigationScreenOptions } from '../../components/header/useNavigationScreenOptions';
import { UserDetails } from './UserDetails';

export function UserDetailsScreen() {
  const isOwn = useRouteParams<'UserDetails'>().context === EDIT_PROFILE;
  useNavigationScreenOptions({
    title: translate('profileTitle'),
    useDefaultHeaderLeft: true,
    defaultHeaderLeftIcon: isOwn ? 'close' : undefined,
    headerRightCustom: isOwn || undefined,
  });
  return <UserDetails />;
}
