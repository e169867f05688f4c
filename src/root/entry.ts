import { registerRootComponent } from 'expo';

import { SENTRY_DSN } from '../app/properties';
import { crash } from '../platform/crash';
import { keepSplash } from '../platform/device';
import { connectFeatures } from './connectFeatures';
import { MyApp } from './MyApp';

void keepSplash();
crash.init({ dsn: SENTRY_DSN });
connectFeatures();
registerRootComponent(MyApp);
