/*
 * Checks the two list helpers on small literal lists, with one element for each way that labelling
 * can go.
 */
import { labelizeNewElementFromArray, rotate } from './arrays';

it('labels what is new in a list, and keeps the labels that there are', () => {
  const prevArray = [
    { id: 1, text: 'old' },
    { id: 2 },
    { id: 3, isNew: true, isNewUpdatedAt: 'noon' },
  ];
  const newArray = [
    { id: 4, text: 'new' },
    { id: 3, text: 'changed' },
    { id: 1, text: 'changed' },
  ];
  const lists = { prevArray, newArray, labelKey: 'isNew', labelValue: true };
  // Id 4 is unknown and gets the label, id 3 hands on its old label and time, id 1 had no label
  // and gets none.
  expect(labelizeNewElementFromArray<{ id: number }>(lists)).toEqual([
    { id: 4, text: 'new', isNew: true, isNewUpdatedAt: expect.any(String) },
    { id: 3, text: 'changed', isNew: true, isNewUpdatedAt: 'noon' },
    { id: 1, text: 'changed' },
  ]);
});

it('turns a list', () => {
  expect([rotate([1, 2, 3, 4]), rotate([1, 2, 3], 2), rotate([1, 2], 0)]).toEqual([
    [2, 3, 4, 1],
    [3, 1, 2],
    [1, 2],
  ]);
});
