/**
 * Declares the one react-dom function that the chat page calls.
 */
declare module 'react-dom' {
  export function flushSync(render: () => void): void;
}
