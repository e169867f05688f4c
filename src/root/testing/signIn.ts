import { storeUserToken } from '../../app/storage/storage';
import { store } from '../../app/store';
import { demo } from '../../app/testing/demoServer';
import { PRAVIK_LOGIN } from '../../auth/authState';

/** Signs one of the demo society's members in, without the sign-in's own requests. */
export async function signIn(id = 4711): Promise<void> {
  const tokens = Object.entries((await demo.state()).tokens as Record<string, number>);
  const [token] = tokens.find(([, userId]) => userId === id) ?? [''];
  await storeUserToken(token);
  store.dispatch(PRAVIK_LOGIN.SUCCESS({ data: { id } }));
}
