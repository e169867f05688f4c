import { registerRootComponent } from 'expo';

import { SENTRY_DSN } from '../app/build/properties';
import { store } from '../app/store';
import { translate } from '../app/texts/TranslationService';
import { setSnackbarMessage } from '../app/uiState';
import { retryCodeFiles } from '../platform/services/codeFiles';
import { crash } from '../platform/services/crash';
import { keepSplash } from '../platform/device/device';
import { connectFeatures } from './connectFeatures';
import { MyApp } from './MyApp';

void keepSplash();
crash.init({ dsn: SENTRY_DSN });
retryCodeFiles(() => store.dispatch(setSnackbarMessage(translate('warningNoNetworkTitle'))));
connectFeatures();
registerRootComponent(MyApp);
