import type { FetchErrorHandler } from '@/core/request/types';

/**
 * The screen host for a form: it opens what a refusal asks for, such as the login sheet. What went
 * wrong is said once, by the form.
 */
export const withoutToast = (host?: FetchErrorHandler | null): FetchErrorHandler | null =>
  host ? { ...host, showToast: undefined } : null;
