import { Platform } from 'react-native';

export type RequestConfig = {
  /** Relative to `baseURL`, with or without a slash in front. */
  url: string;
  baseURL?: string;
  method?: string;
  /** Sent as JSON; form data, text and bytes go as they are. */
  data?: unknown;
  params?: Record<string, unknown>;
  headers?: Record<string, string>;
  /** In milliseconds; a minute when absent. */
  timeout?: number;
  /** A browser sends it to its end, also when the page is closed. */
  keepalive?: boolean;
};

export type HttpAnswer = {
  status: number;
  headers: Record<string, string>;
  data: unknown;
  /** Came after a redirect, or is a web page: a hotel's network may speak in the server's place. */
  isForeign?: boolean;
};

/** A request that failed; `response` is set when the server answered. */
export class HttpError extends Error {
  name = 'HttpError';
  constructor(
    message: string,
    readonly code: string,
    readonly response?: HttpAnswer,
  ) {
    super(message);
  }
}

/** Headers and body stay out: they carry tokens and passwords. */
export const asPlainText = ({ message, code, response }: HttpError) =>
  JSON.stringify({ message, code, status: response?.status });

/** The server no longer has what the request was about. */
export const isGone = (error: unknown): boolean =>
  error instanceof HttpError && [404, 410].includes(error.response?.status ?? 0);

/** These pass, with time or with a new sign-in. */
const PASSING = [401, 408, 425, 429];

/** The server will not do it, however often it is asked. */
export function isRefusal(error: unknown): boolean {
  const { status = 500 } = (error instanceof HttpError && error.response) || {};
  return status < 500 && !PASSING.includes(status);
}

function fullAddress({ baseURL, url, params = {} }: RequestConfig): string {
  const address = baseURL ? `${baseURL.replace(/\/+$/, '')}/${url.replace(/^\/+/, '')}` : url;
  const query = new URLSearchParams();
  for (const [name, value] of Object.entries(params)) {
    if (value !== undefined && value !== null) query.append(name, String(value));
  }
  const text = query.toString();
  return text ? `${address}${address.includes('?') ? '&' : '?'}${text}` : address;
}

const isPlain = (data: unknown) =>
  typeof data === 'string' || data instanceof FormData || ArrayBuffer.isView(data);

/** Only the system knows the boundary between the parts of form data. */
function headersOf({ data, headers = {} }: RequestConfig): Record<string, string> {
  if (!(data instanceof FormData)) return headers;
  return Object.fromEntries(
    Object.entries(headers).filter(([name]) => name.toLowerCase() !== 'content-type'),
  );
}

async function readBody(response: Response): Promise<unknown> {
  const text = await response.text();
  try {
    return JSON.parse(text);
  } catch {
    return text;
  }
}

type Fault = [RegExp, string];

/** The page of a hotel's network, which answers in the server's place. */
const WEB_PAGE: Fault = [/^<(!doctype\s+html|html|head|meta|script|body)\b/i, 'is a web page'];

/** What a bad network makes of an answer that the server calls a success. */
const SPOILED: Fault[] = [
  WEB_PAGE,
  // Whatever begins like a record and is whole has been read as one.
  [/^[{[]/, 'is cut off'],
];

function endOfPrologue(text: string): number {
  const end = text.startsWith('<!--') ? '-->' : text.startsWith('<?') ? '?>' : undefined;
  return end && text.includes(end) ? text.indexOf(end) + end.length : 0;
}

/** Without the comments and the XML declaration that some pages begin with. */
function beginningOf(text: string): string {
  let rest = text.trimStart();
  for (let end = endOfPrologue(rest); end > 0; end = endOfPrologue(rest))
    rest = rest.slice(end).trimStart();
  return rest;
}

function faultOf(data: unknown) {
  if (typeof data !== 'string') return undefined;
  const beginning = beginningOf(data);
  return SPOILED.find(([pattern]) => pattern.test(beginning));
}

function checkWhole({ data }: HttpAnswer): void {
  const fault = faultOf(data);
  if (fault) throw new HttpError(`The answer ${fault[1]}.`, 'ERR_BAD_ANSWER');
}

/** Some networks neither answer nor refuse. */
const LONGEST_WAIT = 60_000;

const limit = (timeout: number) => {
  const controller = new AbortController();
  const timer = setTimeout(() => controller.abort(), timeout);
  return { signal: controller.signal, end: () => clearTimeout(timer) };
};

/**
 * Members are known by their token. Browsers send other sites no cookies; phones would, also those that a
 * server has set for whoever was signed in before.
 */
const COOKIES = Platform.OS === 'web' ? undefined : 'omit';

export async function sendRequest(config: RequestConfig): Promise<HttpAnswer> {
  const { timeout = LONGEST_WAIT } = config;
  const { signal, end } = limit(timeout);
  let answer: HttpAnswer;
  try {
    const response = await fetch(fullAddress(config), {
      method: (config.method ?? 'GET').toUpperCase(),
      headers: headersOf(config),
      body: isPlain(config.data) ? (config.data as BodyInit) : JSON.stringify(config.data),
      signal,
      credentials: COOKIES,
      keepalive: config.keepalive,
    });
    const headers = Object.fromEntries(response.headers.entries());
    const data = await readBody(response);
    const isForeign = response.redirected || faultOf(data) === WEB_PAGE;
    answer = { status: response.status, headers, data, ...(isForeign && { isForeign }) };
  } catch (error) {
    if (signal.aborted) throw new HttpError(`timeout of ${timeout}ms exceeded`, 'ECONNABORTED');
    throw new HttpError(error instanceof Error ? error.message : String(error), 'ERR_NETWORK');
  } finally {
    end();
  }
  if (answer.status < 200 || answer.status >= 300)
    throw new HttpError(
      `Request failed with status code ${answer.status}`,
      'ERR_BAD_ANSWER',
      answer,
    );
  checkWhole(answer);
  return answer;
}
