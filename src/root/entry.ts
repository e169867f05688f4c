import { registerRootComponent } from 'expo';

import { SENTRY_DSN } from '../app/build/properties';
import { crash } from '../platform/services/crash';
import { keepSplash } from '../platform/device/device';
import { connectFeatures } from './connectFeatures';
import { MyApp } from './MyApp';

void keepSplash();
crash.init({ dsn: SENTRY_DSN });
connectFeatures();
registerRootComponent(MyApp);
