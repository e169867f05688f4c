import { parseCommonUrl } from '../../app/requests/linkAddress';
import { useNavigationScreenOptions } from '../../components/header/useNavigationScreenOptions';
import { Container } from '../../components/screen/Container';
import { OutsidePage } from '../../components/viewers/OutsidePage';

/** A tab for which the event names an address instead of a page of its own. */
export function AddressPage({ url, title }: { url: string; title: string }) {
  useNavigationScreenOptions({ title, hasAccountButton: true }, title);
  return (
    <Container>
      <OutsidePage uri={parseCommonUrl(url)} title={title} showsLoading />
    </Container>
  );
}
