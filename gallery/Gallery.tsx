/*
 * Shows one page of component examples, or the index, inside the providers that the components
 * expect. Page, colours and store are settled once from the address when the module loads, so
 * another choice needs a new page load.
 */
import { useEffect, useState } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { ThemeProvider } from '../src/components/theme/ThemeProvider';
import { DialogHost } from '../src/components/prompts/DialogHost';
import { NativeRoot } from '../src/platform/screen/NativeRoot';
import { CUSTOMERS } from './customers';
import type { Examples } from './examples';
import { GalleryIndex, GalleryPage } from './GalleryPage';
import { pages } from './pages';
import { createGalleryStore } from './store';

const query = new URLSearchParams(globalThis.location?.search);
const page = query.get('page') ?? '';
/**
 * A missing or unknown number falls back to customer 1.
 */
const { colors } = CUSTOMERS[query.get('colors') ?? '1'] ?? CUSTOMERS[1]!;
const store = createGalleryStore(colors);

/** `?page=` names the page and `?colors=` the customer. */
export function Gallery() {
  const [examples, setExamples] = useState<Examples>();
  useEffect(() => {
    // An unknown page name loads nothing, so the index stays; it also shows while a known page is
    // loading.
    void pages[page]?.().then(setExamples);
  }, []);
  return (
    <NativeRoot>
      <SafeAreaProvider>
        <Provider store={store}>
          <ThemeProvider colors={colors}>
            {examples ? <GalleryPage name={page} examples={examples} /> : <GalleryIndex />}
            <DialogHost />
          </ThemeProvider>
        </Provider>
      </SafeAreaProvider>
    </NativeRoot>
  );
}
