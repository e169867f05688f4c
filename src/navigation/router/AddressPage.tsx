import { useState } from 'react';

import { parseCommonUrl } from '../../app/requests/linkAddress';
import { useNavigationScreenOptions } from '../../components/header/useNavigationScreenOptions';
import { Container } from '../../components/screen/Container';
import { Error } from '../../components/screen/Error';
import { WebPage } from '../../platform/pages/WebPage';

/** A tab for which the event names an address instead of a page of its own. */
export function AddressPage({ url, title }: { url: string; title: string }) {
  const [error, setError] = useState('');
  useNavigationScreenOptions({ title, hasAccountButton: true }, title);
  return (
    <Container>
      {error ? (
        <Error text={error} />
      ) : (
        <WebPage uri={parseCommonUrl(url)} title={title} showsLoading onError={setError} />
      )}
    </Container>
  );
}
