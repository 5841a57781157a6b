import { POST_METHOD } from '@/core/constants';
import { applyChange, Loader, useChange, useLoader, useLoadState } from '@/core/load';
import {
  CLEAR_EMAIL_ALERTS_URL,
  EMAIL_ALERTS_URL,
  SET_EMAIL_ALERTS_URL,
} from '@/core/request/endpoints';
import type { FetchErrorHandler } from '@/core/request/types';
import { useSession } from '@/ui/host/session';

/** One day's spreadsheet. */
export interface DailyFileLink {
  deal_date?: string;
  deal_url?: string;
}

/** The user's alert e-mails, with what the screens show beside them. */
export interface EmailAlertStatus {
  /** By the alert's key: whether the e-mail is on. */
  alertStatus?: Record<string, boolean | undefined>;
  dealsData?: DailyFileLink[];
  superstarData?: DailyFileLink[];
  /** Samples of the e-mails and spreadsheets. */
  urlsObj?: Record<string, string | undefined>;
  description_dict?: Record<string, string | undefined>;
}

export type AlertAction = 'set' | 'clear';
export type SetClearAlerts = (key: string, action: AlertAction) => void;

interface Options {
  /** Answers refused requests. */
  host: () => FetchErrorHandler | null | undefined;
  /** For the server's confirmations. */
  showToast: (message: string) => void;
  /** What a guest gets in place of a change. */
  showLogin?: () => void;
}

const NOTHING_KNOWN: EmailAlertStatus = {};

/**
 * The e-mail alert settings: `loader.load()` reads them, `setClearAlerts` changes one. The answer to
 * a change holds all settings, since one may change others.
 */
export function useEmailAlerts({ host, showToast, showLogin }: Options) {
  const { isGuestUser } = useSession().userState;
  const changes = useChange();
  const loader = useLoader(() => {
    const made: Loader<void, EmailAlertStatus> = new Loader<void, EmailAlertStatus>({
      request: ({ server }) =>
        server<EmailAlertStatus | undefined>({ path: EMAIL_ALERTS_URL }, ({ body }) =>
          body?.alertStatus ? body : (made.value ?? NOTHING_KNOWN),
        ),
      host,
      subject: 'emailAlerts',
    });
    return made;
  });

  const setClearAlerts: SetClearAlerts = (key, action) => {
    if (isGuestUser) {
      showLogin?.();
      return;
    }
    changes.send<EmailAlertStatus | undefined>({
      path: `${action === 'set' ? SET_EMAIL_ALERTS_URL : CLEAR_EMAIL_ALERTS_URL}${key}/`,
      method: POST_METHOD,
      // Its answer tells all of them.
      target: 'emailAlerts',
      subject: 'emailAlerts',
      loader,
      handler: host(),
      onDone: ({ head, body }) => {
        const alertStatus = body?.alertStatus ?? {};
        if (Object.keys(alertStatus).length === 0) return;
        applyChange(loader, (held) => ({ ...held, alertStatus }));
        if (head.statusDescription) showToast(head.statusDescription);
      },
    });
  };

  /** No settings before the first answer. */
  const settings = useLoadState(loader).value;
  return { loader, settings, isChanging: changes.isRunning, setClearAlerts };
}
