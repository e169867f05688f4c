import { Palette } from '../theme/palette';
import { useRouteParams } from '../../app/hooks/useRouteParams';
import { Container } from './Container';
import { useNavigationModalOptions } from '../header/useNavigationModalOptions';

/** The screen that shows whatever its opener hands it, below a white header. */
export function FullScreen() {
  const {
    title = '',
    children,
    hideLeftIcon = false,
    headerRightCustom,
  } = useRouteParams<'CommonModal'>();
  useNavigationModalOptions({ title, hideLeftIcon, headerRightCustom });
  return (
    <Container navBarColor={Palette.WHITE} backgroundColor={Palette.WHITE}>
      {children}
    </Container>
  );
}
