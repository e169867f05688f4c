/*
 * Runs the injected script in a bare context with a fake page, and follows the sent form from
 * cookie to stored mark and on to its removal with the personal data.
 */
import { runInNewContext } from 'node:vm';

import { clearAllPersonalData } from '../../auth/clearAllPersonalData';
import { checkIfEvaluated } from '../../reminders/evaluated';
import { createTestStore } from '../../root/testing/createTestStore';
import { getEvaluationPage } from './openEvaluationForm';

test('the app hears of a sent form from the cookie that its page sets, and forgets it with its member', async () => {
  createTestStore();
  const form = { typeId: 'form', objectId: 's-1', objectName: 'Sea & sand', title: 'Evaluate' };
  const { url, injected, onMessage } = await getEvaluationPage(form);
  expect(url).toContain('objectName=Sea%20%26%20sand');

  let look = () => {};
  const page = {
    document: { cookie: 's-10=sent' },
    // Keeps the script's check instead of timing it, so that look() runs it on demand.
    setInterval: (work: () => void) => void (look = work),
    clearInterval: () => undefined,
    window: { ReactNativeWebView: { postMessage: onMessage } },
  };
  runInNewContext(injected, page);
  // The cookie s-10 merely begins with s-1, so this look must not count as sent.
  look();
  expect(await checkIfEvaluated('s-1')).toBe(false);
  page.document.cookie += '; s-1=sent';
  look();
  expect(await checkIfEvaluated('s-1')).toBe(true);
  await clearAllPersonalData([]);
  expect(await checkIfEvaluated('s-1')).toBe(false);
});
