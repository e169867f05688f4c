/** Timeout: the answer of `work`, or nothing when it has not come by `time`. */
export async function answerBy<T>(time: number, work: Promise<T>): Promise<T | undefined> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const timeout = new Promise<undefined>((resolve) => {
    timer = setTimeout(() => resolve(undefined), time - Date.now());
  });
  return Promise.race([work, timeout]).finally(() => clearTimeout(timer));
}
