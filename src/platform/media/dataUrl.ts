import { File } from 'expo-file-system';

import type { PickedAsset } from './imagePicker';

/** A picked picture as text that can stand in a document. */
export async function dataUrlOf({ uri, type }: PickedAsset): Promise<string> {
  return `data:${type};base64,${await new File(uri).base64()}`;
}
