/*
 * Presses one icon three times while its action first rejects and then resolves. The failure frees
 * the icon for the second press; the success leaves it disabled, so the third adds no attempt.
 */
import { render, screen, userEvent } from '@testing-library/react-native';
import { RightGroup } from './RightGroup';

test('the icon acts once, and again only after its action has failed', async () => {
  const attempts: string[] = [];
  const outcomes = [Promise.reject(new Error('The editor is silent.')), Promise.resolve()];
  const save = () => {
    attempts.push('save');
    return outcomes[attempts.length - 1];
  };
  await render(<RightGroup leftIcon="check" leftIconOnPress={save} rightComponent={null} />);
  const user = userEvent.setup();
  const icon = () => screen.getByRole('button', { name: 'check' });

  await user.press(icon());
  await user.press(icon());
  await user.press(icon());
  expect(attempts).toHaveLength(2);
  expect(icon()).toBeDisabled();
});
