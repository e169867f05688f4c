export type DownloadOptions = {
  /** `total` is -1 when the server doesn't tell it. */
  onProgress?: (received: number, total: number) => void;
  signal?: AbortSignal;
};

/** What the transfer reads of an answer; the phones' and the browser's `fetch` both give it. */
type Answer = {
  status: number;
  headers: { get(name: string): string | null };
  body: ReadableStream<Uint8Array> | null;
};

/** Hands on the body piece by piece. A body that ends before its announced length is an error. */
export async function receive(
  answer: Answer,
  write: (piece: Uint8Array<ArrayBuffer>) => Promise<void>,
  { onProgress, signal }: DownloadOptions,
): Promise<{ status: number; bytes: number }> {
  const total = Number(answer.headers.get('content-length') ?? -1);
  const reader = answer.body?.getReader();
  let bytes = 0;
  for (let next = await reader?.read(); next && !next.done; next = await reader?.read()) {
    signal?.throwIfAborted();
    await write(next.value as Uint8Array<ArrayBuffer>);
    bytes += next.value.length;
    onProgress?.(bytes, total);
  }
  if (bytes < total) throw new Error(`The file ended after ${bytes} of ${total} bytes.`);
  return { status: answer.status, bytes };
}

/** Text of a row of byte pieces; a character that two pieces share comes whole with the second. */
export async function* decode(pieces: AsyncIterable<Uint8Array>): AsyncGenerator<string> {
  const decoder = new TextDecoder();
  for await (const piece of pieces) {
    const text = decoder.decode(piece, { stream: true });
    if (text) yield text;
  }
  const rest = decoder.decode();
  if (rest) yield rest;
}
