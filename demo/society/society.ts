import { organisationSettings } from './organisation.ts';
import type { SignInWay } from '../state.ts';

/** The society that this server plays. */
export const SOCIETY = {
  id: '6a11c0a57e0000000000f00d',
  name: 'Orvane Society',
  settings: {
    kind: 'settings',
    parentId: '6a11c0a57e0000000000f00d',
    appName: 'Orvane Society',
    locale: 'en-GB',
    dateTimeFormat: 'D MMM YYYY, HH:mm',
    colors: {
      multiBackground: '#eef3f2',
      multiTileBackground: '#ffffff',
      multiTileText: '#12343b',
      mutiActionBarBtn: '#0f6f73',
      multiAppBar: '#12474d',
    },
    pravikEnabled: true,
    onboardingEnabled: false,
    membershipUrl: 'https://orvane.example.org/join',
    membershipRenewalUrl: 'https://orvane.example.org/renew',
    appVersion: { privacyPolicy: 'https://orvane.example.org/privacy' },
  },
};

export const loginSettings = (server: string, way: SignInWay) => ({
  signInBackgroundImageUrl: `${server}/api/data/imagefiles/event-3-banner.png`,
  termsUrl: 'https://orvane.example.org/terms',
  loginSettings: {
    ...organisationSettings(way, server),
    logoUrl: `${server}/api/data/imagefiles/logo-7.png`,
    organizationName: SOCIETY.name,
    organizationColor: '#0f6f73',
    features: { sync: true, networking: true, socialwall: false, chat: false },
  },
});
