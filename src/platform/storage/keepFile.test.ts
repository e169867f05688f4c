/*
 * Checks that callers of `keepFile` who overlap share one download, and that a later call starts
 * another.
 */
import { Directory, File, Paths } from 'expo-file-system';

import { keepFile } from './keepFile';

it('loads a document once for all who ask for it while it is on its way', async () => {
  const download = jest.spyOn(File, 'downloadFileAsync');
  const folder = new Directory(Paths.cache, 'documents');
  const load = () => keepFile('https://orvane.org/poster.pdf', folder, 'poster.pdf');
  const [preview, whole] = await Promise.all([load(), load()]);
  expect(whole).toBe(preview);
  expect(new File(whole).textSync()).toBe('mock:https://orvane.org/poster.pdf');
  // The part file has been moved to its final name, so one entry remains.
  expect(folder.list()).toHaveLength(1);

  await load();
  expect(download).toHaveBeenCalledTimes(2);
});
