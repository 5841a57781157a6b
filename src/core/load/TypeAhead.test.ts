/*
 * Types into one `TypeAhead` on fake timers, with a list of the texts asked for and a flag that
 * says whether an answer is due.
 */
import { TypeAhead } from './TypeAhead';

test('the last text of a burst is asked for after a pause, at once while an answer is due', () => {
  jest.useFakeTimers();
  const asked: string[] = [];
  let isRunning = false;
  const typing = new TypeAhead({
    least: 2,
    waitMs: 500,
    isRunning: () => isRunning,
    ask: (text) => asked.push(text),
    clear: () => {},
  });
  for (const text of ['k', 'ke', 'kel']) typing.type(text);
  expect(asked).toEqual([]);
  jest.advanceTimersByTime(500);
  isRunning = true;
  typing.type('kelv');
  expect(asked).toEqual(['kel', 'kelv']);
  isRunning = false;
  typing.type('kelve');
  // One letter is below `least`, and its key has already cancelled the timer of 'kelve'.
  typing.type('k');
  jest.advanceTimersByTime(500);
  expect(asked).toEqual(['kel', 'kelv']);
  jest.useRealTimers();
});
