// Web servers send what lies compressed beside a file. Doing it once, they need not hurry.
import { readFile, writeFile } from 'node:fs/promises';
import { promisify } from 'node:util';
import { brotliCompress, constants, gzip } from 'node:zlib';

/** All others have formats that are compressed already. */
const SHRINKING = /\.(css|html|ico|js|json|mjs|svg|ttf|wasm)$/;

const { BROTLI_PARAM_QUALITY, BROTLI_MAX_QUALITY } = constants;

/** The best quality saves a tenth of what members wait for, and takes some seconds for all files. */
export async function compressFiles(files, { best = false } = {}) {
  const brotli = { params: { [BROTLI_PARAM_QUALITY]: best ? BROTLI_MAX_QUALITY : 9 } };
  const compress = async (file) => {
    const content = await readFile(file);
    await Promise.all([
      promisify(brotliCompress)(content, brotli).then((small) => writeFile(`${file}.br`, small)),
      promisify(gzip)(content).then((small) => writeFile(`${file}.gz`, small)),
    ]);
  };
  await Promise.all(files.filter((file) => SHRINKING.test(file)).map(compress));
}
