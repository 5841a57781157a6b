import type { ServerRecord } from '@/core/types';

/** One metric of the catalogue, which is the same for all stocks. */
export interface MetricParam extends ServerRecord {
  value: string;
  /** What the user reads, and the name under which a list is saved. */
  label?: string;
  category?: string;
  /** Added since the list was last saved. */
  isAdded?: boolean;
}

export type MetricMap = ReadonlyMap<string, MetricParam>;

export interface MetricGroup {
  title: string;
  data: MetricParam[];
}

/** What the user has changed and not yet saved. */
export interface MetricEdits {
  /** The metrics added, newest first; after a drag, the whole list in its new order. */
  moved: MetricMap;
  removed: ReadonlySet<string>;
  /** Rows that were dragged. */
  dragged: ReadonlySet<string>;
}

export const NO_EDITS: MetricEdits = { moved: new Map(), removed: new Set(), dragged: new Set() };

const OTHERS = 'Others';

/** The catalogue comes as JSON text inside the reply. */
export function parseCatalogue(text: unknown): MetricMap {
  const metrics: MetricParam[] = text ? JSON.parse(String(text)) : [];
  return new Map(metrics.map((metric) => [metric.value, metric]));
}

/**
 * The list as the user has it before him: the saved one with his changes. That may be a newer one
 * than he has dragged: what it no longer holds is gone, unless he has added it himself.
 */
export function workingList(
  saved: readonly string[],
  catalogue: MetricMap,
  { moved, removed }: MetricEdits,
): MetricMap {
  const list = new Map<string, MetricParam>();
  for (const key of [...moved.keys(), ...saved]) {
    const known = catalogue.get(key);
    const changed = moved.get(key);
    if (list.has(key) || removed.has(key) || !(known || changed)) continue;
    if (!changed?.isAdded && !saved.includes(key)) continue;
    const title = known?.label ?? changed?.label ?? '';
    list.set(key, { ...known, ...changed, value: key, title });
  }
  return list;
}

export function addMetric(edits: MetricEdits, metric: MetricParam): MetricEdits {
  const removed = new Set(edits.removed);
  removed.delete(metric.value);
  const others = [...edits.moved].filter(([key]) => key !== metric.value);
  const added = { ...metric, isAdded: true };
  return { ...edits, removed, moved: new Map([[metric.value, added], ...others]) };
}

export function removeMetric(edits: MetricEdits, key: string): MetricEdits {
  const moved = new Map(edits.moved);
  moved.delete(key);
  return { ...edits, moved, removed: new Set([...edits.removed, key]) };
}

export function reorderMetrics(
  edits: MetricEdits,
  ordered: readonly MetricParam[],
  dropped: number,
): MetricEdits {
  const moved = new Map(ordered.map((metric) => [metric.value, metric]));
  return { ...edits, moved, dragged: new Set([...edits.dragged, ordered[dropped].value]) };
}

/** The catalogue by category, in the order of the names; what has no category comes last. */
export function groupMetrics(catalogue: MetricMap): MetricGroup[] {
  const groups = new Map<string, MetricParam[]>();
  for (const metric of catalogue.values()) {
    const title = metric.category || OTHERS;
    const group = groups.get(title);
    if (group) group.push(metric);
    else groups.set(title, [metric]);
  }
  const others = groups.get(OTHERS) ?? [];
  groups.delete(OTHERS);
  const named = [...groups].sort(([a], [b]) => (a < b ? -1 : 1));
  return [...named, [OTHERS, others] as const].map(([title, data]) => ({ title, data }));
}

/** The metrics whose names hold every typed word, in any order. */
export function searchMetrics(groups: readonly MetricGroup[], query: string): MetricGroup[] {
  const words = query.toLowerCase().split(' ');
  return groups
    .map(({ title, data }) => ({
      title,
      data: data.filter(({ label }) => {
        const name = (label ?? '').toLowerCase();
        return words.every((word) => name.includes(word));
      }),
    }))
    .filter(({ data }) => data.length > 0);
}

/** A name cut into pieces, with those that were typed marked. */
export function markWords(name: string, query: string): { text: string; isTyped: boolean }[] {
  const words = query.toLowerCase().split(' ').filter(Boolean);
  const lower = name.toLowerCase();
  const pieces: { text: string; isTyped: boolean }[] = [];
  let at = 0;
  while (at < name.length) {
    const word = words.find((it) => lower.startsWith(it, at));
    const text = name.slice(at, at + (word?.length ?? 1));
    const last = pieces[pieces.length - 1];
    if (last && !word && !last.isTyped) last.text += text;
    else pieces.push({ text, isTyped: word !== undefined });
    at += text.length;
  }
  return pieces;
}
