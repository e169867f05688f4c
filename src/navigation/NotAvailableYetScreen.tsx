import { useNavigationScreenOptions } from '../components/header/useNavigationScreenOptions';
import { NotAvailableYet } from '../components/screen/NotAvailableYet';

/** Stands for every route whose screen is not there. */
export function NotAvailableYetScreen() {
  useNavigationScreenOptions({ title: '', useDefaultHeaderLeft: true });
  return <NotAvailableYet />;
}
