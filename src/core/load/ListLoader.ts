import { toNumber } from '@/core/format/numbers';
import { type Ask, Loader, type LoaderOptions, type Running } from './Loader';

/** One page as the server sent it, with whatever else belongs to the list. */
export type Page<Row, Extra = object, Next = number> = Extra & {
  rows: Row[];
  /** What the page after it is asked with; none after the last one. */
  next?: Next | null;
};

/**
 * The number of the page after the one that was asked for. A reply may name its own page, as a number
 * or as text; some services name the next one instead.
 */
export function pageAfter(asked: number, named: { own?: unknown; next?: unknown } = {}): number {
  const [own, next] = [named.own, named.next].map(toNumber);
  if (!Number.isNaN(next)) return next;
  return (Number.isNaN(own) ? asked : own) + 1;
}

export interface AskPage<Question, Value, Next> extends Ask<Question, Value> {
  /** What the page before has named; none for the first one. */
  next: Next | undefined;
}

interface ListOptions<Question, Row, Extra, Next>
  extends LoaderOptions<
    Question,
    Page<Row, Extra, Next>,
    AskPage<Question, Page<Row, Extra, Next>, Next>
  > {
  /**
   * What a row is about, for lists whose rows may move from one page to the next before that is asked
   * for. One that comes again keeps its place, with its newest figures.
   */
  idOf?: (row: Row) => unknown;
}

/** A server that goes on naming a next page without new rows is not asked for ever. */
const EMPTY_PAGES = 5;

/**
 * A list that comes in pages. No page is asked for twice, and none of an earlier question or refresh
 * joins the rows. What a page holds besides its rows replaces that of the page before.
 */
export class ListLoader<Question, Row, Extra = object, Next = number> extends Loader<
  Question,
  Page<Row, Extra, Next>,
  AskPage<Question, Page<Row, Extra, Next>, Next>
> {
  /** For lists that scrolling extends a few times only, however often they are drawn anew. */
  pagesByScroll = 0;

  constructor(override readonly options: ListOptions<Question, Row, Extra, Next>) {
    super(options);
  }

  get hasMore(): boolean {
    return (this.value?.next ?? undefined) !== undefined;
  }

  /** Asks for the next page, unless something is on its way or there is none. */
  more = (): void => {
    const { running } = this.state;
    if (!running) this.askNext(0);
    // It follows the renewal, whose rows may end elsewhere.
    else if (running === 'renew' && this.hasMore) this.set({ running: 'more' });
  };

  /** A renewed list reaches as far as the user had come. */
  protected override accept(
    running: Running,
    question: Question,
    page: Page<Row, Extra, Next>,
  ): void {
    const isShort = page.rows.length < this.rows.length && (page.next ?? undefined) !== undefined;
    if (running !== 'renew' || !isShort) {
      const isMoreWanted = running === 'renew' && this.state.running === 'more';
      super.accept(running, question, page);
      if (isMoreWanted) this.more();
      return;
    }
    this.send(
      question,
      {
        isSilent: true,
        answer: (more) => {
          const all = { ...page, ...more, rows: this.join(page.rows, more.rows) };
          if (all.rows.length > page.rows.length) this.accept(running, question, all);
          else super.accept(running, question, all);
        },
        fail: this.renewAgain,
      },
      { next: page.next as Next },
    );
  }

  /** A first page may be empty although others follow. */
  protected override arrived(page: Page<Row, Extra, Next>): void {
    super.arrived(page);
    if (page.rows.length === 0) this.askNext(1);
  }

  private askNext(emptyPages: number): void {
    const { value } = this.state;
    const question = this.state.question as Question;
    if (!value || !this.hasMore) return;
    if (!this.canAsk) {
      this.fail({ during: 'more', why: 'offline', message: '' }, question, false);
      return;
    }
    this.set({ running: 'more', failure: undefined });
    this.send(
      question,
      {
        answer: (page) => {
          const rows = this.join(this.rows, page.rows);
          const empty = rows.length === this.rows.length ? emptyPages + 1 : 0;
          const next = empty < EMPTY_PAGES ? page.next : undefined;
          const shown = this.state.value;
          const all = { ...shown, ...page, rows, next };
          const value = this.options.arrange?.(all, 'more', shown) ?? all;
          this.set({ value, running: undefined });
          if (empty > 0) this.askNext(empty);
        },
        fail: (failure) => this.fail({ ...failure, during: 'more' }, question, false),
      },
      { next: value.next as Next },
    );
  }

  private join(rows: readonly Row[], more: readonly Row[]): Row[] {
    const { idOf } = this.options;
    const all = [...rows, ...more];
    return idOf ? [...new Map(all.map((row) => [idOf(row) ?? row, row])).values()] : all;
  }

  get rows(): readonly Row[] {
    return this.state.value?.rows ?? [];
  }
}
