import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { getCountryConfigByCode } from '@/core/country';
import { failureTeller, OnceOnly, whileSameAsker } from '@/core/load';
import { addNewPortfolio } from '@/core/services/lists';
import type { AppDispatch } from '@/core/store';
import { loadPortfolio } from '@/core/store/loaders';
import { hp, themed } from '@/core/theme';
import type { CountryScreenConfig, SelectedStock } from '@/core/types';
import { addPortfolio } from '@/core/userLists';
import { SVCheckbox } from '@/ui/widgets';
import { useLatest, useSession } from '../session';
import type { PortfolioCreatedPayload } from '../types';
import { SheetButton, TextField } from './controls';
import { HostSheet, type HostSheetHandle } from './HostSheet';

export interface CreatePortfolioModalHandle {
  open(): void;
  closeDialog(): void;
}

interface CreatePortfolioModalProps {
  ref?: Ref<CreatePortfolioModalHandle>;
  /** With a stock of another country the portfolio is created on that country's side. */
  stock?: SelectedStock;
  countryConfig?: CountryScreenConfig;
  coverScreen?: boolean;
  onUpdate?: () => void;
  /** Called once the sheet has closed on a creation. */
  showPortfolioModal?: () => void;
}

export function CreatePortfolioModal(props: CreatePortfolioModalProps) {
  const { ref, stock, countryConfig, coverScreen } = props;
  const { baseURL, appToken, userState } = useSession();
  const dispatch = useDispatch<AppDispatch>();
  const latest = useLatest(props);
  const frame = useRef<HostSheetHandle>(null);
  const [name, setName] = useState('');
  const [description, setDescription] = useState('');
  const [autoAdjust, setAutoAdjust] = useState(true);
  const [isRefreshing, setRefreshing] = useState(false);
  const once = useRef(new OnceOnly()).current;

  useImperativeHandle(ref, () => ({
    open: () => {
      if (!isRefreshing) once.release();
      frame.current?.open();
    },
    closeDialog: () => frame.current?.close(),
  }));

  const createPortfolio = () => {
    Keyboard.dismiss();
    if (!baseURL) {
      frame.current?.showToast('Please try again');
      return;
    }
    if (!once.take()) return;
    setRefreshing(true);
    const tellFailure = failureTeller();
    const add = whileSameAsker((created: PortfolioCreatedPayload) => {
      addPortfolio(created, { name, description, autoAdjustBonus: autoAdjust });
      // The screen may be gone.
      if (!frame.current) return;
      latest.current.onUpdate?.();
      // Who has closed the sheet may be at another stock by now.
      const isSame = latest.current.stock?.stock_id === stock?.stock_id;
      if (!isSame || !frame.current.isOpen()) {
        once.release();
        return;
      }
      frame.current.close();
      latest.current.showPortfolioModal?.();
    });
    addNewPortfolio(
      baseURL,
      appToken,
      userState.token,
      name,
      description,
      autoAdjust,
      { country: getCountryConfigByCode(stock?.country).code },
      (isDone, answer) => {
        setRefreshing(false);
        if (!isDone) {
          once.release();
          tellFailure(answer);
          // Without an answer it may have come into being.
          dispatch(loadPortfolio(baseURL, appToken, userState.token));
          return;
        }
        add(answer);
      },
    );
  };

  return (
    <HostSheet
      ref={frame}
      height="50%"
      swipeArea={20}
      coverScreen={coverScreen}
      title="Create New Portfolio"
      isLoading={isRefreshing}
    >
      <TextField isRequired label="Enter Portfolio Title" value={name} onChangeText={setName} />
      <TextField
        label="Enter Portfolio Description"
        value={description}
        onChangeText={setDescription}
      />
      <View style={styles().checkbox}>
        <SVCheckbox
          checked={autoAdjust}
          label={countryConfig?.PORTFOLIO_MODAL_TEXT || 'Auto adjust bonus split'}
          onChangeHandler={setAutoAdjust}
        />
      </View>
      <SheetButton label="Create Portfolio" isDisabled={!name} onPress={createPortfolio} />
    </HostSheet>
  );
}

const styles = themed(() => StyleSheet.create({ checkbox: { marginVertical: hp(2.4) } }));
