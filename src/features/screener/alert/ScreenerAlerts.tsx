/*
 * Shows a sheet with three fields for the alert of a screener and sends what stands in them to the
 * server. `makeAlertForm` derives the lists and start values from the props on each render, and
 * the user's picks are laid over them as long as they belong to the alert on display. Saving and
 * removing both go through `submit`. The saved alert is handed to the parent by `onChange`, and
 * the form follows once it comes back as `alertData`.
 */
import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { isChanging, type LoadFailure, sendChange, useIsChanging } from '@/core/load';
import { hp, newColors, themed, wp } from '@/core/theme';
import { useLatest } from '@/ui/host/session';
import { SheetButton } from '@/ui/host/sheets/controls';
import { useTimers } from '@/ui/host/timers';
import {
  ModalBox,
  RetryLine,
  SheetFrame,
  type SheetHandle,
  SVScrollView,
  type ToastHandle,
} from '@/ui/widgets';
import { type AlertBody, alertChange, alertTarget, DISABLE, toAlert } from '../screenerService';
import type { ScreenerAlertRecord } from '../types';
import { type AlertChoice, type AlertOffer, makeAlertForm } from './alertChoice';
import { SelectField } from './SelectField';

export interface ScreenerAlertsHandle {
  /** Opens and closes the sheet. */
  readonly RBSheet: SheetHandle;
}

export interface ScreenerAlertsProps extends AlertOffer {
  ref?: Ref<ScreenerAlertsHandle>;
  /** The screener's name. */
  name?: string;
  alertData?: ScreenerAlertRecord;
  /** Gets the alert as the server has saved it. */
  onChange?: (alert: ScreenerAlertRecord) => void;
  coverScreen?: boolean;
  /** The alert is still being asked for. */
  isLoading?: boolean;
  /** Why the alert is not known: the form would be empty. */
  failure?: LoadFailure;
  onRetry?: () => void;
}

const FIELDS = { interval: 'Interval', group: 'Stock Universe', criteria: 'Alert Type' } as const;
/**
 * The fields are drawn in the order of the keys in `FIELDS`. These keys also index `entries` and
 * `choice`, so they must match those of `AlertChoice`.
 */
const FIELD_NAMES = Object.keys(FIELDS) as (keyof typeof FIELDS)[];

const TOAST_MS = 1000;
/**
 * Has no `screenId`, so the form gets empty lists and `submit` stops at its first check.
 */
const NO_ALERT: ScreenerAlertRecord = {};

/** What the user has picked belongs to one screener, and to its alert as it was then. */
const stateOf = ({ screenId, currentFreq }: ScreenerAlertRecord) =>
  `${screenId} ${currentFreq || ''}`;

/** Sets, changes or removes the alert of a screener. */
export function ScreenerAlerts(props: ScreenerAlertsProps) {
  const { ref, name = '', alertData = NO_ALERT, onChange, coverScreen, failure } = props;
  const box = useRef<SheetHandle>(null);
  const toast = useRef<ToastHandle>(null);
  const timers = useTimers();
  // Read when an answer arrives, by which time the props may be those of another screener.
  const latest = useLatest({ onChange, screenId: alertData.screenId });
  /** The sheet is about to close. */
  const isSaved = useRef(false);
  useImperativeHandle(ref, () => ({
    RBSheet: {
      // A close still pending from a failed save would shut the sheet just opened, so the timers
      // go first. Nothing else resets `isSaved`; without that, `submit` would stay blocked after
      // the first success.
      open: () => {
        timers.clear();
        isSaved.current = false;
        box.current?.open();
      },
      close: () => box.current?.close(),
    },
  }));

  const { screenId } = alertData;
  const target = alertTarget(screenId);
  const isSaving = useIsChanging(target);
  const state = stateOf(alertData);
  // Picks aren't cleared when the alert changes. They simply stop matching `state`, and count
  // again if the same screener comes back with the same frequency.
  const [picked, setPicked] = useState<{ state?: string; choice: AlertChoice }>({ choice: {} });
  const { entries, start, isGroupFixed } = makeAlertForm(alertData, props);
  // A pick of `undefined` still overrides the start value, so a field whose mark was taken away
  // stays empty and `submit` asks for it.
  const choice = { ...start, ...(picked.state === state && picked.choice) };

  const closeDialog = () => box.current?.close();

  const submit = (sent: AlertChoice) => {
    const { interval, group, criteria } = sent;
    if (!screenId || !interval || !group || !criteria) {
      toast.current?.show('Please select all inputs', TOAST_MS);
      return;
    }
    const alert = {
      screenerId: screenId,
      frequency: interval.id,
      criteria: criteria.id,
      groupId: group.id,
    };
    // `isChanging` is asked at the moment of the press, as `isSaving` dates from the last render
    // and could miss a quick second tap. `isSaved` covers the time between success and the closing
    // of the sheet.
    if (isSaved.current || isChanging(target)) return;
    timers.clear();
    // The sheet may have been opened for another screener since.
    const isShown = () => latest.current.screenId === screenId;
    sendChange<AlertBody>({
      ...alertChange(alert),
      // The parent hears of the saved alert even if the sheet now shows another screener; what
      // follows the `isShown` check touches the sheet and must not run then.
      onDone: ({ head, body }) => {
        const saved = toAlert(body);
        if (Object.keys(saved).length > 0) latest.current.onChange?.(saved);
        if (!isShown()) return;
        isSaved.current = true;
        // Stored under the state the alert will have once the parent passes it back. Going from
        // weekly to daily on screener 7 changes the key from `7 weekly` to `7 daily`; under the
        // old key the picks would be dropped. After a removal this keeps "Disable Alert" in the
        // field in place of the start value.
        setPicked({ state: stateOf({ ...alertData, ...saved }), choice: sent });
        toast.current?.show(head.statusDescription || 'Alert saved', TOAST_MS, closeDialog);
      },
      // Long enough to read why.
      onFailure: () => {
        if (isShown()) timers.later(closeDialog, TOAST_MS);
      },
    });
  };

  /** Until the server has removed it, the alert looks as it is. */
  const remove = () => submit({ ...choice, interval: entries.interval[0] });

  // With "Disable Alert" picked by hand the button goes away, as Submit then sends the same
  // removal.
  const canRemove = Boolean(alertData.currentFreq) && choice.interval?.id !== DISABLE;
  return (
    <ModalBox ref={box} height="55%" coverScreen={coverScreen} swipeArea={SWIPE_AREA}>
      <SheetFrame
        title={`Set up alerts for ${name}`}
        titleLines={2}
        onClose={closeDialog}
        isLoading={isSaving || props.isLoading}
        toastRef={toast}
        toastPosition="top"
      >
        {failure ? (
          <RetryLine message={failure.message} onRetry={() => props.onRetry?.()} />
        ) : (
          <>
            <SVScrollView contentContainerStyle={styles().fields}>
              {FIELD_NAMES.map((field) => (
                <SelectField
                  key={field}
                  label={FIELDS[field]}
                  entries={entries[field]}
                  chosen={choice[field]}
                  isDisabled={field === 'group' && isGroupFixed}
                  onChoose={(entry) => setPicked({ state, choice: { ...choice, [field]: entry } })}
                />
              ))}
            </SVScrollView>
            <View style={styles().buttons}>
              <SheetButton label="Submit" style={styles().button} onPress={() => submit(choice)} />
              {canRemove && (
                <SheetButton
                  label="Remove Alert"
                  isOutlined
                  style={styles().button}
                  onPress={remove}
                />
              )}
            </View>
          </>
        )}
      </SheetFrame>
    </ModalBox>
  );
}

/** The header; further down the fields scroll. */
const SWIPE_AREA = 64;

/**
 * `flexGrow` lets a lone Submit button fill the row and two buttons share the spare width.
 */
const styles = themed(() =>
  StyleSheet.create({
    fields: { paddingHorizontal: wp(4.27), paddingBottom: hp(2) },
    buttons: {
      flexDirection: 'row',
      // Large text leaves no room for both in one row.
      flexWrap: 'wrap',
      gap: wp(3.2),
      paddingHorizontal: wp(4.27),
      paddingVertical: hp(1.6),
      borderTopWidth: 1,
      borderTopColor: newColors.GREYSCALE_50_15,
    },
    button: { flexGrow: 1 },
  }),
);
