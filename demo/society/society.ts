/*
 * Turns a customer's bundled configuration into the society that the demo plays, and turns that
 * society into the settings answers for its app. Both settings functions take the society as an
 * argument, so they work for `SOCIETY` as well as for one made from another configuration of the
 * same shape.
 */
import demo from '../../custom/demo/config.json' with { type: 'json' };
import { organisationSettings } from './organisation.ts';
import type { SignInWay, Society } from '../state.ts';

export const societyOf = ({ properties: { app, color } }: typeof demo): Society => ({
  id: app.id,
  name: app.name,
  color,
});

/** The one for whom nobody else is named. */
export const SOCIETY = societyOf(demo);

/**
 * The primary colour goes to the app bar and the secondary one to the action button; the tile
 * colours are the same for every society.
 */
export const societySettings = ({ id, name, color }: Society) => ({
  kind: 'settings',
  parentId: id,
  appName: name,
  locale: 'en-GB',
  dateTimeFormat: 'D MMM YYYY, HH:mm',
  colors: {
    multiBackground: '#eef3f2',
    multiTileBackground: '#ffffff',
    multiTileText: '#12343b',
    mutiActionBarBtn: color.secondary,
    multiAppBar: color.primary,
  },
  pravikEnabled: true,
  onboardingEnabled: false,
  membershipUrl: 'https://orvane.example.org/join',
  membershipRenewalUrl: 'https://orvane.example.org/renew',
  appVersion: { privacyPolicy: 'https://orvane.example.org/privacy' },
});

/**
 * The organisation's settings are spread first, so a logo, name, colour or features given here win
 * over keys of the same name from there.
 */
export const loginSettings = ({ name, color }: Society, server: string, way: SignInWay) => ({
  signInBackgroundImageUrl: `${server}/api/data/imagefiles/event-3-banner.png`,
  termsUrl: 'https://orvane.example.org/terms',
  loginSettings: {
    ...organisationSettings(way, server),
    logoUrl: `${server}/api/data/imagefiles/logo-7.png`,
    organizationName: name,
    organizationColor: color.secondary,
    features: { sync: true, networking: true, socialwall: false, chat: false },
  },
});
