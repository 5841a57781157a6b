import { useImperativeHandle, useRef, useState } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { LOGIN_SIGNUP, POST_METHOD } from '@/core/constants';
import { applyChange, ListLoader, useLoader } from '@/core/load';
import { mapHeadersData } from '@/core/mapping';
import { USER_ACTIVE_ALERTS_URL } from '@/core/request/endpoints';
import { service } from '@/core/request/service';
import { colors, hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { TableColumn, TableRow } from '@/core/types';
import {
  type ScreenerAlertRecord,
  ScreenerAlerts,
  type ScreenerAlertsHandle,
  type ScreenerAlertsProps,
} from '@/features/screener';
import { Tappable } from '@/platform/tappable';
import { ImageButton, LoadList } from '@/ui/widgets';
import { Divider } from '../Divider';
import type { AlertsTabProps } from '../types';

interface ActiveAlert extends ScreenerAlertRecord {
  screenTitle?: string;
  iconURL?: string;
}

interface ActiveAlertsBody {
  alertHeaders?: TableColumn[];
  alertData?: TableRow[];
  allowedFreqList?: string[];
  allowedAlertCriteria?: string[];
  stockGroups?: ScreenerAlertsProps['stockGroups'];
  stockGroupsOrderList?: string[];
}

/** What an alert may be changed to. */
type Choices = Pick<
  ScreenerAlertsProps,
  'allowed' | 'criteria' | 'stockGroups' | 'stockGroupOrderList'
>;

const getActiveAlerts = service<
  [],
  ActiveAlertsBody | undefined,
  [alerts: ActiveAlert[], choices: Choices]
>({
  path: USER_ACTIVE_ALERTS_URL,
  method: POST_METHOD,
  event: 'none',
  result: ({ body }) => [
    mapHeadersData<ActiveAlert>(body?.alertHeaders, body?.alertData),
    {
      allowed: body?.allowedFreqList ?? [],
      criteria: body?.allowedAlertCriteria ?? [],
      stockGroups: body?.stockGroups ?? {},
      stockGroupOrderList: body?.stockGroupsOrderList ?? [],
    },
  ],
  failure: () => [[], {}],
});

/** The server refuses a list of no alerts with these words. */
const NONE_SET = 'No Active';

/** The screeners that the app watches for the user. */
export function AlertScreenerScreen(props: AlertsTabProps) {
  const { ref, isSelected, baseRef, toolbarStateHandler, navigation, userState } = props;
  const sheet = useRef<ScreenerAlertsHandle>(null);
  const [selectedScreener, setSelectedScreener] = useState<ActiveAlert>({});
  const loader = useLoader(
    () =>
      new ListLoader<void, ActiveAlert, { choices?: Choices }>({
        request: ({ session, signal, handler, answer, fail }) =>
          getActiveAlerts.ask(
            { ...session, signal, handler },
            [],
            (rows, choices) => answer({ rows, choices }),
            (message, status) => {
              const isNone =
                message.includes(NONE_SET) || (session.isGuestUser && status !== undefined);
              if (isNone) answer({ rows: [] });
              else fail(message);
            },
          ),
        host: () => baseRef,
        subject: 'screenerAlerts',
      }),
  );
  useImperativeHandle(ref, () => ({ getData: () => loader.load() }), [loader]);
  if (!isSelected) return null;

  const edit = (alert: ActiveAlert) => {
    setSelectedScreener(alert);
    sheet.current?.RBSheet.open();
  };

  /** The row stays until the next load, but opens with what has been saved. */
  const onChange = (saved: ScreenerAlertRecord) => {
    const merge = (alert: ActiveAlert) =>
      alert.screenId === saved.screenId ? { ...alert, ...saved } : alert;
    setSelectedScreener(merge);
    applyChange(loader, (held) => ({ ...held, rows: held.rows.map(merge) }));
  };

  return (
    <View style={styles().tab}>
      <LoadList
        loader={loader}
        renderItem={({ item }) => (
          <ScreenerRow
            alert={item}
            onPress={() =>
              navigation.navigate?.('ScreenerHistory', {
                screenPk: item.screenId,
                screenerName: item.screenTitle,
              })
            }
            onEdit={() => edit(item)}
          />
        )}
        ItemSeparatorComponent={Divider}
        empty={{
          imageSrc: require('@/assets/icons/alerts/screener-alert.png'),
          heading: userState.isGuestUser ? LOGIN_SIGNUP : 'You haven’t set up any Screener alerts',
          message:
            'Set up alerts on your preferred screeners and get updates on entries, exits and active stocks',
        }}
        onScroll={toolbarStateHandler}
        underMenu
      />
      <ScreenerAlerts
        ref={sheet}
        coverScreen
        name={selectedScreener.screenTitle}
        alertData={selectedScreener}
        {...loader.value?.choices}
        onChange={onChange}
      />
    </View>
  );
}

interface ScreenerRowProps {
  alert: ActiveAlert;
  onPress: () => void;
  onEdit: () => void;
}

function ScreenerRow({ alert, onPress, onEdit }: ScreenerRowProps) {
  const { iconURL } = alert;
  const title = alert.screenTitle ?? '';
  return (
    <View style={styles().row}>
      <Tappable
        style={({ pressed }) => [styles().screener, pressed && styles().pressed]}
        accessibilityRole="button"
        accessibilityLabel={`${title}, alert history`}
        onPress={onPress}
      >
        {iconURL ? (
          <Image source={{ uri: iconURL }} style={styles().picture} />
        ) : (
          <View style={styles().letters}>
            <Text style={styles().lettersText}>{title.slice(0, 2)}</Text>
          </View>
        )}
        <Text style={styles().title}>{title}</Text>
      </Tappable>
      <ImageButton
        source={icons.pencil}
        menuItem={styles().pencil}
        accessibilityLabel={`Edit alert of ${title}`}
        onPress={onEdit}
      />
    </View>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    tab: { flex: 1 },
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      paddingRight: wp(4.27),
      backgroundColor: colors.white,
    },
    pressed: { opacity: 0.6 },
    screener: {
      flex: 1,
      flexDirection: 'row',
      alignItems: 'center',
      minHeight: hp(11),
      paddingHorizontal: wp(4.27),
      paddingVertical: hp(1.2),
    },
    picture: { width: wp(7), height: wp(8), marginHorizontal: wp(3), resizeMode: 'contain' },
    letters: {
      minWidth: wp(13),
      minHeight: wp(14),
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: wp(2.13),
      backgroundColor: newColors.ACCENT_BLUE_0,
    },
    lettersText: { ...typographyStyles.medium[15], color: newColors.ACCENT_BLUE },
    title: {
      ...typographyStyles.medium[14],
      color: newColors.GREYSCALE_100,
      flex: 1,
      marginHorizontal: wp(4.27),
    },
    pencil: { width: wp(5.33), height: wp(5.33) },
  }),
);
