import { readPush } from './readPush';

const read = (additionalData?: unknown) =>
  readPush({
    notification: { notificationId: '1', body: 'Hi', additionalData: additionalData as object },
  });

test('only what is of the right form counts in a message', () => {
  expect(read({ openTargeted: 'n1', type: 'chat', event: 'e1' })).toMatchObject({
    ...{ kind: 'news', newsId: 'n1', eventId: 'e1' },
  });
  const comment = { type: 'comment', event: 'e1', object: 'SocialPost 512' };
  expect(read(comment)).toMatchObject({ kind: 'comment', postObject: 'SocialPost:512' });
  // Dots alone would lead the request elsewhere.
  expect(read({ ...comment, object: '..' }).postObject).toBeUndefined();
  for (const odd of [undefined, null, { type: 'constructor' }, { openNews: { a: 1 }, event: 7 }])
    expect(read(odd)).toMatchObject({ kind: 'chat', newsId: undefined, eventId: undefined });
});
