import { File, Paths } from 'expo-file-system';

import { dataUrlOf } from './dataUrl';

// Texts keep only what calls itself a picture.
it('names the kind of a picked picture', async () => {
  const file = new File(Paths.cache, 'seal.jpg');
  file.write('seal');
  expect(await dataUrlOf({ uri: file.uri, type: 'image/jpeg' })).toBe(
    `data:image/jpeg;base64,${btoa('seal')}`,
  );
});
