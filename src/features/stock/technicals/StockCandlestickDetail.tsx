import { type Ref, useContext, useImperativeHandle, useRef, useState } from 'react';
import { Image, ImageBackground, StyleSheet, Text, View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { canOpenExternally, openExternally } from '@/platform/links';
import { Tappable } from '@/platform/tappable';
import { BottomSheet, SheetFrame, type SheetHandle, SVScrollView } from '@/ui/widgets';
import type { CandlestickPattern } from '../stockMappers';

export interface CandlestickDetailHandle {
  show(): void;
}

interface StockCandlestickDetailProps {
  ref?: Ref<CandlestickDetailHandle>;
  data?: CandlestickPattern;
}

/** Without an app or a browser for it, nothing happens. */
async function openVideo(url: string): Promise<void> {
  if (await canOpenExternally(url)) await openExternally(url).catch(() => {});
}

/** Explains one candlestick pattern. */
export function StockCandlestickDetail({ ref, data = {} }: StockCandlestickDetailProps) {
  const { name = '', description, significance, videourl } = data;
  const styles = themedStyles();
  const sheet = useRef<SheetHandle>(null);
  const insets = useContext(SafeAreaInsetsContext);
  useImperativeHandle(ref, () => ({ show: () => sheet.current?.open() }), []);
  // As the user leaves them, whatever pattern is opened next.
  const [isMeaningOpen, setMeaningOpen] = useState(true);
  const [isSignificanceOpen, setSignificanceOpen] = useState(false);
  return (
    <BottomSheet ref={sheet} height="100%" style={{ paddingTop: insets?.top }}>
      <SheetFrame title={name} titleLines={2} onClose={() => sheet.current?.close()}>
        <SVScrollView contentContainerStyle={styles.content}>
          <Chapter
            title="Meaning"
            text={description}
            isOpen={isMeaningOpen}
            onPress={() => setMeaningOpen(!isMeaningOpen)}
          />
          <Chapter
            title="Significance"
            text={significance}
            isOpen={isSignificanceOpen}
            onPress={() => setSignificanceOpen(!isSignificanceOpen)}
          />
          {videourl ? (
            <View style={styles.video}>
              <Tappable
                accessibilityRole="link"
                accessibilityLabel={`Video about ${name}`}
                onPress={() => void openVideo(videourl)}
              >
                <ImageBackground
                  source={require('@/assets/imgs/video-background.png')}
                  style={styles.thumbnail}
                >
                  <Image source={icons.youtubeLogo} style={styles.play} />
                </ImageBackground>
              </Tappable>
              <View style={styles.about}>
                <Text style={styles.text}>{name}</Text>
                <Image source={icons.youtubeLogo} style={styles.logo} />
              </View>
            </View>
          ) : null}
        </SVScrollView>
      </SheetFrame>
    </BottomSheet>
  );
}

interface ChapterProps {
  title: string;
  text?: string;
  isOpen: boolean;
  onPress: () => void;
}

function Chapter({ title, text, isOpen, onPress }: ChapterProps) {
  const styles = themedStyles();
  if (!text) return null;
  return (
    <View style={styles.chapter}>
      <Tappable
        style={styles.titleRow}
        accessibilityRole="button"
        accessibilityLabel={title}
        aria-expanded={isOpen}
        onPress={onPress}
      >
        <Text style={styles.title}>{title}</Text>
        <Image source={isOpen ? icons.arrowUpBlue : icons.arrowDownBlue} style={styles.arrow} />
      </Tappable>
      {isOpen && <Text style={styles.text}>{text}</Text>}
    </View>
  );
}

const themedStyles = themed(() =>
  StyleSheet.create({
    content: { paddingHorizontal: wp(4.27) },
    chapter: {
      paddingBottom: hp(1.48),
      borderBottomWidth: 1,
      borderBottomColor: newColors.GREYSCALE_10,
    },
    titleRow: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      minHeight: 48,
      marginTop: hp(1),
    },
    title: { ...typographyStyles.medium[16], color: newColors.GREYSCALE_100, flexShrink: 1 },
    arrow: {
      width: wp(4.27),
      height: wp(4.27),
      resizeMode: 'contain',
      tintColor: newColors.ACCENT_BLUE,
    },
    text: { ...typographyStyles.regular[14], color: newColors.GREYSCALE_100 },
    video: { flexDirection: 'row', marginTop: hp(2.46) },
    thumbnail: {
      width: wp(36),
      height: wp(20),
      alignItems: 'center',
      justifyContent: 'center',
    },
    play: { width: wp(8.53), height: wp(8.53), resizeMode: 'contain' },
    about: { flex: 1, marginLeft: wp(3.2) },
    logo: { width: wp(8.53), height: wp(6), resizeMode: 'contain', marginTop: hp(0.5) },
  }),
);
