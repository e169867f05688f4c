import { useIsFocused } from '@react-navigation/native';
import type { ReactNode } from 'react';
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
  return props.withTooltip ? <WithHint>{avatar}</WithHint> : avatar;
}

function WithHint({ children }: { children: ReactNode }) {
  // A session saved on its own screen is no reason to point at a button below that.
  const isFocused = useIsFocused();
  return (
    <TooltipButton
      tooltip={PERSONAL_PROGRAMME_TOOLTIP}
      tooltipText={translate('tooltipMyProgramme')}
      shouldShowHighlight={isFocused}
      placement="left"
      highlightBackgroundColor={getColors.getColors().primary}
    >
      {children}
    </TooltipButton>
  );
}
