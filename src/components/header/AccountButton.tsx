import { PERSONAL_PROGRAMME_TOOLTIP } from '../../app/tooltipsState';
import { translate } from '../../app/texts/TranslationService';
import TooltipButton from '../buttons/TooltipButton';
import { AvatarPersonal } from '../people/AvatarPersonal';
import { getColors } from '../theme/colors';
import { withNotification } from '../screen/withNotification';

type AccountButtonProps = { tint: string; hasNeighbour: boolean; withTooltip: boolean };

/** The way to the personal area, at the right end of a header. */
export const AccountButton = withNotification(Account, { marginLeft: 4 });

function Account(props: AccountButtonProps) {
  const avatar = (
    <AvatarPersonal
      tintColor={props.tint}
      initialsFontSize={11}
      hitSlopRight={props.hasNeighbour}
      hitSlopDefault={!props.hasNeighbour}
    />
  );
  if (!props.withTooltip) return avatar;
  return (
    <TooltipButton
      tooltip={PERSONAL_PROGRAMME_TOOLTIP}
      tooltipText={translate('tooltipMyProgramme')}
      placement="left"
      highlightBackgroundColor={getColors.getColors().primary}
    >
      {avatar}
    </TooltipButton>
  );
}
