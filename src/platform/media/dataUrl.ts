/** A picked picture as text that can stand in a document. */
export async function dataUrlOf(uri: string): Promise<string> {
  if (uri.startsWith('data:')) return uri;
  const content = await (await fetch(uri)).blob();
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(String(reader.result));
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(content);
  });
}
