import { useRoute, type ParamListBase, type RouteProp } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { Palette } from '../theme/palette';
import { Container } from './Container';
import type { HeaderParams } from '../header/headerOptions';
import { useNavigationModalOptions } from '../header/useNavigationModalOptions';

type FullScreenParams = HeaderParams & { children?: ReactNode; hideLeftIcon?: boolean };

/** The screen that shows whatever its opener hands it, below a white header. */
export function FullScreen() {
  const params = (useRoute<RouteProp<ParamListBase>>().params ?? {}) as FullScreenParams;
  const { title = '', children, hideLeftIcon = false, headerRightCustom } = params;
  useNavigationModalOptions({ title, hideLeftIcon, headerRightCustom });
  return (
    <Container navBarColor={Palette.WHITE} backgroundColor={Palette.WHITE}>
      {children}
    </Container>
  );
}
