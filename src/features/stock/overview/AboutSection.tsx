import { StyleSheet, Text, View } from 'react-native';
import { hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { Section } from '../Section';

interface AboutSectionProps {
  name?: string;
  companyInfo?: string;
  openAbout?: () => void;
}

/** What the company does. */
export function AboutSection({ name, companyInfo, openAbout }: AboutSectionProps) {
  const styles = themedStyles();
  return (
    <Section title="About" footLabel="View More " onFootPress={openAbout}>
      <View style={styles.body}>
        <Text style={styles.question}>{`What does ${name ?? ''} do?`}</Text>
        <Text style={styles.text}>{companyInfo}</Text>
      </View>
    </Section>
  );
}

const themedStyles = themed(() => {
  const text = typographyStyles.regular[13];
  return StyleSheet.create({
    body: { padding: wp(4.27) },
    question: { ...typographyStyles.medium[14], color: newColors.GREYSCALE_100 },
    text: {
      ...text,
      lineHeight: (text.fontSize ?? 0) * 1.5,
      color: newColors.GREYSCALE_60,
      marginTop: hp(1),
    },
  });
});
