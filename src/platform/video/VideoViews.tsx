import { lazy, Suspense } from 'react';
import { View } from 'react-native';

import type { LocalVideoProps, RemoteVideoProps } from './videoTypes';

const VendorVideo = lazy(() => import('./VendorVideo'));

export const LocalVideo = (props: LocalVideoProps) => (
  <Suspense fallback={<View style={props.style} />}>
    <VendorVideo {...props} />
  </Suspense>
);
export const RemoteVideo: (props: RemoteVideoProps) => React.ReactNode = LocalVideo;
