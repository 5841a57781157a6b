import { useEffect, useRef, useState } from 'react';
import { Image, Pressable, StyleSheet, Switch, Text, View } from 'react-native';
import { calcPriceTargetPercentage } from '@/core/format';
import { fontsize, hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { fontScale } from '@/platform/screen';
import { Tappable } from '@/platform/tappable';
import { WrappedTextInput } from '@/ui/widgets';
import { useLatest } from '../session';
import { SheetButton } from './controls';
import type { PriceTargetUpdate } from './stockAlertService';

export type PriceUpdate = Omit<PriceTargetUpdate, 'stockpk'>;

export interface PriceCardProps {
  title: string;
  /** The suggested price, shown while no alert is on. */
  value: string;
  /** The saved price; 0 when there is none. */
  selectedValue: number;
  minLimit?: number;
  maxLimit?: number;
  /** The alert is on at the server. */
  isActive: boolean;
  keyType: 'risesAbove' | 'fallsBelow';
  action: 'resetmax' | 'resetmin';
  isDecrement?: boolean;
  /** The last price, from which the quick buttons count. */
  originalPrice: number;
  onSwitchHandler: (update: PriceUpdate, onFailure: () => void) => void;
  showToast: (text: string) => void;
}

const TOO_HIGH = 'Alert price cannot be more than last price';
const TOO_LOW = 'Alert price cannot be less than last price';
const REPEAT_MS = 500;
/** The browser's switch has a colour of its own for a thumb that is on. */
const THUMB = { thumbColor: '#ffffff', activeThumbColor: '#ffffff' };

/** One target price: its switch, the price with a stepper, and percentages to choose from. */
export function PriceCard(props: PriceCardProps) {
  const { title, value, selectedValue, minLimit, maxLimit, isActive, keyType, action } = props;
  const [isOn, setOn] = useState(isActive);
  const [price, setPrice] = useState(isActive ? String(selectedValue) : value);
  const [canSave, setCanSave] = useState(false);
  const [hasQuickButtons, setQuickButtons] = useState(false);
  const latestPrice = useLatest(price);
  const isEditing = useLatest(canSave);
  const saved = useLatest({ isActive, price: String(selectedValue) });

  // biome-ignore lint/correctness/useExhaustiveDependencies: the end of typing changes no price
  useEffect(() => {
    // What is being typed stays, whatever an answer brings that comes late.
    if (isEditing.current) return;
    setPrice(isActive ? String(selectedValue) : value);
    setOn(isActive);
  }, [value, selectedValue, isActive]);

  const edit = () => {
    setOn(true);
    setCanSave(true);
    setQuickButtons(true);
  };

  /** After a refusal the server still watches what it did before. */
  const restore = () => {
    if (isEditing.current) return;
    setOn(saved.current.isActive);
    if (saved.current.isActive) setPrice(saved.current.price);
  };

  const flipSwitch = (isNowOn: boolean) => {
    if (isNowOn) {
      edit();
      return;
    }
    setOn(false);
    setPrice(value);
    setCanSave(false);
    setQuickButtons(false);
    props.onSwitchHandler({ [keyType]: price, action }, restore);
  };

  const step = (direction: 1 | -1) => {
    edit();
    const current = Number.parseFloat(latestPrice.current) || 0;
    const isAtLimit =
      direction > 0
        ? maxLimit !== undefined && current >= maxLimit - 1
        : minLimit !== undefined && current - 1 <= minLimit;
    if (isAtLimit && selectedValue) {
      setPrice(String(selectedValue));
      return;
    }
    const next = Math.round(current * 100) / 100 + direction;
    if (next < 0) return;
    if (next !== 0 && direction > 0 && maxLimit !== undefined && next > maxLimit) {
      props.showToast(TOO_HIGH);
    } else if (next !== 0 && direction < 0 && minLimit !== undefined && next < minLimit) {
      props.showToast(TOO_LOW);
    } else {
      setPrice(next.toFixed(2));
    }
  };

  const save = () => {
    const number = Number(price);
    if (!(number > 0)) {
      props.showToast('Enter valid price');
      return;
    }
    if (minLimit !== undefined && number < minLimit) {
      props.showToast(TOO_LOW);
      return;
    }
    if (maxLimit !== undefined && number > maxLimit) {
      props.showToast(TOO_HIGH);
      return;
    }
    setCanSave(false);
    setQuickButtons(false);
    props.onSwitchHandler({ [keyType]: price }, restore);
  };

  return (
    <View style={styles().card}>
      <View style={styles().titleRow}>
        <Text style={styles().title}>{title}</Text>
        <Switch
          accessibilityLabel={title}
          value={isOn}
          onValueChange={flipSwitch}
          trackColor={{ true: newColors.ACCENT_GREEN, false: newColors.GREYSCALE_70 }}
          {...THUMB}
          style={styles().switch}
        />
      </View>
      <View style={styles().priceRow}>
        <StepButton name={`Lower the price: ${title}`} picture="minus" onStep={() => step(-1)} />
        <WrappedTextInput
          accessibilityLabel={`${title}: price`}
          keyboardType="numeric"
          value={price}
          onFocus={edit}
          onChangeText={(text: string) => {
            setPrice(text.replace(/[^0-9.]/g, ''));
            edit();
          }}
          style={styles().input}
        />
        <StepButton name={`Raise the price: ${title}`} picture="plus" onStep={() => step(1)} />
        <SheetButton label="Save" isDisabled={!canSave} onPress={save} style={styles().save} />
      </View>
      {hasQuickButtons ? (
        <PriceRoundedButtonList
          isDecrement={props.isDecrement}
          isActive={isActive}
          originalPrice={props.originalPrice}
          onClick={(suggested) => {
            setPrice(suggested);
            setCanSave(true);
            setOn(true);
          }}
        />
      ) : null}
    </View>
  );
}

interface StepButtonProps {
  name: string;
  picture: 'minus' | 'plus';
  onStep: () => void;
}

/** Takes one step at once and goes on while it is held. */
function StepButton({ name, picture, onStep }: StepButtonProps) {
  const latest = useLatest(onStep);
  const repeat = useRef<ReturnType<typeof setInterval>>(undefined);
  const wasTouched = useRef(false);
  const stop = () => clearInterval(repeat.current);

  useEffect(() => () => clearInterval(repeat.current), []);

  return (
    <Tappable
      accessibilityRole="button"
      accessibilityLabel={name}
      hitSlop={4}
      onPressIn={() => {
        wasTouched.current = true;
        stop();
        latest.current();
        repeat.current = setInterval(() => latest.current(), REPEAT_MS);
      }}
      onPressOut={stop}
      onPress={() => {
        // A screen reader presses without touching.
        if (!wasTouched.current) latest.current();
        wasTouched.current = false;
      }}
      style={({ pressed }) => [styles().step, pressed && styles().pressed]}
    >
      <Image
        source={picture === 'minus' ? icons.subtractLightBlue : icons.addLightBlue}
        style={styles().stepPicture}
      />
    </Tappable>
  );
}

interface PriceRoundedButtonListProps {
  isDecrement?: boolean;
  isActive: boolean;
  originalPrice: number;
  onClick: (price: string) => void;
}

function PriceRoundedButtonList({
  isDecrement = false,
  isActive,
  originalPrice,
  onClick,
}: PriceRoundedButtonListProps) {
  const suggested = isDecrement ? 5 : 20;
  const [chosen, setChosen] = useState(isActive ? undefined : suggested);
  return (
    <View style={styles().quickButtons}>
      {[5, 10, 15, 20].map((percentage) => (
        <RoundedButton
          key={percentage}
          label={`${isDecrement ? '-' : '+'}${percentage}\u00a0%`}
          isActive={chosen === percentage}
          onClick={() => {
            setChosen(percentage);
            const { priceFormatted } = calcPriceTargetPercentage(
              percentage,
              isDecrement,
              originalPrice,
            );
            onClick(priceFormatted);
          }}
        />
      ))}
    </View>
  );
}

interface RoundedButtonProps {
  label: string;
  isActive: boolean;
  onClick: () => void;
}

function RoundedButton({ label, isActive, onClick }: RoundedButtonProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      aria-selected={isActive}
      onPress={onClick}
      style={({ pressed }) => [
        styles().rounded,
        isActive && styles().activeRounded,
        pressed && styles().pressed,
      ]}
    >
      <Text
        numberOfLines={1}
        style={[styles().roundedText, isActive && styles().activeRoundedText]}
      >
        {label}
      </Text>
    </Pressable>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    card: { marginTop: hp(2.4) },
    titleRow: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
    title: { ...typographyStyles.medium[15], color: newColors.GREYSCALE_100 },
    switch: { transform: [{ scale: 0.8 }] },
    priceRow: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      alignItems: 'center',
      rowGap: hp(1),
      marginTop: hp(1),
    },
    step: {
      width: 44,
      height: 44,
      justifyContent: 'center',
      alignItems: 'center',
      borderRadius: 22,
      backgroundColor: newColors.ACCENT_BLUE_10,
    },
    stepPicture: {
      width: wp(4.8),
      height: wp(4.8),
      resizeMode: 'contain',
      tintColor: newColors.ACCENT_BLUE,
    },
    input: {
      ...typographyStyles.medium[16],
      flexGrow: 1,
      // Room for a price of seven digits.
      width: fontsize[16] * fontScale() * 4.5,
      minHeight: 44,
      marginHorizontal: wp(2),
      textAlign: 'center',
      color: newColors.GREYSCALE_100,
      borderBottomWidth: 1,
      borderBottomColor: newColors.GREYSCALE_70,
    },
    save: { marginLeft: wp(4.27), flexGrow: 0.2 },
    quickButtons: { flexDirection: 'row', flexWrap: 'wrap', gap: wp(3), marginTop: hp(1.6) },
    rounded: {
      minWidth: wp(16),
      minHeight: hp(6),
      paddingHorizontal: wp(2),
      justifyContent: 'center',
      alignItems: 'center',
      borderRadius: hp(3),
      borderWidth: StyleSheet.hairlineWidth,
      borderColor: newColors.GREYSCALE_70,
      backgroundColor: newColors.GREYSCALE_0,
      boxShadow: '0px 1px 4px rgba(0, 0, 0, 0.2)',
    },
    activeRounded: { backgroundColor: newColors.ACCENT_BLUE_10 },
    pressed: { opacity: 0.7 },
    roundedText: {
      ...typographyStyles.medium[13],
      color: newColors.GREYSCALE_100,
      textTransform: 'uppercase',
    },
    activeRoundedText: { color: newColors.ACCENT_BLUE },
  }),
);
