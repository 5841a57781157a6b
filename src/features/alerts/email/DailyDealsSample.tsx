import { useRef } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { GET_METHOD } from '@/core/constants';
import { cardStyles, hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { requestStoragePermission } from '@/platform/download';
import { Tappable } from '@/platform/tappable';
import { checkWriteExternalStoragePermission, fileOpener, SVFileDownload } from '@/ui/host';
import { useSession } from '@/ui/host/session';
import type { DailyFileLink } from './useEmailAlerts';

interface DailyDealsSampleProps {
  data?: readonly DailyFileLink[] | null;
  title?: string;
  downloadText?: string;
  /** What a guest may see of it. */
  url?: string;
  showToast: (text: string) => void;
}

/** The spreadsheets of the last days; a guest gets a sample. */
export function DailyDealsSample({
  data,
  title = '',
  downloadText = 'Download Daily Report for',
  url,
  showToast,
}: DailyDealsSampleProps) {
  const { appToken, userState } = useSession();
  const running = useRef(new Set<string>()).current;

  const download = async (link: string | undefined) => {
    if (!link || running.has(link)) return;
    running.add(link);
    if (await checkWriteExternalStoragePermission()) {
      showToast('Downloading...');
      const open = fileOpener();
      await SVFileDownload(
        link,
        GET_METHOD,
        {},
        appToken,
        userState.token,
        ({ data: path }) => {
          showToast('File Downloaded');
          open(path);
        },
        (error) =>
          showToast(
            (error instanceof Error && error.message) ||
              'The file could not be downloaded. Please try again',
          ),
      );
    } else {
      showToast('Please allow files and media access.');
      await requestStoragePermission().catch(() => false);
    }
    running.delete(link);
  };

  if (!data?.length) return null;
  const lines = userState.isLoggedIn
    ? data.map(({ deal_date, deal_url }) => ({
        text: `${downloadText} ${deal_date ?? '-'}`,
        link: deal_url,
      }))
    : [{ text: 'Click to download a sample', link: url }];
  return (
    <View style={styles().section}>
      <Text style={styles().title} accessibilityRole="header">
        {title}
      </Text>
      <View style={[cardStyles.container, styles().card]}>
        {lines.map(({ text, link }) => (
          <Tappable
            key={text}
            style={({ pressed }) => [styles().line, pressed && styles().pressed]}
            accessibilityRole="button"
            accessibilityLabel={text}
            onPress={() => void download(link)}
          >
            <Image source={icons.excel} style={styles().icon} />
            <Text style={styles().text}>{text}</Text>
          </Tappable>
        ))}
      </View>
    </View>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    section: { alignItems: 'center', marginTop: hp(3) },
    title: {
      ...typographyStyles.medium[18],
      color: newColors.GREYSCALE_100,
      textAlign: 'center',
      marginBottom: hp(1.2),
    },
    card: { paddingHorizontal: wp(4.27), paddingVertical: hp(1) },
    line: { flexDirection: 'row', alignItems: 'center', minHeight: 44, paddingVertical: 6 },
    pressed: { opacity: 0.6 },
    icon: { width: wp(5.33), height: wp(5.33), marginRight: wp(3.2), resizeMode: 'contain' },
    text: { ...typographyStyles.regular[13], color: newColors.ACCENT_BLUE, flex: 1 },
  }),
);
