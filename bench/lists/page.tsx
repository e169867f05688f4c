// A page with one list, which opens and closes as often as it is measured.
import { registerRootComponent } from 'expo';
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { Provider } from 'react-redux';

import { CUSTOMERS } from '../../gallery/customers';
import { openSampleEvent } from '../../gallery/sampleEvent';
import { createGalleryStore } from '../../gallery/store';
import { GeneralList } from '../../src/components/lists/GeneralList';
import { ThemeProvider } from '../../src/components/theme/ThemeProvider';
import type { Timeslot } from '../../src/content/schemas';

/**
 * The assertion holds only while the gallery has at least two customers.
 */
const { colors } = CUSTOMERS[1]!;
const store = createGalleryStore(colors);

/** After the frame that is being made. */
const drawn = () => new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));

/**
 * Holds the state setter of the mounted `Page`, so that code outside React can open and close the
 * list. It is unassigned until the effect has run.
 */
let show: (items?: Timeslot[]) => void;

async function measureList() {
  const database = await openSampleEvent('big');
  const sessions = database.objects('Timeslot', undefined, undefined, ['start', 'name']);
  // The clock starts after the event is open and the query has been made, so the time covers
  // mounting the list up to its first frame.
  const start = performance.now();
  show(sessions);
  await drawn();
  const time = performance.now() - start;
  const rows = document.querySelectorAll('[aria-label="Save"]').length;
  // Closes the list and waits for that, so that the next call mounts a new one instead of updating
  // this one.
  show(undefined);
  await drawn();
  return { time, rows };
}

function Page() {
  const [items, setItems] = useState<Timeslot[]>();
  useEffect(() => {
    show = setItems;
    // Comes after `show` is set: whoever sees `measureList` on the global object can call it at
    // once.
    Object.assign(globalThis, { measureList });
  }, []);
  return (
    <Provider store={store}>
      <ThemeProvider colors={colors}>
        <View style={{ height: innerHeight }}>{items && <GeneralList items={items} />}</View>
      </ThemeProvider>
    </Provider>
  );
}

registerRootComponent(Page);
