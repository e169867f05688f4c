import { createContext, useContext, useMemo, useState, type ReactNode } from 'react';
import { StyleSheet, useWindowDimensions } from 'react-native';
import { withVisibleAccents, type AppColors } from './colors';
import './pageStyles';

type Styles = Parameters<typeof StyleSheet.create>[0];
/** Bars have colours of their own: see `getBarColor`. */
export type AppTheme = { colors: AppColors; dimensions: { width: number; height: number } };

const ThemeContext = createContext<AppTheme>({
  colors: {} as AppColors,
  dimensions: { width: 0, height: 0 },
});

export function ThemeProvider(props: { colors: AppColors; children: ReactNode }) {
  const { colors, children } = props;
  const { width, height } = useWindowDimensions();
  const shown = useMemo(() => withVisibleAccents(colors), [colors]);
  const theme = useMemo(
    () => ({ colors: shown, dimensions: { width, height } }),
    [shown, width, height],
  );
  return <ThemeContext value={theme}>{children}</ThemeContext>;
}

export function useTheme(): AppTheme {
  return useContext(ThemeContext);
}

type KeptThemeProps = { isInFront: boolean; children: ReactNode };

/**
 * A screen looks as it did when it was in front. An event that opens brings colours of its own: the
 * home below would be drawn anew in them, for nobody.
 */
export function KeptTheme({ isInFront, children }: KeptThemeProps) {
  const current = useTheme();
  const [theme, setTheme] = useState(current);
  const { width, height } = current.dimensions;
  const isNew =
    theme.colors !== current.colors ||
    theme.dimensions.width !== width ||
    theme.dimensions.height !== height;
  if (isInFront && isNew) setTheme(current);
  return <ThemeContext value={theme}>{children}</ThemeContext>;
}

/** Gives a hook whose styles are built once for each theme, however many components use it. */
export function makeStyles<S extends Styles>(
  build: (theme: AppTheme) => S & Styles,
): () => Readonly<S> {
  const built = new WeakMap<AppTheme, Readonly<S>>();
  return function useStyles() {
    const theme = useTheme();
    const styles = built.get(theme) ?? StyleSheet.create<S>(build(theme));
    built.set(theme, styles);
    return styles;
  };
}
