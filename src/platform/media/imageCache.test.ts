/*
 * Checks where `imageCache` draws pictures from: a kept file after a load, or else the network.
 */
import { File } from 'expo-file-system';

import { imageCache } from './imageCache';

/**
 * The query is part of the kept name, which ends in `plan.png_size_2`.
 */
const plan = 'https://orvane.org/api/data/imagefiles/plan.png?size=2';
const logo = 'https://orvane.org/api/data/imagefiles/logo.png';

/** What the drawn file holds; the file system's mock writes the address into what it downloads. */
const drawn = (url: string) => {
  const place = imageCache.placeOf(url);
  return place === url ? 'from the network' : new File(place).textSync();
};

it('keeps an event’s pictures until it leaves the device', async () => {
  await imageCache.load('tides', [plan, logo]);
  // The same picture gets a second copy in this event's folder, so removing the other event leaves
  // it drawable.
  await imageCache.load('dunes', [logo]);
  expect([drawn(plan), drawn(logo)]).toEqual([`mock:${plan}`, `mock:${logo}`]);

  imageCache.remove('tides');
  expect([drawn(plan), drawn(logo)]).toEqual(['from the network', `mock:${logo}`]);
  imageCache.remove('dunes');
  expect(drawn(logo)).toBe('from the network');
});

it('asks for a picture with encryption, also where its author has not', async () => {
  expect(imageCache.placeOf('http://orvane.org/seal.jpg')).toBe('https://orvane.org/seal.jpg');
});

it('draws no picture of which only a part came', async () => {
  // Leaves a partial file behind and then fails, as a broken connection would.
  const download = jest.spyOn(File, 'downloadFileAsync').mockImplementation(async (_, place) => {
    (place as File).write('half a pic');
    throw new Error('The connection broke.');
  });
  const onLoaded = jest.fn();
  await imageCache.load('tides', [plan], onLoaded);
  // The failed picture still counts as progress, 1 of 1.
  expect([drawn(plan), onLoaded.mock.calls]).toEqual(['from the network', [[1, 1]]]);
  // Removing any event makes the cache forget its names, so the next look reads the folders again
  // and must pass over the partial file.
  imageCache.remove('dunes');
  expect(drawn(plan)).toBe('from the network');

  download.mockRestore();
  await imageCache.load('tides', [plan]);
  expect(drawn(plan)).toBe(`mock:${plan}`);
});
