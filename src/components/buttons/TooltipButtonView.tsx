import { useEffect, type ReactNode } from 'react';
import { useWindowDimensions, View, type StyleProp, type ViewStyle } from 'react-native';
import { GENERATING_SCREENSHOTS } from '../../app/constants';
import { Icon, type IconProps } from '../icons/Icon';
import { Palette } from '../theme/palette';
import { TooltipBubble, type Placement } from './TooltipBubble';
import { useAnchor } from './useAnchor';

export type TooltipButtonViewProps = {
  tooltipText: string;
  isVisible?: boolean;
  /** For callers that must wait for their layout. */
  shouldShowHighlight?: boolean;
  placement?: Placement;
  childContentSpacing?: number;
  onClose?: () => void;
  /** Drawn instead of the icon. */
  children?: ReactNode;
  iconName?: string;
  iconType?: string;
  iconColor?: string;
  iconStyle?: StyleProp<ViewStyle>;
  iconProps?: Partial<IconProps>;
  onPress?: () => void;
  /** Leaves the tab bar undimmed: its own icon stays visible below the bubble. */
  isTabBarButton?: boolean;
  highlightBackgroundColor?: string;
  highlightIconColor?: string;
  highlightSize?: number;
};

/** An icon, or any child, that a bubble explains while `isVisible`. */
export function TooltipButtonView(props: TooltipButtonViewProps) {
  const { isVisible = false, shouldShowHighlight = true, iconColor = Palette.WHITE } = props;
  const { ref, anchor, measure, measureOnceStill } = useAnchor();
  const open = isVisible && shouldShowHighlight && !GENERATING_SCREENSHOTS;
  const window = useWindowDimensions();
  useEffect(() => {
    if (open) measureOnceStill();
    // eslint-disable-next-line react-hooks/exhaustive-deps -- as it opens, and as the device is turned
  }, [open, window.width, window.height]);
  return (
    <View ref={ref} onLayout={open && anchor ? measure : undefined} collapsable={false}>
      <Content {...props} color={iconColor} />
      {open && anchor && anchor.width > 0 && (
        <TooltipBubble {...props} anchor={anchor}>
          <Content {...props} color={props.highlightIconColor ?? iconColor} onPress={undefined} />
        </TooltipBubble>
      )}
    </View>
  );
}

function Content(props: TooltipButtonViewProps & { color: string }) {
  const { iconName = '', iconType = 'material', iconStyle, onPress, iconProps } = props;
  if (props.children) return props.children;
  return (
    <Icon
      name={iconName}
      type={iconType}
      color={props.color}
      containerStyle={iconStyle}
      hitSlopDefault
      onPress={typeof onPress === 'function' ? onPress : false}
      {...iconProps}
    />
  );
}
