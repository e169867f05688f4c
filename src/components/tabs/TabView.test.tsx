/*
 * Checks that the label of a tab grows with the phone's text size, and does so once rather than
 * twice.
 */
import { render, screen } from '@testing-library/react-native';
import { PixelRatio, StyleSheet } from 'react-native';
import { ThemeProvider } from '../theme/ThemeProvider';
import { TabPage, TabView } from './TabView';

test('the names of tabs follow the text size of a phone once', async () => {
  const scale = PixelRatio.getFontScale();
  // With a scale of 1, scaling once and scaling twice would look the same and the test would prove
  // nothing.
  expect(scale).toBeGreaterThan(1);
  await render(
    <ThemeProvider colors={{ contrast: '#0b7a75' } as never}>
      <TabView>
        <TabPage tabLabel="Messages">{null}</TabPage>
        <TabPage tabLabel="Participants">{null}</TabPage>
        <TabPage tabLabel="Pictures">{null}</TabPage>
      </TabView>
    </ThemeProvider>,
  );
  const { style, allowFontScaling = true } = screen.getAllByText('Messages')[0].props;
  const { fontSize } = StyleSheet.flatten(style);
  // The scale may come from the text element or already be part of the style. With a scale of 2
  // the result must be 28; applied twice, it would be 56.
  expect(allowFontScaling ? fontSize * scale : fontSize).toBe(14 * scale);
});
