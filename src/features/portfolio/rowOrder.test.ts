/*
 * Pins the order that rows take when a new answer replaces those on screen.
 */
import { keepOrder } from './rowOrder';

// The columns are answer, shown and expected. In the first case 2 has gone from the answer and
// drops out.
it.each([
  ['new ones last, and none that is gone', [9, 1, 8, 3], [3, 2, 1], [3, 1, 9, 8]],
  ['none twice that a newer one has pushed to the next page', [1, 2, 2, 3], [1, 2], [1, 2, 3]],
  ['those without an id', [undefined, 1, undefined], [1], [1, undefined, undefined]],
])('keeps the order on screen: %s', (_what, answer, shown, expected) => {
  const toRows = (ids: unknown[]) => ids.map((id) => ({ obj: { id }, array: [] }));
  const kept = keepOrder(toRows(answer), toRows(shown));
  expect(kept.map(({ obj }) => obj.id)).toEqual(expected);
});
