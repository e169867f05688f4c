/*
 * Gives the level card and the reward card the same grey button with an icon, and leaves to the
 * caller what a press opens.
 */
import { translate } from '../../app/texts/TranslationService';
import { ButtonWithLeftIcon } from '../../components/buttons/ButtonWithLeftIcon';
import { Palette } from '../../components/theme/palette';

export const OpenRewardButton = ({ onPress }: { onPress: () => void }) => (
  <ButtonWithLeftIcon
    title={translate('gamificationOpenReward')}
    bgColor={Palette.LIGHTGRAY4}
    iconContainerSameBackgroundColor
    iconName="open-in-new"
    iconColor={Palette.BLACK_87}
    onPress={onPress}
  />
);
