/*
 * Checks the name translation per set: `settings` stays as it is in `material`, while
 * `account-settings` becomes `account-cog` in `material-community`.
 */
import { translateIconName } from './iconNames';

test.each([
  ['event_seat', 'material', 'event-seat'],
  ['settings', 'material', 'settings'],
  ['folder_shared_outlined', 'material', 'folder-shared'],
  ['thumbs-up', 'material', 'thumb-up'],
  ['account-settings', 'material-community', 'account-cog'],
  ['file-document-box-multiple-outline', 'material-community', 'text-box-multiple-outline'],
])('%s of the set %s is drawn as %s', (name, set, drawn) => {
  expect(translateIconName(name, set)).toBe(drawn);
});
