// How a test makes the server misbehave.

export interface Rule {
  /** Part of the address, query included. */
  path: string;
  /** How many requests it answers before it is spent. */
  times: number;
  /** The reply's own status, with the usual envelope. */
  status?: number | string;
  statusDescription?: string;
  /** An error page with this HTTP status. */
  httpStatus?: number;
  /** Something that is no JSON. */
  rubbish?: boolean;
  delayMs?: number;
  /** Close the line without an answer. */
  drop?: boolean;
  /** The body of the reply, in place of the true one. */
  body?: unknown;
  /** Fields laid over the body of the true reply. */
  patch?: Record<string, unknown>;
}

let rules: Rule[] = [];

export const addRule = (fields: Record<string, unknown>): string | null => {
  if (typeof fields.path !== 'string' || !fields.path) return 'path is missing';
  const times = Number(fields.times ?? 1);
  if (!(times > 0)) return 'times is not a positive number';
  rules.push({ ...fields, path: fields.path, times });
  return null;
};

export const takeRule = (address: string): Rule | undefined => {
  const rule = rules.find((one) => address.includes(one.path));
  if (rule) {
    rule.times -= 1;
    if (rule.times <= 0) rules = rules.filter((one) => one !== rule);
  }
  return rule;
};

export const dropRules = (): void => {
  rules = [];
};
