import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import type { ComponentType, ReactElement, ReactNode } from 'react';

/** One icon of a header. An entry without `component` and `name` draws nothing. */
export type HeaderIcon = {
  component?: ComponentType<any>;
  props?: Record<string, unknown>;
  name?: string;
  type?: string;
  color?: string;
  onPress?: () => void;
  /** "search" opens the search field of the header instead of calling `onPress`. */
  id?: string;
  placeholder?: string;
  searchCancelText?: string;
  accessibilityLabel?: string;
};

export type HeaderOptions = {
  title?: string;
  /** Replaces the title area, the search field too; null leaves it empty. */
  headerTitle?: ReactElement | null;
  headerLeft?: ReactNode;
  headerLeftIcons?: HeaderIcon[];
  headerRightIcons?: HeaderIcon[];
  headerRightIconCustom?: ReactNode;
  /** Leaves the right side empty. */
  headerRightCustom?: unknown;
  hasAccountButton?: boolean;
  useDefaultHeaderLeft?: boolean;
  defaultHeaderLeftIcon?: string;
  titleColor?: string;
  headerStyleCustomBgColor?: string;
  /** Gets every change of the search text, and null when the search ends. */
  onSearchTextChange?: (text: string | null) => void;
  /** How far the screen spreads in wide windows: text, cards side by side, or all of the window. */
  contentWidth?: 'text' | 'grid' | 'window';
  /** The screen's route begins with this very header. */
  isRouteHeader?: boolean;
};

export type ModalHeaderOptions = NativeStackNavigationOptions & {
  title?: string;
  contentWidth?: HeaderOptions['contentWidth'];
  titleColor?: string;
  onHeaderLeftPress?: () => void;
  headerLeftCustom?: ReactNode;
  hideLeftIcon?: boolean;
  showCloseOnRight?: boolean;
  showCloseOnRightColor?: string;
  headerRightCustom?: ReactNode;
  /** Laid over the white header. */
  headerAdditionalStyle?: NativeStackNavigationOptions['headerStyle'];
};

/** Route parameters through which screens change their header while it is shown. */
export type HeaderParams = {
  inModalStack?: boolean;
  searchMode?: boolean;
  isRefreshing?: boolean;
  title?: string;
  headerLeftIcons?: HeaderIcon[];
  headerRightIcons?: HeaderIcon[];
  headerRightIconCustom?: ReactNode;
  tooltipAccountButton?: unknown;
  headerRightCustom?: ReactNode;
  hideHeaderRight?: boolean;
};
