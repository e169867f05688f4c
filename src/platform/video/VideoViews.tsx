/*
 * Shows one's own or another member's video through one component, which imports the native view
 * after mounting and holds its place with an empty view until then.
 */
import { useEffect, useState, type ComponentType } from 'react';
import { View } from 'react-native';

import type { LocalVideoProps, RemoteVideoProps } from './videoTypes';

type Props = LocalVideoProps & Partial<RemoteVideoProps>;

/** The service's own view comes with its client, when a room is open. */
function VideoView(props: Props) {
  const [Loaded, setLoaded] = useState<ComponentType<Props>>();
  useEffect(() => {
    // Wrapped in a function, since React would call a bare component as a state updater.
    void import('./VendorVideo').then(({ VendorVideo }) => setLoaded(() => VendorVideo));
  }, []);
  return Loaded ? <Loaded {...props} /> : <View style={props.style} />;
}

export const LocalVideo = (props: LocalVideoProps) => <VideoView {...props} />;
export const RemoteVideo = (props: RemoteVideoProps) => <VideoView {...props} />;
