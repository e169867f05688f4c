/*
 * Switches how members sign in and raises the version of the privacy policy. Both forms show the
 * value in force from the demo's state, and both actions write straight to that state.
 */
import type { Section } from './section.ts';
import type { SignInWay } from '../state.ts';

/**
 * Typed by `SignInWay`, so a new way does not compile until it has a title here.
 */
const WAYS: Record<SignInWay, string> = {
  email: 'By e-mail',
  page: 'On the Seamark Guild’s page, or by e-mail',
  password: 'With the guild’s password, or by e-mail',
};

const choice = ([way, title]: [string, string], inForce: string) =>
  `<label class="choice"><input type="radio" name="way" value="${way}"${way === inForce ? ' checked' : ''}> ${title}</label>`;

/** The app asks for the ways when it starts. */
export const signInWays: Section = {
  title: 'How members sign in',
  html: ({ signInWay, policy }) => `<form method="post" action="/backstage/signInWay">
${Object.entries(WAYS)
  .map((way) => choice(way, signInWay))
  .join('')}
<p>The guild’s only member is <b>ines</b>, password <b>Edelweiss27</b>. Reload the app after a change.</p>
<button>Change</button></form>
<form method="post" action="/backstage/policy"><p>Members accept version ${policy.version} of the privacy policy.</p>
<button>Publish a new version</button></form>`,
  actions: {
    signInWay({ state }, { way }) {
      // The name is looked up before the cast, which checks nothing at run time; without a choice
      // the way stays as it is.
      if (way && way in WAYS) state.signInWay = way as SignInWay;
    },
    policy({ state }) {
      // Puts a new object in place of the old one, with the version one higher: 3 becomes 4.
      state.policy = {
        ...state.policy,
        version: state.policy.version + 1,
        whatChanged: '<p>Members may now ask for a copy of their data.</p>',
        updatedAt: new Date().toISOString(),
      };
    },
  },
};
