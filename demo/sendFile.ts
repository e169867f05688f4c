import { readFile } from 'node:fs/promises';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { createPdf } from './pictures/createPdf.ts';
import { createSound } from './pictures/createSound.ts';

const TYPES: Record<string, string> = {
  mp4: 'video/mp4',
  html: 'text/html; charset=utf-8',
  pdf: 'application/pdf',
  wav: 'audio/wav',
};

/** Posters have one page, slides eight; a sound's name ends with its seconds. */
function makeFile(name: string): Buffer | undefined {
  const [, title, number, ending] = /^(poster|slides|sound)-(\d+)\.(pdf|wav)$/.exec(name) ?? [];
  if (ending === 'pdf')
    return Buffer.from(title === 'slides' ? createPdf('Slides', 8) : createPdf('Poster', 1));
  return ending === 'wav' && Number(number) <= 60
    ? Buffer.from(createSound(Number(number)))
    : undefined;
}

const findFile = (name: string) =>
  makeFile(name) ?? readFile(new URL(`./files/${name}`, import.meta.url)).catch(() => null);

/** Players ask for parts of a recording, and some play nothing that can't be had in parts. */
function rangeOf({ headers }: IncomingMessage, size: number) {
  const [, from, to] = /^bytes=(\d+)-(\d*)$/.exec(headers.range ?? '') ?? [];
  return from === undefined
    ? undefined
    : { start: Number(from), end: Math.min(to ? Number(to) : Infinity, size - 1) };
}

/** Answers for the web servers on which an event keeps its recordings and pages: "/files/". */
export async function sendFile(request: IncomingMessage, response: ServerResponse) {
  const name = /^\/files\/([\w-]+\.(\w+))(\?|$)/.exec(request.url ?? '');
  if (!name || !['GET', 'HEAD'].includes(request.method ?? '')) return false;
  const bytes = await findFile(name[1]);
  if (!bytes) return false;
  const range = rangeOf(request, bytes.length);
  const body = range ? bytes.subarray(range.start, range.end + 1) : bytes;
  response.writeHead(range ? 206 : 200, {
    'access-control-allow-origin': '*',
    'content-type': TYPES[name[2]] ?? 'application/octet-stream',
    'content-length': body.length,
    'accept-ranges': 'bytes',
    ...(range && { 'content-range': `bytes ${range.start}-${range.end}/${bytes.length}` }),
  });
  response.end(request.method === 'HEAD' ? undefined : body);
  return true;
}
