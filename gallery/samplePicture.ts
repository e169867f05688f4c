/** A small landscape in two colours, as an address like that of a picked photo. */
export function samplePicture(sky: string, land: string) {
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="800" height="500">
    <rect width="800" height="500" fill="${sky}"/><circle cx="600" cy="150" r="70" fill="#fff" opacity=".7"/>
    <path d="M0 400 L180 220 340 370 470 260 800 450 V500 H0z" fill="${land}"/></svg>`;
  return { uri: `data:image/svg+xml,${encodeURIComponent(svg)}` };
}
