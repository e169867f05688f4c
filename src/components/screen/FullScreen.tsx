import { Fragment, useState, type ReactNode } from 'react';
import { useRouteParams } from '../../app/hooks/useRouteParams';
import { Palette } from '../theme/palette';
import { Container } from './Container';
import { useNavigationModalOptions } from '../header/useNavigationModalOptions';

/** Another number for other content, which must not begin with what the last one remembers. */
function useContentNumber(content: ReactNode): number {
  const [shown, setShown] = useState({ content, number: 0 });
  if (shown.content === content) return shown.number;
  const number = shown.number + 1;
  setShown({ content, number });
  return number;
}

/** The screen that shows whatever its opener hands it, below a white header. */
export function FullScreen() {
  const {
    title = '',
    children,
    hideLeftIcon = false,
    headerRightCustom,
  } = useRouteParams<'CommonModal'>();
  const contentNumber = useContentNumber(children);
  useNavigationModalOptions({ title, hideLeftIcon, headerRightCustom });
  return (
    <Container navBarColor={Palette.WHITE} backgroundColor={Palette.WHITE}>
      <Fragment key={contentNumber}>{children}</Fragment>
    </Container>
  );
}
