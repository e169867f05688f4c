/**
 * Builds a PDF as one string: a catalog, a page list and a shared font, then a page and its
 * drawing for each page number. `drawPage` supplies the drawing operators, while `createPdf`
 * numbers the objects, notes where each begins and closes with the table of those places. Lengths
 * are counted in characters, so they hold for text that is stored with one byte a character.
 */
const GREEN = '0.07 0.28 0.3 rg';
const SAND = '0.85 0.56 0.29 rg';
const MIST = '0.93 0.95 0.95 rg';
const WHITE = '1 1 1 rg';

const text = (x: number, y: number, size: number, line: string) =>
  `BT /F1 ${size} Tf ${x} ${y} Td (${line.replace(/[()\\]/g, '\\$&')}) Tj ET`;

/** A heading above three panels, one of them with bars. */
function drawPage(title: string, page: number, pages: number): string {
  const bars = [40, 72, 55, 90, 64, 81].map((height, bar) => `${60 + bar * 32} 60 20 ${height} re`);
  return [
    `${GREEN} 0 230 420 67 re f`,
    `${WHITE} ${text(28, 254, 22, title)}`,
    `${MIST} 28 40 240 170 re 284 132 108 78 re 284 40 108 78 re f`,
    `${SAND} ${bars.map((bar) => `${bar} f`).join(' ')}`,
    `${GREEN} ${text(44, 184, 12, 'Height of the tide')}`,
    text(294, 184, 12, 'Method'),
    text(294, 92, 12, 'Result'),
    text(28, 18, 9, `${page} / ${pages}`),
  ].join('\n');
}

/** A document of so many pages, as the text of its file. */
export function createPdf(title: string, pages: number): string {
  const numbers = Array.from({ length: pages }, (_, i) => i);
  // An object's number is its index plus 1, and the references rely on this order. Page i is
  // object 4 + 2i and its drawing 5 + 2i, so the second page is 6 with drawing 7.
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    `<< /Type /Pages /Count ${pages} /Kids [${numbers.map((i) => `${4 + 2 * i} 0 R`).join(' ')}] >>`,
    '<< /Type /Font /Subtype /Type1 /BaseFont /Helvetica-Bold >>',
    ...numbers.flatMap((i) => {
      const drawing = drawPage(title, i + 1, pages);
      return [
        `<< /Type /Page /Parent 2 0 R /MediaBox [0 0 420 297] /Resources << /Font << /F1 3 0 R >> >> /Contents ${5 + 2 * i} 0 R >>`,
        `<< /Length ${drawing.length} >>\nstream\n${drawing}\nendstream`,
      ];
    }),
  ];
  let file = '%PDF-1.4\n';
  const places = objects.map((object, i) => {
    // Taken before the object is appended, so it is the offset at which the object starts.
    const place = file.length;
    file += `${i + 1} 0 obj\n${object}\nendobj\n`;
    return `${String(place).padStart(10, '0')} 00000 n \n`;
  });
  // One more than the objects, for the free entry 0 that heads the table.
  const size = objects.length + 1;
  const table = `xref\n0 ${size}\n0000000000 65535 f \n${places.join('')}`;
  return `${file}${table}trailer << /Size ${size} /Root 1 0 R >>\nstartxref\n${file.length}\n%%EOF`;
}
