import { createPdf } from '../demo/pictures/createPdf.ts';

/** The address of a document with that many pages, made on the spot. */
export const samplePdf = (pages: number) =>
  `data:application/pdf;base64,${btoa(createPdf('Poster', pages))}`;
