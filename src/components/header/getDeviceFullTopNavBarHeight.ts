import { DEVICE_CHARACTERISTICS } from '../../app/constants';
import { device } from '../../platform/device/device';

/** How much of the screen a header and the status bar above it take. */
export const getDeviceFullTopNavBarHeight = () =>
  DEVICE_CHARACTERISTICS.NAVIGATION_BAR_HEIGHT + device.statusBarHeight;
