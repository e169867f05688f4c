import * as Analytics from '@react-native-firebase/analytics';

export type AnalyticsLogger = {
  log(name: string, parameters: Record<string, unknown>): Promise<void>;
};

/** The bundler leaves the library out of builds that do not ask for it. */
export const analyticsLogger: AnalyticsLogger | undefined = Analytics.getAnalytics && {
  log: async (name, parameters) =>
    Analytics.logEvent(Analytics.getAnalytics(), name, parameters as Record<string, string>),
};
