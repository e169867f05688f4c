// The browser answers this one's question while the other files are being read.
import '../platform/storage/dataOwner';
// Sets up the loading of later code, which the start changes.
import 'expo';

import { startUp } from './startUp';

if (__DEV__ && 'document' in globalThis)
  void import('./showCompileErrors').then(({ showCompileErrors }) => showCompileErrors());

startUp();
