import { CONFIGURATOR_URL } from '../../app/build/properties';
import { getUniqueId } from '../../platform/device/uniqueId';

/** The form's own script reads what stands behind the number sign. */
export async function constructEvaluationUrl(
  typeId: string,
  objectId: string,
  objectName: string,
  userId?: string | number | null,
): Promise<string> {
  const values: [string, string][] = [
    ['appId', await getUniqueId()],
    ['objectId', objectId],
    ['objectName', objectName],
  ];
  if (userId) values.push(['pravikUserId', String(userId)]);
  const query = values.map(([name, value]) => `${name}=${encodeURIComponent(value)}`).join('&');
  return `${CONFIGURATOR_URL}/evaluations/${encodeURIComponent(typeId)}#?${query}`;
}

/**
 * To run in the form's page, which marks a sent form with a cookie named after the object: posts the
 * object's id once that is there. In a browser, which runs nothing in such a page, the page posts it
 * by itself; one that does not stays on offer.
 */
export const watchForSentForm = (objectId: string): string => `
  (function () {
    var id = ${JSON.stringify(objectId)};
    var timer = setInterval(function () {
      var names = document.cookie.split('; ').map(function (entry) { return entry.split('=')[0]; });
      if (names.indexOf(id) < 0) return;
      clearInterval(timer);
      window.ReactNativeWebView.postMessage(id);
    }, 500);
  })()`;
