import page from '../../../../.build/editorPage.json';

/** Made of `page.ts` and `page.html` before the app is bundled. */
export const pageHtml: string = page.html;
