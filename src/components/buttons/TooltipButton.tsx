import { useSelector } from 'react-redux';
import { toggleTooltipViewed, type Tooltip, type WithTooltips } from '../../app/tooltipsState';
import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { TooltipButtonView, type TooltipButtonViewProps } from './TooltipButtonView';

type TooltipButtonProps = Omit<TooltipButtonViewProps, 'isVisible'> & { tooltip?: Tooltip };

/** A control whose hint shows once per installation, as soon as a feature has armed it. */
export default function TooltipButton({ tooltip, onClose, ...props }: TooltipButtonProps) {
  const dispatch = useAppDispatch();
  const isVisible = useSelector(
    ({ tooltips }: WithTooltips) => !!tooltip && tooltips[tooltip] === false,
  );
  const close = () => {
    if (tooltip) dispatch(toggleTooltipViewed(tooltip));
    onClose?.();
  };
  return <TooltipButtonView {...props} isVisible={isVisible} onClose={close} />;
}
