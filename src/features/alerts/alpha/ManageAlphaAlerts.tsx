import { type ReactNode, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { GET_METHOD, POST_METHOD } from '@/core/constants';
import {
  applyChange,
  type Changes,
  isChanging,
  Loader,
  useChange,
  useIsChanging,
  useLoader,
  useLoadState,
} from '@/core/load';
import { MANAGE_ALPHA_ALERTS_URL } from '@/core/request/endpoints';
import type { Id } from '@/core/types';
import { LoadingView, LoadScroll } from '@/ui/widgets';
import type { AlphaAlertsProps } from '../types';
import { AlertCategoryCard } from './AlertCategoryCard';
import { AlertsStockGroupDropdown, useStockGroups } from './AlertsStockGroupDropdown';
import {
  type AlphaAlertBox,
  type AlphaAlertCategory,
  type AlphaAlertSettings,
  activeKeysOf,
  countsOf,
  withAlert,
  withFrequency,
} from './alphaAlerts';
import { type AlphaAlertStockGroup, toStockGroupList } from './universes';

interface ManageAlphaAlertsProps extends Omit<AlphaAlertsProps, 'isSelected'> {
  isActive: boolean;
  /** The pills. */
  header: ReactNode;
  showToast: (text: string) => void;
}

/** How often an alert looks, in hours, when it is turned on. */
const USUAL_FREQUENCY = 24;

const TARGET = 'alphaAlerts';

/**
 * Each change sends the universes along, as the page knows them: one that was made before the page
 * was opened anew may have changed them, which only the renewed settings tell.
 */
const mustWait = (loader: Loader<void, AlphaAlertSettings>): boolean =>
  isChanging(TARGET) || loader.getState().running === 'renew';

interface AlphaAlertChange {
  postdata: { screen_pk: Id; frequency: number }[];
  action: 'add' | 'delete';
  stock_group_list: AlphaAlertStockGroup[];
}

/** Which of the server's alerts the user gets, how often, and about which stocks. */
export function ManageAlphaAlerts(props: ManageAlphaAlertsProps) {
  const { isActive, header, baseRef, toolbarStateHandler, showToast } = props;
  const changes = useChange();
  const [open, setOpen] = useState<Record<string, boolean>>({});
  const loader = useLoader(
    () =>
      new Loader<void, AlphaAlertSettings>({
        request: ({ server }) =>
          server<AlphaAlertSettings | undefined>(
            { path: MANAGE_ALPHA_ALERTS_URL, method: GET_METHOD },
            ({ body }) => body ?? {},
          ),
        host: () => ({ ...baseRef, showToast }),
        subject: 'alphaAlerts',
      }),
  );
  const isRunning = useIsChanging(TARGET);
  const isRenewing = useLoadState(loader).running === 'renew';
  useEffect(() => {
    if (isActive && !loader.value) loader.load();
  }, [isActive, loader]);
  if (!isActive) return null;
  return (
    <View style={styles.fill}>
      <LoadScroll loader={loader} header={header} onScroll={toolbarStateHandler} underMenu>
        {(settings) => (
          <AlphaAlerts
            {...props}
            settings={settings}
            loader={loader}
            changes={changes}
            open={open}
            onOpen={(heading) => setOpen((held) => ({ ...held, [heading]: !held[heading] }))}
          />
        )}
      </LoadScroll>
      {(isRunning || isRenewing) && <LoadingView />}
    </View>
  );
}

interface SettingsProps extends ManageAlphaAlertsProps {
  settings: AlphaAlertSettings;
  loader: Loader<void, AlphaAlertSettings>;
  changes: Changes;
  /** The categories that are open, by their headings. */
  open: Record<string, boolean>;
  onOpen: (heading: string) => void;
}

/** Stands as long as the settings do: another user's choice of stocks goes with his settings. */
function AlphaAlerts(props: SettingsProps) {
  const { settings, loader, changes, open, onOpen, showToast, baseRef, userState } = props;
  const stockGroups = useStockGroups(settings);

  const send = (
    change: Omit<AlphaAlertChange, 'stock_group_list'>,
    apply: (held: AlphaAlertSettings) => AlphaAlertSettings,
    onFailure?: () => void,
  ) =>
    !mustWait(loader) &&
    changes.send({
      path: MANAGE_ALPHA_ALERTS_URL,
      method: POST_METHOD,
      handler: baseRef,
      target: TARGET,
      subject: 'alphaAlerts',
      loader,
      fields: {
        ...change,
        // The server keeps the universes with every change.
        stock_group_list: toStockGroupList(stockGroups.inForce),
      } satisfies AlphaAlertChange,
      onDone: ({ head }) => {
        applyChange(loader, apply);
        if (head.statusDescription) showToast(head.statusDescription);
      },
      onFailure,
    });

  const alertButtonClick = (category: AlphaAlertCategory, box: AlphaAlertBox, pk: Id) => {
    if (userState.isGuestUser) {
      baseRef.showLogin();
      return;
    }
    const isOn = !settings.activeAlerts?.includes(pk);
    send(
      {
        postdata: [{ screen_pk: pk, frequency: USUAL_FREQUENCY }],
        action: isOn ? 'add' : 'delete',
      },
      (held) => withAlert(held, category, box, pk, isOn),
    );
  };

  const setFrequency = (box: AlphaAlertBox, frequency: number) => {
    const counts = countsOf(settings, box);
    if (!counts) return;
    const keys = activeKeysOf(settings, box);
    const isTaken =
      keys.length === 0 ||
      send(
        { postdata: keys.map((screen_pk) => ({ screen_pk, frequency })), action: 'add' },
        (held) => withFrequency(held, box, frequency),
        () => loader.patch((held) => withFrequency(held, box, counts.defFreq)),
      );
    // Shown at once; after a failure the pill that is in force returns.
    if (isTaken) loader.patch((held) => withFrequency(held, box, frequency));
  };

  return (
    <>
      <AlertsStockGroupDropdown {...props} stockGroups={stockGroups} />
      {settings.CATEGORY_SCREENERS?.map((category) => (
        <AlertCategoryCard
          key={category.module_slug}
          category={category}
          settings={settings}
          isOpen={!!open[category.module_heading]}
          onOpen={() => onOpen(category.module_heading)}
          onAlert={(box, pk) => alertButtonClick(category, box, pk)}
          onFrequency={setFrequency}
        />
      ))}
    </>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
