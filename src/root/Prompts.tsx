import { PrivacyPolicy } from '../auth/PrivacyPolicy';
import { DialogHost } from '../components/prompts/DialogHost';
import { PagePasswordPrompt } from './PagePasswordPrompt';
import { Snackbar } from './Snackbar';

/** What shows above every screen. */
export function Prompts() {
  return (
    <>
      <PagePasswordPrompt />
      <PrivacyPolicy />
      <Snackbar />
      <DialogHost />
    </>
  );
}
