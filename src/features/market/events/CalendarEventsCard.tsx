/*
 * Draws one calendar event as a card that is a single link to the stock's screen, opened at its
 * corporate actions. It keeps no state and works from the event alone; missing parts become empty
 * text and are then left out of the label and the foot. As the whole card is the link, the name
 * line gets no press handler.
 */
import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { hp, type IconKey, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { RouteOpener } from '@/core/types';
import { NameLine } from '../NameLine';
import type { CalendarEvent } from './types';

/**
 * Looked up by the exact spelling. A kind without an entry gets no picture, and its name alone
 * fills the chip.
 */
const ICONS: Record<string, IconKey | undefined> = {
  Rights: 'results',
  Results: 'results',
  BoardMeet: 'boardMeeting',
  Dividend: 'dividend',
  Split: 'bonus',
  Bonus: 'bonus',
};

interface CalendarEventsCardProps {
  event: CalendarEvent;
  navigation: RouteOpener;
}

/** One event, which leads to the company's corporate actions. */
export function CalendarEventsCard({ event, navigation }: CalendarEventsCardProps) {
  const { stock_name, uiDateLabel } = event;
  // An empty kind finds no icon and leaves the chip without text.
  const eventSubType = event.eventSubType ?? '';
  // Drawn with its parts reversed, "2024-01-05" as "05-01-2024". An empty date stays empty when
  // reversed, so a dash is shown for it; the spoken label has the date as it came, or leaves it
  // out.
  const uiDate = event.uiDate ?? '';
  const icon = ICONS[eventSubType];
  // Filtering first avoids a loose dash: a purpose without remarks stands alone, and with neither
  // the foot isn't drawn.
  const foot = [event.purpose, event.remarks].filter(Boolean).join(' - ');
  // Does nothing if the navigation has no `push`. The event's type is sent in lower case,
  // "Dividend" as "dividend", and as empty text when missing.
  const open = () =>
    navigation.push?.('Stocks', {
      stockId: event.stock_id,
      stockName: stock_name,
      namespace: 'corporate-actions',
      subTabName: event.eventType?.toLowerCase() ?? '',
    });
  // The label joins the texts of the card for a screen reader, which meets the card as one link;
  // empty parts are dropped so that no stray commas remain.
  return (
    <Pressable
      style={({ pressed }) => [styles().card, pressed && styles().pressed]}
      accessibilityRole="link"
      accessibilityLabel={[stock_name, eventSubType, uiDateLabel, uiDate, foot]
        .filter(Boolean)
        .join(', ')}
      onPress={open}
    >
      <NameLine
        name={stock_name}
        scores={{ d_color: event.dColor, v_color: event.vColor, m_color: event.mColor }}
      />
      <View style={styles().line}>
        <View>
          <Text style={styles().date}>{uiDate.split('-').reverse().join('-') || '-'}</Text>
          <Text style={styles().label}>{uiDateLabel}</Text>
        </View>
        <View style={styles().chip}>
          {icon && <Image source={icons[icon]} style={styles().icon} />}
          <Text style={styles().kind}>
            {eventSubType.toLowerCase() === 'boardmeet' ? 'BM' : eventSubType}
          </Text>
        </View>
      </View>
      {!!foot && <Text style={styles().foot}>{foot}</Text>}
    </Pressable>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    card: {
      padding: wp(4.27),
      borderRadius: wp(2.13),
      backgroundColor: newColors.GREYSCALE_0,
      boxShadow: '0px 1px 4px rgba(0, 0, 0, 0.15)',
    },
    pressed: { opacity: 0.6 },
    line: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      marginTop: hp(1.23),
    },
    date: { ...typographyStyles.medium[14], color: newColors.GREYSCALE_100 },
    label: { ...typographyStyles.regular[10], color: newColors.GREYSCALE_80 },
    chip: {
      flexDirection: 'row',
      alignItems: 'center',
      paddingHorizontal: wp(3.2),
      paddingVertical: 5,
      borderRadius: 100,
      backgroundColor: newColors.ACCENT_BLUE_0,
    },
    icon: { width: wp(4.27), height: wp(4.27), marginRight: wp(1.6), resizeMode: 'contain' },
    kind: { ...typographyStyles.medium[11], color: newColors.ACCENT_BLUE },
    foot: {
      ...typographyStyles.regular[12],
      color: newColors.GREYSCALE_80,
      marginTop: hp(1.23),
      paddingTop: hp(1.23),
      borderTopWidth: 1,
      borderTopColor: newColors.GREYSCALE_10,
    },
  }),
);
