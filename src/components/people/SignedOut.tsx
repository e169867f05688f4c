import { openSignIn } from '../../app/openSignIn';
import { translate } from '../../app/texts/TranslationService';
import { EmptyView } from '../screen/EmptyView';

/** In place of what only members see. */
export const SignedOut = () => (
  <EmptyView
    iconName="account-group-outline"
    title={translate('sideMenuMessage')}
    tapToRefreshTitle={translate('sideMenuSignIn')}
    onRefresh={openSignIn}
  />
);
