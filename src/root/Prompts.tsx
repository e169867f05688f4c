import { PrivacyPolicy } from '../auth/PrivacyPolicy';
import { DialogHost } from '../components/prompts/DialogHost';
import { GENERATING_SCREENSHOTS } from '../app/constants';
import { LocalNotificationHandler } from '../news/LocalNotificationHandler';
import { ExternalNotificationHandler } from '../news/push/ExternalNotificationHandler';
import { PagePasswordPrompt } from './PagePasswordPrompt';
import { Snackbar } from './Snackbar';

/** What shows above every screen. */
export function Prompts() {
  return (
    <>
      <PagePasswordPrompt />
      <PrivacyPolicy />
      <Snackbar />
      {!GENERATING_SCREENSHOTS && (
        <>
          <LocalNotificationHandler />
          <ExternalNotificationHandler />
        </>
      )}
      <DialogHost />
    </>
  );
}
