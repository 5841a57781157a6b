import type { InfoEntry } from '@/ui/widgets';

/** What the information marks of the technicals tab explain. */
export const technicalInfos = {
  candleSticks: [
    {
      title: 'Candlesticks',
      description:
        'Candlesticks are graphical representations of price movements. Traders use them to judge whether a stock is moving into bullish or bearish territory.\n\nThis section contains end-of-day OHLC candles.',
    },
  ],
  beta: [
    {
      title: 'Beta',
      description:
        'Beta measures how volatile a stock is against the overall market. A value below one means that the stock is less volatile than the market, a value above one that it is more volatile. A negative beta means that it moves against the market.',
    },
  ],
  pivot: [
    {
      title: 'Resistance and Support',
      description:
        'These are price points at which trends can pause or reverse. Resistance is where an uptrend is expected to pause because supply is concentrated there. Support is where a downtrend is expected to pause because demand is concentrated there.',
    },
    {
      title: 'Pivot',
      description:
        'The pivot is the average of the high, low and closing prices of the previous trading day. Trading above it indicates bullishness, trading below it bearishness.',
    },
  ],
  momentum: [
    {
      title: 'Momentum Statistics',
      description:
        'Momentum looks at several technical indicators to judge whether a stock is technically in bullish territory, with a high momentum score, or in bearish territory, with a low one.',
    },
  ],
} satisfies Record<string, InfoEntry[]>;
