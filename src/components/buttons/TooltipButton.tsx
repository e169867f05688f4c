import { useSelector } from 'react-redux';
import { toggleTooltipViewed, type Tooltip, type WithTooltips } from '../../app/tooltipsState';
import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { useTurn } from '../../app/turns/useTurn';
import { TooltipButtonView, type TooltipButtonViewProps } from './TooltipButtonView';

type TooltipButtonProps = Omit<TooltipButtonViewProps, 'isVisible'> & {
  tooltip?: Tooltip;
  /** For what a live room explains itself. */
  comesAtOnce?: boolean;
};

/** A control whose hint shows once per installation, as soon as a feature has armed it. */
export default function TooltipButton(props: TooltipButtonProps) {
  const { tooltip, comesAtOnce = false, onClose, ...view } = props;
  const dispatch = useAppDispatch();
  const isArmed = useSelector(
    ({ tooltips }: WithTooltips) => !!tooltip && tooltips[tooltip] === false,
  );
  const isDue = isArmed && view.shouldShowHighlight !== false;
  const hasTurn = useTurn('hint', isDue && !comesAtOnce);
  const close = () => {
    if (tooltip) dispatch(toggleTooltipViewed(tooltip));
    onClose?.();
  };
  return (
    <TooltipButtonView {...view} isVisible={hasTurn || (isDue && comesAtOnce)} onClose={close} />
  );
}
