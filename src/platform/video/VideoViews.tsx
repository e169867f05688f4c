import { View } from 'react-native';

import type { LocalVideoProps, RemoteVideoProps } from './videoTypes';

export const LocalVideo = ({ style }: LocalVideoProps) => <View style={style} />;
export const RemoteVideo = ({ style }: RemoteVideoProps) => <View style={style} />;
