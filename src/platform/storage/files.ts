import { File, Paths } from 'expo-file-system';
import { fetch } from 'expo/fetch';
import { Platform } from 'react-native';
import { decode, receive, type DownloadOptions } from './fileTransfer';

/** Files of the app's cache folder, by name. */
export type Files = {
  /** A plain GET into a file. Fails when the transfer breaks or is aborted, not by its status. */
  download(
    url: string,
    name: string,
    options?: DownloadOptions,
  ): Promise<{ status: number; bytes: number }>;
  /** The file's text in pieces of about `size` bytes. */
  chunks(name: string, size: number): AsyncGenerator<string>;
  readText(name: string): Promise<string>;
  exists(name: string): Promise<boolean>;
  remove(name: string): Promise<void>;
  /** Copies a file that came with the app; answers whether there is one. */
  copyAsset(asset: string, name: string): Promise<boolean>;
  /** Of a file that another facility has made, such as a picked picture. */
  bytesAt(uri: string): Promise<Uint8Array>;
};

const cached = (name: string) => new File(Paths.cache, encodeURIComponent(name));

async function* read(file: File, size: number) {
  const handle = file.open();
  try {
    for (;;) {
      const piece = await handle.readBytes(size);
      if (piece.length === 0) return;
      yield piece;
    }
  } finally {
    handle.close();
  }
}

export const files: Files = {
  async download(url, name, options = {}) {
    const answer = await fetch(url, { signal: options.signal });
    const file = cached(name);
    file.create({ overwrite: true });
    const handle = file.open();
    try {
      return await receive(answer, (piece) => handle.writeBytes(piece), options);
    } finally {
      handle.close();
    }
  },
  chunks: (name, size) => decode(read(cached(name), size)),
  readText: (name) => cached(name).text(),
  exists: async (name) => cached(name).exists,
  async remove(name) {
    const file = cached(name);
    if (file.exists) file.delete();
  },
  async copyAsset(asset, name) {
    const source =
      Platform.OS === 'android' ? new File(`asset:///${asset}`) : new File(Paths.bundle, asset);
    if (!source.exists) return false;
    await source.copy(cached(name), { overwrite: true });
    return true;
  },
  bytesAt: (uri) => new File(uri).bytes(),
};
