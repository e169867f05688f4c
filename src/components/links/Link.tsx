/*
 * Renders a pressable link and decides at each press whether its target may open. `press` checks
 * access, then `mayOpen`, then the password; without a password, or with one already saved, it
 * opens the target at once. Otherwise the modal asks, `check` judges the entry and only notes that
 * the link shall open, and `afterHiding` opens it when the modal has gone.
 */
import { NavigationRouteContext } from '@react-navigation/native';
import { useContext, useState, type ReactNode } from 'react';
import { useSelector } from 'react-redux';
import { SCREEN_TYPE } from '../../app/screenTypes';
import { getCurrentEvent } from '../../app/selectors';
import { getLinkPassword, storeLinkPassword } from '../../app/storage/storage';
import { translate } from '../../app/texts/TranslationService';
import { isSecret } from '../../app/texts/validation';
import { ANY_MEMBER } from '../../content/mayOpen';
import { userHasAccessToPage } from '../../content/pages/pageAccess';
import { Touchable, type TouchableProps } from '../buttons/Touchable';
import { PasswordModal } from '../prompts/PasswordModal';
import { openLinkTarget, type LinkTarget } from './openLinkTarget';

export type LinkProps = Omit<TouchableProps, 'onPress'> &
  LinkTarget & {
    children: ReactNode;
    hasPassword?: boolean;
    password?: string | false | null;
    /** Any text: only signed-in users may open the link. */
    accessRestrictions?: string;
    /** Asked before it opens; whoever says no tells the user why. */
    mayOpen?: () => Promise<boolean>;
  };

type RouteParams = { screenName?: string } | undefined;

/** The page on which the link stands: configured pages share one route. */
function useRoutePart() {
  // Read from the context because `useRoute` throws outside a screen; here such a link simply
  // counts as on "none".
  const route = useContext(NavigationRouteContext);
  const name = route?.name ?? 'none';
  return name === 'distributor' ? ((route?.params as RouteParams)?.screenName ?? name) : name;
}

/** Each page and event asks for a link's password once; the key stays as it was when shown. */
function useRememberedPassword({ url, screen }: LinkTarget) {
  const eventId = useSelector(getCurrentEvent).id || 'none';
  const routePart = useRoutePart();
  // The state has no setter, so the first render fixes the key. On route `tab1` its `link` is
  // `tab1_` followed by the address, or by the screen if there is no address.
  const [key] = useState({ eventId, link: `${routePart}_${url || screen || ''}` });
  return {
    // Compares with the password configured now, so the user is asked again after it changes.
    isRemembered: async (password: string) => (await getLinkPassword(key)) === password,
    remember: (password: string) => storeLinkPassword(key, password),
  };
}

/**
 * The text of a restriction is not looked at: any that is not empty means `ANY_MEMBER`, and the
 * attendees screen is restricted even without one.
 */
function hasAccess(accessRestrictions?: string, screen?: string) {
  const restricted = !!accessRestrictions || screen === SCREEN_TYPE.ATTENDEES;
  return userHasAccessToPage(restricted ? { accessRestrictions: ANY_MEMBER } : {});
}

/** The way every configured link opens: sign-in first, then its password, then its target. */
export function Link(props: LinkProps) {
  const { children, hasPassword, password, accessRestrictions, mayOpen, ...rest } = props;
  // What stays in `view` goes to `Touchable`. A new field of `LinkTarget` has to be named here and
  // in `target`, else it never reaches `openLinkTarget`.
  const { url, screen, webpageId, title, isExternal, forcePdf, linkType, extraParams, ...view } =
    rest;
  const target = { url, screen, webpageId, title, isExternal, forcePdf, linkType, extraParams };
  const remembered = useRememberedPassword(target);
  const [asking, setAsking] = useState(false);
  const [opensOnceHidden, setOpensOnceHidden] = useState(false);
  const secret = hasPassword && password ? String(password) : '';

  const press = async () => {
    // Without access `mayOpen` is not even asked. Only `false` stops the link; a missing `mayOpen`
    // gives undefined and lets it go on.
    if (!hasAccess(accessRestrictions, screen) || (await mayOpen?.()) === false) return;
    if (secret && !(await remembered.isRemembered(secret))) setAsking(true);
    else await openLinkTarget(target);
  };
  // A returned text rejects the entry and the modal stays. On success `secret` is saved and not
  // the entry, since `isRemembered` compares with exactly that.
  const check = (entry: string) => {
    if (!isSecret(entry, secret)) return translate('linkIncorrectPasswordTitle');
    setAsking(false);
    setOpensOnceHidden(true);
    void remembered.remember(secret);
  };
  // Also runs after a cancel, when the flag is false and nothing opens. Resetting it keeps a later
  // cancel from opening the link.
  const afterHiding = () => {
    if (opensOnceHidden) void openLinkTarget(target);
    setOpensOnceHidden(false);
  };

  return (
    <>
      <Touchable role="link" {...view} onPress={() => void press()}>
        {children}
      </Touchable>
      {!!secret && (
        <PasswordModal
          isVisible={asking}
          title={translate('linkPasswordRequiredTitle')}
          inputPlaceholder={translate('linkPasswordInputHint')}
          confirmButtonLabel={translate('linkPasswordConfirmButton')}
          cancelButtonLabel={translate('linkPasswordCancelButton')}
          onSubmitPress={check}
          onCancelPress={() => setAsking(false)}
          onModalHide={afterHiding}
        />
      )}
    </>
  );
}
