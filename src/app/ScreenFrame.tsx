import { Component, type ReactNode, Suspense } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { recordError } from '@/core/analytics';
import { newColors, themed, typographyStyles } from '@/core/theme';
import { Tappable } from '@/platform/tappable';
import { LoadingView } from '@/ui/widgets/LoadingView';

/**
 * Around every screen: covers it while its code loads, and keeps a screen that cannot be drawn from
 * taking the rest of the app with it.
 */
export class ScreenFrame extends Component<{ children: ReactNode }, { hasFailed: boolean }> {
  override state = { hasFailed: false };

  static getDerivedStateFromError() {
    return { hasFailed: true };
  }

  override componentDidCatch(error: unknown, info: { componentStack?: string | null }) {
    recordError(`${error}${JSON.stringify(info)}`);
  }

  retry = () => this.setState({ hasFailed: false });

  override render() {
    if (!this.state.hasFailed) {
      return <Suspense fallback={<LoadingView />}>{this.props.children}</Suspense>;
    }
    return (
      <View style={styles().screen}>
        <Text style={styles().text}>Something went wrong</Text>
        <Tappable accessibilityRole="button" onPress={this.retry} hitSlop={16}>
          <Text style={styles().link}>Try Again</Text>
        </Tappable>
      </View>
    );
  }
}

const styles = themed(() =>
  StyleSheet.create({
    screen: {
      flex: 1,
      gap: 16,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: newColors.GREYSCALE_0,
    },
    text: { ...typographyStyles.medium[16], color: newColors.GREYSCALE_100 },
    link: { ...typographyStyles.semiBold[14], color: newColors.ACCENT_BLUE },
  }),
);
