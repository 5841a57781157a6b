import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, Text } from 'react-native';
import { newColors, themed, typographyStyles, wp } from '@/core/theme';
import { BottomSheet, SheetFrame, type SheetHandle, SVScrollView } from '@/ui/widgets';
import { RadioList } from '../RadioList';
import { FINANCIALS, type FundamentalRow, RATIOS, RESULTS } from './fundamentalData';

const titles: Record<string, string> = {
  [RESULTS]: 'Select a duration:',
  [FINANCIALS]: 'Select a financial:',
  [RATIOS]: 'Select a ratio:',
};

interface FundamentalBSheetProps {
  ref?: Ref<SheetHandle>;
  section: string;
  options: readonly string[];
  selected: string;
  onSelect: (option: string) => void;
}

/** The options of a section. Only the gallery shows these sheets. */
export function FundamentalBSheet(props: FundamentalBSheetProps) {
  const { ref, section, options, selected, onSelect } = props;
  const sheet = useRef<SheetHandle>(null);
  const close = () => sheet.current?.close();
  useImperativeHandle(ref, () => ({ open: () => sheet.current?.open(), close }));
  return (
    <BottomSheet ref={sheet} height={section === RATIOS ? '46%' : '30%'} closeOnDragDown={false}>
      <SheetFrame title={titles[section]} onClose={close}>
        <RadioList
          data={options}
          isSelected={(option) => option === selected}
          onPress={(option) => {
            onSelect(option);
            close();
          }}
        />
      </SheetFrame>
    </BottomSheet>
  );
}

export interface FundamentalInfoHandle {
  open(row: FundamentalRow): void;
}

/** Explains a ratio. */
export function FundamentalInfoBSheet({ ref }: { ref?: Ref<FundamentalInfoHandle> }) {
  const sheet = useRef<SheetHandle>(null);
  const [row, setRow] = useState<FundamentalRow>();
  useImperativeHandle(
    ref,
    () => ({
      open: (explained) => {
        setRow(explained);
        sheet.current?.open();
      },
    }),
    [],
  );
  return (
    <BottomSheet ref={sheet} height="40%" closeOnDragDown={false}>
      <SheetFrame title={row?.label} titleLines={3} onClose={() => sheet.current?.close()}>
        <SVScrollView contentContainerStyle={{ paddingHorizontal: wp(4.27) }}>
          <Text style={styles().text}>{row?.detail}</Text>
        </SVScrollView>
      </SheetFrame>
    </BottomSheet>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    text: { ...typographyStyles.regular[14], color: newColors.GREYSCALE_100 },
  }),
);
