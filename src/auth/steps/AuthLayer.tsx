/*
 * Draws the card that a sign-in step is shown on: an optional picture, the heading, the inputs,
 * the caller's own children, an error, the main button, links and an agreement line, in that
 * order. It keeps no state of its own, so the step that renders it owns the values and the
 * handlers. One colour is settled at the top and handed on to the button, the links and the
 * agreement. The agreement line alone reads the store, for the addresses of the two pages it
 * names.
 */
import { Fragment, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { MAKER } from '../../app/build/properties';
import { translate } from '../../app/texts/TranslationService';
import { ButtonWithLeftIcon } from '../../components/buttons/ButtonWithLeftIcon';
import { Touchable } from '../../components/buttons/Touchable';
import { FloatTextInput } from '../../components/inputs/FloatTextInput';
import { FieldMessage } from '../../components/inputs/fieldParts';
import { TextLink } from '../../components/links/TextLink';
import { LargeText, MediumText, XLargeText } from '../../components/text/texts';
import { getBlackOrWhiteCalculated, getReadableColor } from '../../components/theme/colors';
import { spacing, TOUCH_TARGET } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { useTheme } from '../../components/theme/ThemeProvider';
import { navigateToUrl } from '../../links/navigateToUrl';
import { getAuthSettings, type WithAuth } from '../authState';
import type { AuthInput } from './authFields';

/**
 * The label also serves as the React key in the list of links, so two links of one step need
 * different labels.
 */
type TextLink = { label: string; onPress: () => void };

export type AuthLayerProps = {
  /** A round picture over the card's upper edge. */
  above?: ReactNode;
  title: string;
  subtitle?: string;
  subtitle2?: string;
  inputs?: AuthInput[];
  /** What came of the last try, where no field is to blame. */
  error?: string;
  /**
   * While isLoading is set, the links below the button are disabled too, so nobody leaves the step
   * in the middle of a request.
   */
  submit?: TextLink & { isLoading?: boolean; disabled?: boolean };
  links?: TextLink[];
  /** Names what the user agrees to by going on. */
  agreement?: 'signIn' | 'signUp';
  children?: ReactNode;
  /** An outside organisation's, in place of the app's own. */
  color?: string;
};

/** One step of signing in, as a form. */
export function AuthLayer(props: AuthLayerProps) {
  const { title, subtitle, subtitle2, inputs = [], submit, links = [], agreement } = props;
  const { primary = '' } = useTheme().colors;
  // An empty string counts as no colour here, which ?? would let through.
  const color = props.color || primary;
  return (
    <View style={styles.card}>
      {!!props.above && <View style={styles.above}>{props.above}</View>}
      <View style={styles.heading}>
        {!!title && (
          <XLargeText role="heading" aria-level={2} text={title} style={styles.centred} />
        )}
        {!!subtitle && <LargeText text={subtitle} style={styles.centred} />}
        {!!subtitle2 && <LargeText text={subtitle2} style={styles.centred} />}
      </View>
      {inputs.map((input) => (
        <FloatTextInput key={input.label} {...input} />
      ))}
      {props.children}
      <FieldMessage error={props.error} />
      {submit && (
        <ButtonWithLeftIcon
          title={submit.label}
          bgColor={color}
          fontStyle={{ color: getBlackOrWhiteCalculated(color) }}
          loading={submit.isLoading}
          disabled={submit.disabled}
          onPress={submit.onPress}
        />
      )}
      {links.map(({ label, onPress }) => (
        <Touchable key={label} disabled={submit?.isLoading} onPress={onPress} style={styles.link}>
          <MediumText text={label} style={[styles.centred, { color: getReadableColor(color) }]} />
        </Touchable>
      ))}
      {agreement && <Agreement kind={agreement} color={getReadableColor(color)} />}
    </View>
  );
}

/**
 * The policy's address is kept with the terms state and not with the settings, hence a selector of
 * its own beside getAuthSettings.
 */
const getPolicyUrl = ({ auth }: WithAuth) => auth.terms.url;

const MESSAGES = {
  signIn: 'agreeToPrivacyPolicyMessageSignIn',
  signUp: 'agreeToPrivacyPolicyMessageSignUp',
};

function Agreement({ kind, color }: { kind: 'signIn' | 'signUp'; color: string }) {
  const { termsUrl } = useSelector(getAuthSettings);
  const policyUrl = useSelector(getPolicyUrl);
  // The keys are the very markers that the messages carry, so a piece of split text can be looked
  // up as it is. An address that is empty gives way to the maker's page.
  const pages: Record<string, { title: string; url: string }> = {
    __terms__: { title: 'termsAndConditionsLabelButton', url: termsUrl || MAKER.termsPage },
    __policy__: { title: 'privacyLabelButton', url: policyUrl || MAKER.policyPage },
  };
  // The capturing group makes split keep the markers: "See __terms__ and __policy__" becomes "See
  // ", "__terms__", " and ", "__policy__" and "". An empty last piece thus means that the text
  // ended on a marker, and only then is the full stop added.
  const pieces = translate(MESSAGES[kind]).split(/(__terms__|__policy__)/);
  // The texts leave out the end of the sentence.
  if (!pieces.at(-1)) pieces.push('.');
  return (
    <MediumText style={styles.centred}>
      {pieces.map((piece, index) => {
        const page = pages[piece];
        // Position is the key, because two pieces may hold the same text.
        if (!page) return <Fragment key={index}>{piece}</Fragment>;
        const title = translate(page.title);
        const open = () => void navigateToUrl(page.url, title);
        return (
          <TextLink key={index} href={page.url} style={{ color }} onPress={open}>
            {title}
          </TextLink>
        );
      })}
    </MediumText>
  );
}

/**
 * The frame around the picture must stay round: an avatar 94 wide with a border of 5 on both sides
 * makes 104, and the radius of 60 is more than half of that.
 */
const styles = StyleSheet.create({
  card: { gap: spacing.l, padding: spacing.xl },
  above: {
    alignSelf: 'center',
    marginTop: -72,
    borderWidth: 5,
    borderRadius: 60,
    borderColor: Palette.WHITE,
  },
  heading: { gap: spacing.s },
  centred: { textAlign: 'center' },
  link: { alignSelf: 'center', justifyContent: 'center', minHeight: TOUCH_TARGET },
});
