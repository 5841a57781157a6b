import type { HttpResponse } from '@/platform/http';
import { refusalOf } from '@/platform/refusal';
import { readReply } from './reply';

const read = async (body: unknown) =>
  (await readReply({ json: async () => ({ head: { status: 0 }, body }) } as HttpResponse)).body;

it('leaves out empty records and rows, and takes null for missing, however deep', async () => {
  const cards = [null, { title: null, stocks: [{ id: 1 }, null] }];
  expect(await read({ cards, groups: { all: [null, [7], []] } })).toStrictEqual({
    cards: [{ title: undefined, stocks: [{ id: 1 }] }],
    groups: { all: [[7]] },
  });
});

it('keeps every cell below its column', async () => {
  const tableData = [
    [{ score: null }, null],
    [null, 5],
  ];
  expect(await read({ tableHeaders: [{ name: 'A' }, null], tableData })).toStrictEqual({
    tableHeaders: [{ name: 'A' }, { type: 'hidden' }],
    tableData,
  });
});

it('takes a list of nothing but an empty record for a missing one, not for "none"', async () => {
  expect(await read({ rows: [null], table: [[]], others: [] })).toEqual({ others: [] });
});

it('keeps the missing figures of a series in their places', async () => {
  expect(await read({ values: [3, null, 5] })).toEqual({ values: [3, null, 5] });
});

it.each([
  [{ x: ['bad'] }, undefined],
  [['Too short.', 'Too plain.'], 'Too short. Too plain.'],
  [[{ x: 'bad' }], undefined],
  [404, '404'],
  [' ', undefined],
  [null, undefined],
  ['Gone', 'Gone'],
])('hands on what the server says, here %j, as a text or not at all', async (said, text) => {
  const body = { msg: said, message: said, otp_response: said };
  const reply = { head: { status: 1, statusDescription: said }, body };
  const response = { json: async () => reply } as HttpResponse;
  expect(await readReply(response)).toEqual({
    head: { status: 1, statusDescription: text },
    body: { msg: text, message: text, otp_response: text },
  });
  expect(refusalOf({ head: { status: 1, statusDescription: said } })).toBe(
    text ?? 'Please try again',
  );
});
