/*
 * Checks that applyChange protects a local change from a late answer. The request only collects
 * its answer callbacks, so the test decides when each one arrives.
 */
import { Loader } from '@/core/load';
import { serve } from '@/core/testServer';
import { applyChange } from './useChange';

jest.mock('@/platform/http', () => ({ sendHttp: jest.fn() }));

test('a change outlives an answer that was on its way before it', () => {
  serve();
  const answers: ((value: string) => void)[] = [];
  const loader = new Loader<void, string>({ request: ({ answer }) => answers.push(answer) });
  loader.load();
  answers[0]('off');
  loader.refresh();
  applyChange(loader, () => 'on');
  answers[1]('off');
  expect(loader.value).toBe('on');
  // This third request is the one applyChange started because the refresh was still running. It
  // was asked after the change, so its answer may replace the value.
  answers[2]('on, as the server says');
  expect(loader.value).toBe('on, as the server says');
  loader.drop();
});
