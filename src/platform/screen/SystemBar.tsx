import { StatusBar } from 'react-native';

export type SystemBarProps = { color: string; hasDarkContent: boolean };

/** The system's status bar. It is see-through: the screen below gives it its colour. */
export function SystemBar({ hasDarkContent }: SystemBarProps) {
  return <StatusBar barStyle={hasDarkContent ? 'dark-content' : 'light-content'} />;
}
