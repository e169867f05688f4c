/** Milliseconds for the way into a channel. */
const PATIENCE = 20_000;

/** What the way into a channel ends with; fails when that takes too long. */
export async function inTime(entering: Promise<void>): Promise<void> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const late = new Promise<void>((_, reject) => {
    timer = setTimeout(() => reject(new Error('The video channel does not answer.')), PATIENCE);
  });
  await Promise.race([entering, late]).finally(() => clearTimeout(timer));
}
