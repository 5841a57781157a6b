import {
  ADD_HOLDING,
  complain,
  EDIT_ENTRY,
  EDIT_SALE,
  enter,
  errorLine,
  isComplete,
  messageOn,
  SELL_ENTRY,
  SELL_OLDEST_FIRST,
  type TradeEntries,
  type TradeFormRules,
  type TradeValues,
} from './tradeForms';

const DAY = new Date(2024, 2, 5);
const FULL: TradeValues = {
  stock: 'Solvantra Steel',
  portfolio: [7, 'Long term', 40],
  buyDate: DAY,
  sellDate: DAY,
  quantity: '10',
  buyPrice: '99.5',
  sellPrice: '120',
};

type Step = Partial<TradeValues> | 'send';

/** The form after the user has done this, one field at a time. */
const play = (form: TradeFormRules, before: Partial<TradeValues>, steps: Step[]): TradeEntries =>
  steps.reduce<TradeEntries>(
    (entries, step) => {
      if (step === 'send') return complain(form, entries) ?? entries;
      const [[field, value]] = Object.entries(step) as [keyof TradeValues, never][];
      return enter(form, entries, field, value);
    },
    { values: { ...FULL, ...before }, messages: {}, latest: '' },
  );

const nothingYet = { stock: '', portfolio: undefined, quantity: '', buyPrice: '' };

it.each<[string, TradeFormRules, Partial<TradeValues>, Step[], string]>([
  // A new record speaks of its first gap, and of none before it was touched.
  ['add: untouched', ADD_HOLDING, nothingYet, [], ''],
  ['add: sent empty', ADD_HOLDING, nothingYet, ['send'], 'Please select any stock.'],
  ['add: the first gap hides a later one', ADD_HOLDING, { stock: '' }, [{ quantity: '' }], ''],
  [
    'add: an emptied quantity',
    ADD_HOLDING,
    {},
    [{ quantity: '' }],
    'Please enter transaction quantity.',
  ],
  ['sell: all of it', SELL_OLDEST_FIRST, {}, [{ quantity: '40' }], ''],
  [
    'sell: more than there is',
    SELL_OLDEST_FIRST,
    {},
    [{ quantity: '40.5' }],
    'The quantity is exceeding than available.',
  ],
  [
    'sell: sent all the same',
    SELL_OLDEST_FIRST,
    {},
    [{ quantity: '41' }, 'send'],
    'exceeding than available.',
  ],
  [
    'sell: from a portfolio that holds less',
    SELL_OLDEST_FIRST,
    {},
    [{ portfolio: [8, 'Ideas', 5] }, 'send'],
    'exceeding than available.',
  ],
  [
    'sell: from a portfolio that nothing is known of',
    SELL_OLDEST_FIRST,
    { portfolio: [8, 'Ideas'] },
    ['send'],
    'exceeding than available.',
  ],
  ['sell: never filled in', SELL_ENTRY, { quantity: '' }, ['send'], 'Please enter sell quantity.'],
  ['sell: emptied', SELL_ENTRY, {}, [{ quantity: '' }], 'Please enter quantity.'],
  // What is read only in part would sell 12 shares in place of 12.5.
  [
    'sell: no number',
    SELL_ENTRY,
    {},
    [{ sellPrice: '12,5' }, 'send'],
    'Sell Price must be a number',
  ],
  ['edit: no number', EDIT_ENTRY, {}, [{ buyPrice: '.' }, 'send'], 'Buy Price must be a number'],
  ['add: no number', ADD_HOLDING, {}, [{ quantity: '12,5' }, 'send'], 'Quantity must be a number'],
  [
    'sell: more than there is, in groups',
    SELL_ENTRY,
    {},
    [{ quantity: '1,000' }, 'send'],
    'exceeding than available.',
  ],
  ['add: figures as the app writes them', ADD_HOLDING, {}, [{ buyPrice: '2,450.50' }, 'send'], ''],
  ['edit: a quantity beyond today’s', EDIT_ENTRY, {}, [{ quantity: '400' }, 'send'], ''],
  // A correction speaks of the latest change.
  ['edit sale: emptied', EDIT_SALE, {}, [{ buyPrice: '' }], 'Plaese enter buy price.'],
  ['edit sale: then another field', EDIT_SALE, {}, [{ buyPrice: '' }, { sellPrice: '7' }], ''],
  [
    'edit sale: sent all the same',
    EDIT_SALE,
    {},
    [{ sellPrice: '' }, { quantity: '' }, 'send'],
    'Please enter sell share.',
  ],
])('%s', (_name, form, before, steps, expected) => {
  const entries = play(form, before, steps);
  expect(errorLine(form, entries)).toBe(expected);
  if (expected) expect(isComplete(form, entries.values)).toBe(false);
});

it('marks an emptied field until it is filled, whatever the line says', () => {
  const entries = play(EDIT_SALE, {}, [{ buyPrice: '' }, { sellPrice: '7' }]);
  expect(messageOn(EDIT_SALE, entries, 'buyPrice')).not.toBe('');
  const filled = enter(EDIT_SALE, entries, 'buyPrice', '0');
  expect(messageOn(EDIT_SALE, filled, 'buyPrice')).toBe('');
  expect(isComplete(EDIT_SALE, filled.values)).toBe(true);
});
