import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import {
  Image,
  type ImageSourcePropType,
  Platform,
  Pressable,
  ScrollView,
  StyleSheet,
  Text,
  View,
  type ViewProps,
} from 'react-native';
import { useDispatch } from 'react-redux';
import { connection } from '@/core/connection';
import { getCountryConfigByCode } from '@/core/country';
import { OnceOnly } from '@/core/load';
import { addStockToPortfolio } from '@/core/services/lists';
import type { AppDispatch } from '@/core/store';
import { loadPortfolio } from '@/core/store/loaders';
import { colors, hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { PortfolioEntry, SelectedStock } from '@/core/types';
import { WrappedDateTimePickerModal } from '@/ui/widgets';
import { CountrySwitchRbSheet } from '@/ui/widgets/CountrySwitchRbSheet';
import { useLatest, useSession } from '../session';
import { stockIdOf } from '../stock';
import { useTimers } from '../timers';
import { FieldFrame, SheetButton, TextField } from './controls';
import { HostSheet, type HostSheetHandle } from './HostSheet';

export interface StockPortfolioModalHandle {
  /** Asks for the list of portfolios anew and slides the sheet up. */
  open(): void;
  /** Slides the sheet up with the portfolios it has. */
  slideUp(): void;
  closeDialog(): void;
  showPortfolioAdded(): void;
}

interface StockPortfolioModalProps {
  ref?: Ref<StockPortfolioModalHandle>;
  stock?: SelectedStock;
  portfolio?: PortfolioEntry[];
  coverScreen?: boolean;
  createNew: () => void;
  addedTo: () => void;
}

interface Purchase {
  portfolio?: PortfolioEntry;
  date: string;
  quantity: string;
  price: string;
}

const EMPTY: Purchase = { date: '', quantity: '', price: '' };

/** Records the purchase of one stock in one of the user's portfolios. */
export function StockPortfolioModal(props: StockPortfolioModalProps) {
  const { ref, stock, portfolio = [], coverScreen } = props;
  const { baseURL, appToken, userState, countryCode } = useSession();
  const dispatch = useDispatch<AppDispatch>();
  const latest = useLatest(props);
  const timers = useTimers();
  const frame = useRef<HostSheetHandle>(null);
  const countrySwitch = useRef<CountrySwitchRbSheet>(null);
  const [purchase, setPurchase] = useState(EMPTY);
  const [picking, setPicking] = useState<'portfolio' | 'date'>();
  const [listTop, setListTop] = useState(0);
  const [request, setRequest] = useState<'running' | 'recorded'>();
  const once = useRef(new OnceOnly()).current;

  const change = (part: Partial<Purchase>) => setPurchase((held) => ({ ...held, ...part }));
  const toggle = (picker: 'portfolio' | 'date') =>
    setPicking((open) => (open === picker ? undefined : picker));

  const closeDialog = () => {
    setPurchase(EMPTY);
    setPicking(undefined);
    setRequest(undefined);
    once.release();
    frame.current?.close();
  };

  useImperativeHandle(ref, () => ({
    open: () => {
      dispatch(loadPortfolio(baseURL, appToken, userState.token));
      frame.current?.open();
    },
    slideUp: () => frame.current?.open(),
    closeDialog,
    showPortfolioAdded: () => frame.current?.showToastWhenOpen('Portfolio added'),
  }));

  const answerFailure = () => {
    const { countryShortCode } = getCountryConfigByCode(countryCode);
    if (connection.isConnected && countryShortCode !== stock?.country) {
      countrySwitch.current?.open();
    } else {
      frame.current?.showToast('Please try again');
    }
  };

  const addToPortfolio = () => {
    const stockId = stock && stockIdOf(stock);
    if (!stockId || !purchase.portfolio || !purchase.date) return;
    const fault = findFault(purchase);
    if (fault || !baseURL) {
      frame.current?.showToast(fault ?? 'Please try again');
      return;
    }
    if (!once.take()) return;
    setRequest('running');
    addStockToPortfolio(
      baseURL,
      appToken,
      userState.token,
      purchase.portfolio[0],
      stockId,
      purchase.date,
      purchase.quantity,
      purchase.price,
      (answer) => {
        if (answer === false) {
          setRequest(undefined);
          once.release();
          answerFailure();
          return;
        }
        // The entries stay in sight for a moment; another tap must not buy the shares again.
        setRequest('recorded');
        latest.current.addedTo();
        frame.current?.showToast(answer?.msg || 'Added to portfolio');
        timers.later(closeDialog, 1000);
      },
    );
  };

  const createNewPortfolio = () => {
    props.createNew();
    closeDialog();
  };

  const isComplete = Boolean(
    purchase.portfolio && purchase.date && purchase.quantity && purchase.price,
  );

  return (
    <HostSheet
      ref={frame}
      height={Platform.OS === 'ios' ? '56%' : '58%'}
      swipeArea={80}
      coverScreen={coverScreen}
      title={stock ? `Add ${titleCode(stock)} to:` : undefined}
      onClosePress={stock ? closeDialog : false}
      isLoading={request === 'running'}
      footer={
        <>
          <WrappedDateTimePickerModal
            isVisible={picking === 'date'}
            onConfirm={(date: Date) => {
              setPicking(undefined);
              change({ date: dateText(date) });
            }}
            onCancel={() => setPicking(undefined)}
          />
          <CountrySwitchRbSheet ref={countrySwitch} />
        </>
      }
    >
      <View>
        <PickerField
          label="Select a Portfolio"
          value={purchase.portfolio?.[1]}
          isOpen={picking === 'portfolio'}
          picture={icons.chevronDown}
          turnsWhenOpen
          onPress={() => toggle('portfolio')}
          onLayout={({ nativeEvent: { layout } }) => setListTop(layout.y + layout.height)}
        />
        <PickerField
          label="Transaction Date"
          value={purchase.date}
          isOpen={picking === 'date'}
          picture={icons.datePicker}
          onPress={() => toggle('date')}
        />
        <View style={styles().pair}>
          <TextField
            isRequired
            label="Quantity"
            keyboardType="numeric"
            maxLength={7}
            value={purchase.quantity}
            onChangeText={(quantity) => change({ quantity })}
            style={styles().half}
          />
          <TextField
            isRequired
            label="Price"
            keyboardType="numeric"
            maxLength={7}
            value={purchase.price}
            onChangeText={(price) => change({ price })}
            style={styles().half}
          />
        </View>
        {picking === 'portfolio' ? (
          <PortfolioList
            portfolio={portfolio}
            top={listTop}
            onChoose={(entry) => {
              change({ portfolio: entry });
              setPicking(undefined);
            }}
            onCreateNew={createNewPortfolio}
          />
        ) : null}
      </View>
      <SheetButton
        label="Add to Portfolio"
        isDisabled={!isComplete || Boolean(request)}
        onPress={addToPortfolio}
        style={styles().button}
      />
    </HostSheet>
  );
}

/** A BSE code that the record has but leaves empty still wins over the name. */
function titleCode({ NSEcode, BSEcode, name }: SelectedStock): string {
  return NSEcode || (BSEcode ?? name ?? '');
}

/** The form in which the server keeps transaction dates: the day goes without a leading zero. */
function dateText(date: Date): string {
  const month = String(date.getMonth() + 1).padStart(2, '0');
  return `${date.getFullYear()}-${month}-${date.getDate()}`;
}

/** A decimal number as a whole; blanks alone count as 0. */
function readNumber(text: string): number {
  const trimmed = text.trim();
  if (trimmed && !/^[+-]?(\d+\.?\d*|\.\d+)$/.test(trimmed)) return Number.NaN;
  return Number(trimmed);
}

function findFault(purchase: Purchase): string | undefined {
  const quantity = readNumber(purchase.quantity);
  const price = readNumber(purchase.price);
  if (Number.isNaN(quantity)) return 'Quantity must be a number';
  if (quantity <= 0) return 'Enter valid quantity';
  if (Number.isNaN(price)) return 'Price must be a number';
  if (price <= 0) return 'Enter valid price';
  return undefined;
}

interface PickerFieldProps {
  label: string;
  value?: string;
  isOpen: boolean;
  picture: ImageSourcePropType;
  turnsWhenOpen?: boolean;
  onPress: () => void;
  onLayout?: ViewProps['onLayout'];
}

function PickerField({
  label,
  value,
  isOpen,
  picture,
  turnsWhenOpen,
  onPress,
  onLayout,
}: PickerFieldProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      aria-valuetext={value}
      aria-expanded={isOpen}
      onPress={onPress}
      onLayout={onLayout}
    >
      <FieldFrame isRequired label={label} isFocused={isOpen}>
        <Text style={styles().value} numberOfLines={1}>
          {value}
        </Text>
        <Image
          source={picture}
          style={[styles().picture, turnsWhenOpen && isOpen && styles().turned]}
        />
      </FieldFrame>
    </Pressable>
  );
}

interface PortfolioListProps {
  portfolio: PortfolioEntry[];
  top: number;
  onChoose: (entry: PortfolioEntry) => void;
  onCreateNew: () => void;
}

function PortfolioList({ portfolio, top, onChoose, onCreateNew }: PortfolioListProps) {
  return (
    <View style={[styles().list, { top }]}>
      <ScrollView keyboardShouldPersistTaps="always">
        {portfolio.map((entry) => (
          <Pressable
            key={entry[0]}
            accessibilityRole="button"
            accessibilityLabel={entry[1]}
            onPress={() => onChoose(entry)}
            style={({ pressed }) => [styles().listRow, pressed && styles().pressed]}
          >
            <Text style={styles().listText} numberOfLines={1}>
              {entry[1]}
            </Text>
          </Pressable>
        ))}
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="Create New Portfolio"
          onPress={onCreateNew}
          style={({ pressed }) => [styles().listRow, styles().footer, pressed && styles().pressed]}
        >
          <Text style={styles().createNew}>Create New Portfolio</Text>
        </Pressable>
      </ScrollView>
    </View>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    pair: { flexDirection: 'row', gap: wp(6) },
    half: { flex: 1 },
    button: { marginTop: hp(3.2) },
    value: { ...typographyStyles.medium[15], flex: 1, color: newColors.GREYSCALE_100 },
    picture: {
      width: wp(4.8),
      height: wp(4.8),
      resizeMode: 'contain',
      tintColor: newColors.ACCENT_BLUE,
    },
    turned: { transform: [{ rotate: '180deg' }] },
    list: {
      position: 'absolute',
      left: 0,
      right: 0,
      height: 160,
      minHeight: hp(15),
      maxHeight: hp(30),
      borderRadius: wp(1.07),
      borderWidth: StyleSheet.hairlineWidth,
      borderColor: newColors.GREYSCALE_70,
      backgroundColor: colors.white,
      boxShadow: '0px 2px 8px rgba(0, 0, 0, 0.2)',
    },
    listRow: { minHeight: 44, justifyContent: 'center', paddingHorizontal: wp(3.2) },
    pressed: { backgroundColor: newColors.GREYSCALE_10 },
    listText: { ...typographyStyles.medium[15], color: newColors.GREYSCALE_100 },
    footer: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: newColors.GREYSCALE_70 },
    createNew: { ...typographyStyles.semiBold[14], color: newColors.ACCENT_BLUE },
  }),
);
