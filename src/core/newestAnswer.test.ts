import { NewestAnswer } from './newestAnswer';

test('only the answer to the latest question is heard, and none after it was dropped', () => {
  const heard: string[] = [];
  const newest = new NewestAnswer();
  const first = newest.next((text: string) => heard.push(text));
  const second = newest.next((text: string) => heard.push(text));
  second('second');
  first('first');
  newest.drop();
  second('late');
  expect(heard).toEqual(['second']);
});
