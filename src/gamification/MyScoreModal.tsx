/*
 * Shows the member's score in a modal panel, with the number of completed achievements and of
 * claimed rewards below it. All figures and the visibility come in as props; the modal counts
 * nothing and keeps no state. The close icon and the panel's own close request both end in
 * onModalHide, and the modal stays up until the caller sets visible to false.
 */
import { StyleSheet, View } from 'react-native';

import { translate } from '../app/texts/TranslationService';
import { TagRounded } from '../components/cards/tags';
import { Icon } from '../components/icons/Icon';
import { AvatarPersonal } from '../components/people/AvatarPersonal';
import { ModalPanel } from '../components/prompts/ModalPanel';
import { LargeText, MediumText } from '../components/text/texts';
import { spacing } from '../components/theme/layout';
import { Palette } from '../components/theme/palette';
import { useTheme } from '../components/theme/ThemeProvider';

type MyScoreModalProps = {
  achievementsCompleted: number;
  rewardsClaimed: number;
  visible: boolean;
  /**
   * Both undefined and null are accepted, and the tag then reads 0.
   */
  score?: number | null;
  onModalHide: () => void;
};

export function MyScoreModal(props: MyScoreModalProps) {
  const { achievementsCompleted, rewardsClaimed, visible, score = null, onModalHide } = props;
  const { contrast } = useTheme().colors;
  // Used twice, as the label of the panel and as its visible heading, so that what is read out
  // matches what is seen.
  const title = translate('gamificationMyScore');
  return (
    <ModalPanel isVisible={visible} closesOutside label={title} onRequestClose={onModalHide}>
      <View style={styles.top}>
        <Icon name="close" hitSlopDefault color={Palette.BLACK_87} onPress={onModalHide} />
      </View>
      <LargeText role="heading" aria-level={2} text={title} style={styles.title} />
      <View style={styles.member}>
        <AvatarPersonal size={56} initialsFontSize={20} disabled />
        <TagRounded
          text={score ?? 0}
          customBackgroundColor={contrast}
          containerStyle={styles.score}
        />
      </View>
      <Count
        icon="trophy-outline"
        label="gamificationAchievementsCompleted"
        value={achievementsCompleted}
      />
      <Count icon="flag-outline" label="gamificationRewardsClaimed" value={rewardsClaimed} />
    </ModalPanel>
  );
}

/**
 * One line of icon, text and number. The label is a translation key, not finished text, and the
 * icon name has to exist in the material-community set.
 */
const Count = ({ icon, label, value }: { icon: string; label: string; value: number }) => (
  <View style={styles.row}>
    <Icon name={icon} type="material-community" size={18} color={Palette.BLACK_54} />
    <MediumText text={translate(label)} style={styles.label} />
    <TagRounded text={value} />
  </View>
);

/**
 * The negative left margin of the score pulls the tag over the edge of the avatar, and its white
 * border sets the two apart.
 */
const styles = StyleSheet.create({
  top: { alignItems: 'flex-end' },
  title: { textAlign: 'center', fontWeight: '500' },
  member: {
    flexDirection: 'row',
    justifyContent: 'center',
    alignItems: 'center',
    margin: spacing.l,
  },
  score: { marginLeft: -spacing.m, borderWidth: 2, borderColor: Palette.WHITE },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.s, minHeight: 40 },
  label: { flex: 1, minWidth: 0 },
});
