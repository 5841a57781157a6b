import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { cardStyles, hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { RouteOpener } from '@/core/types';
import { handleUrl } from '@/core/utils';
import { Tappable } from '@/platform/tappable';
import type { SetClearAlerts } from './useEmailAlerts';

/** One frequency of an alert e-mail, or the button that ends them all. */
export interface AlertButtonItem {
  buttonText?: string;
  /** Whether the e-mail is on. */
  alertStatus?: boolean;
  /** The alert's key on the server. */
  uniqKey: string;
  isRemoveBtn?: boolean;
  hideButton?: boolean;
}

interface AlertsButtonListProps {
  title: string;
  buttonList?: readonly AlertButtonItem[];
  setClearAlerts: SetClearAlerts;
}

export interface AlertSectionCardProps extends AlertsButtonListProps {
  desc: string;
  desc2?: string;
  desc3?: string;
  /** Shows what the e-mail looks like. */
  linkUrl?: string;
  navigation?: RouteOpener;
  containerStyle?: StyleProp<ViewStyle>;
}

/** An alert e-mail: what it tells, and how often it may come. */
export function AlertSectionCard(props: AlertSectionCardProps) {
  const { title, desc, desc2, desc3, linkUrl, navigation, containerStyle } = props;
  return (
    <View style={styles().section}>
      <Text style={styles().title} accessibilityRole="header">
        {title}
      </Text>
      <View style={[cardStyles.container, styles().card, containerStyle]}>
        {!!desc && <Text style={styles().desc}>{desc}</Text>}
        {!!desc2 && <Text style={styles().note}>{desc2}</Text>}
        {!!linkUrl && (
          <Tappable
            style={({ pressed }) => [styles().link, pressed && styles().pressed]}
            hitSlop={12}
            accessibilityRole="link"
            accessibilityLabel={`${title}, Live Sample`}
            onPress={() => handleUrl(linkUrl, navigation)}
          >
            <Text style={styles().linkText}>Live Sample</Text>
          </Tappable>
        )}
        <AlertsButtonListRender {...props} />
        {!!desc3 && <Text style={styles().note}>{desc3}</Text>}
      </View>
    </View>
  );
}

export function AlertsButtonListRender({
  title,
  buttonList = [],
  setClearAlerts,
}: AlertsButtonListProps) {
  return (
    <View style={styles().buttons}>
      {buttonList.map((item) => {
        const { buttonText = 'Name', uniqKey, isRemoveBtn = false, alertStatus: isOn } = item;
        if (item.hideButton) return null;
        const label = isRemoveBtn ? 'Remove Alert' : buttonText;
        return (
          <Tappable
            key={`${uniqKey} ${label}`}
            style={({ pressed }) => [
              styles().button,
              !isRemoveBtn && styles().frequency,
              !isRemoveBtn && isOn && styles().active,
              pressed && styles().pressed,
            ]}
            hitSlop={4}
            disabled={isRemoveBtn && !isOn}
            accessibilityRole={isRemoveBtn ? 'button' : 'checkbox'}
            accessibilityLabel={`${title}, ${label}`}
            aria-checked={isRemoveBtn ? undefined : !!isOn}
            aria-disabled={isRemoveBtn && !isOn}
            onPress={() => setClearAlerts(uniqKey, isOn ? 'clear' : 'set')}
          >
            {isRemoveBtn ? (
              <Text style={[styles().remove, isOn && styles().removable]}>{label}</Text>
            ) : (
              <Text style={[styles().label, isOn && styles().activeLabel]}>
                {`${isOn ? '✓ ' : ''}${label.toUpperCase()}`}
              </Text>
            )}
          </Tappable>
        );
      })}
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
      marginHorizontal: wp(4.27),
      marginBottom: hp(1.2),
    },
    card: { padding: wp(4.27) },
    desc: { ...typographyStyles.regular[14], color: newColors.GREYSCALE_100 },
    note: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_80, marginTop: hp(1) },
    link: { alignSelf: 'flex-start', marginTop: hp(1.6) },
    linkText: { ...typographyStyles.medium[12], color: newColors.ACCENT_BLUE },
    buttons: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      alignItems: 'center',
      gap: wp(2.67),
      marginTop: hp(2),
    },
    button: { minHeight: 40, justifyContent: 'center', paddingHorizontal: wp(4.27) },
    frequency: { borderWidth: 1, borderRadius: wp(1.6), borderColor: newColors.ACCENT_BLUE },
    active: { backgroundColor: newColors.ACCENT_BLUE },
    pressed: { opacity: 0.6 },
    label: { ...typographyStyles.medium[12], color: newColors.ACCENT_BLUE },
    activeLabel: { color: newColors.WHITE },
    remove: { ...typographyStyles.medium[12], color: newColors.GREYSCALE_80 },
    removable: { color: newColors.ACCENT_RED },
  }),
);
