/*
 * Wraps its children in a tooltip button and holds the highlight back in two steps: first the
 * running interactions must end, then half a second must pass.
 */
import { useState, type ReactNode } from 'react';

import { useRunAfterInteractions } from '../../app/hooks/useRunAfterInteractions';
import { useTimeout } from '../../app/hooks/useTimeout';
import { translate } from '../../app/texts/TranslationService';
import { VIRTUAL_ROOM_SWITCH_CONTENT } from '../../app/tooltipsState';
import TooltipButton from '../../components/buttons/TooltipButton';
import { Palette } from '../../components/theme/palette';

/** Says once what the icons that switch between slides and speaker are for. */
export function TooltipSwitchContent({ children }: { children?: ReactNode }) {
  // Setting this renders again, and that changes the delay below from null to 500.
  const [isAtRest, setIsAtRest] = useState(false);
  const [mayShow, setMayShow] = useState(false);
  useRunAfterInteractions(() => setIsAtRest(true));
  // Null means no delay is given yet; `mayShow` is never set back, so the highlight stays allowed
  // while this is mounted.
  useTimeout(() => setMayShow(true), isAtRest ? 500 : null);
  return (
    <TooltipButton
      tooltip={VIRTUAL_ROOM_SWITCH_CONTENT}
      comesAtOnce
      tooltipText={translate('virtualRoomSwitchTooltip')}
      shouldShowHighlight={mayShow}
      placement="bottom"
      childContentSpacing={20}
      highlightBackgroundColor={Palette.WHITE}
      highlightSize={84}
    >
      {children}
    </TooltipButton>
  );
}
