/*
 * Puts the managing of alerts and the list of fired ones under one pair of pills and one toast.
 * Both views stay mounted, and isActive, true for at most one of them, tells which is to show, so
 * the state that each holds outlives a change of pill or tab. The route's namespace picks the
 * pill.
 */
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { Toast, type ToastHandle } from '@/ui/widgets';
import { PillBar, useRoutePill } from '../PillBar';
import type { AlphaAlertsProps } from '../types';
import { AlphaAlertsTriggered } from './AlphaAlertsTriggered';
import { ManageAlphaAlerts } from './ManageAlphaAlerts';

const MANAGE = 'MANAGE';
const TRIGGERED = 'TRIGGERED';
const PILLS = [MANAGE, TRIGGERED];

/** The alerts that the server defines: which of them a user gets, and which have fired. */
export function AlphaAlertsScreen(props: AlphaAlertsProps) {
  const { isSelected, route } = props;
  const { params } = route;
  const [pill, setPill] = useRoutePill(
    params,
    params?.namespace === 'triggered-alert' ? TRIGGERED : MANAGE,
  );
  const toast = useRef<ToastHandle>(null);
  const body = {
    ...props,
    header: <PillBar options={PILLS} selectedOption={pill} onOptionSelection={setPill} />,
    // Reads the ref when it is called, so a text that comes while no toast is mounted is dropped
    // without an error.
    showToast: (text: string) => toast.current?.show(text),
  };
  return (
    <View style={[styles.screen, !isSelected && styles.hidden]}>
      <ManageAlphaAlerts {...body} isActive={isSelected && pill === MANAGE} />
      <AlphaAlertsTriggered {...body} isActive={isSelected && pill === TRIGGERED} />
      <Toast ref={toast} offset={180} />
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 }, hidden: { display: 'none' } });
