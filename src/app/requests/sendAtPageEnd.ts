import { onPageEnd } from '../../platform/screen/pageEnd';
import { fullRequest, type ApiCall } from './callApi';
import { sendRequest, type RequestConfig } from './httpClient';

/**
 * What a browser tab says on its way out, when nothing can be waited for any more: the request is made
 * ready now. Answers how to call it off.
 */
export function sendAtPageEnd({ apiConfig, restrictions }: ApiCall): () => void {
  let ready: RequestConfig | undefined;
  void fullRequest(apiConfig, restrictions).then((full) => (ready = full));
  return onPageEnd(() => ready && void sendRequest(ready).catch(() => undefined));
}
