/*
 * Checks the choice of a banner without rendering: first how the params of session and type
 * combine, then how a hosted video without an address is treated at different states of the live
 * session.
 */
import { bannerContentOf, type BannerItem } from './bannerContent';

/**
 * The `order` marks a session the server has told of; the one video is what the hosted case
 * expects.
 */
const loaded = {
  id: 640,
  order: 1,
  videoUrls: [{ id: '1', videoUrl: 'https://a.org/1.mp4' }],
};
const VIMEO = 'https://vimeo.com/123456';

const bannerOf = (params: BannerItem['params'], usual: BannerItem['params'] = {}) =>
  bannerContentOf({ id: 'a', params, objectType: { params: usual } }, loaded);

test('a banner takes from its type what the session leaves open', () => {
  // Null params end the search at once, while empty ones go on to the type's default picture.
  const cases: [ReturnType<typeof bannerOf>, object | undefined][] = [
    [bannerOf(null, { defaultBackgroundImage: 'usual' }), undefined],
    [bannerOf({}, { defaultBackgroundImage: 'usual' }), { kind: 'image', imageId: 'usual' }],
    [
      bannerOf({ backgroundType: 'image', backgroundUrl: 'qz://b' }, { backgroundImage: 'c' }),
      { kind: 'image', imageId: 'c', link: 'qz://b' },
    ],
    // A video that is missing leaves no place for the usual picture.
    [bannerOf({ backgroundType: 'video' }, { defaultBackgroundImage: 'usual' }), undefined],
    [
      bannerOf({ backgroundType: 'video', backgroundVideo: VIMEO }),
      expect.objectContaining({ kind: 'video' }),
    ],
    [
      bannerOf({ backgroundType: 'hostedVideo' }),
      { kind: 'recording', uri: 'https://a.org/1.mp4' },
    ],
  ];
  for (const [banner, expected] of cases) expect(banner).toEqual(expected);
});

test('the place of a hosted video is kept until its address is known, or that there is none', () => {
  const item = { id: 'a', params: { backgroundType: 'hostedVideo' } };
  expect(bannerContentOf(item, null)).toEqual({ kind: 'recording' });
  // Offline, say.
  expect(bannerContentOf(item, { videoUrls: [] })).toEqual({ kind: 'recording' });
  // With an `order` the empty list is final, and as the type has no default picture, nothing is
  // left to show.
  expect(bannerContentOf(item, { order: 1, videoUrls: [] })).toBeUndefined();
});
