import { client, xml, type Client } from '@xmpp/client';
import type SaslFactory from 'saslmechanisms';

import { SCRAM, ScramSha1 } from './scram';

export type XmppAccount = {
  /** Address of the WebSocket. */
  service: string;
  domain: string;
  username: string;
  password: string;
};

/** A client for one login: whoever uses it decides when the next one follows. */
export function createXmppClient({ username, password, ...server }: XmppAccount): Client {
  const options: Parameters<typeof client>[0] & { userAgent: unknown } = {
    ...server,
    // Without one it asks for a random id, which browsers have on safe pages only.
    userAgent: xml('user-agent'),
    credentials: (authenticate, offered, _, entity) => {
      // An encrypted line keeps the password safe, and to prove it instead costs a phone a second.
      const isPlain = entity.isSecure() && offered.includes('PLAIN');
      return authenticate({ username, password }, isPlain ? 'PLAIN' : SCRAM, xml('user-agent'));
    },
  };
  const xmpp = client(options) as Client & { saslFactory: SaslFactory };
  xmpp.saslFactory.use(SCRAM, ScramSha1);
  xmpp.reconnect.stop();
  return xmpp;
}
