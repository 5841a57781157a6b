import { Component, type ReactNode, Suspense } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { recordError } from '@/core/analytics';
import { ToolbarStates } from '@/core/constants';
import { newColors, themed, typographyStyles } from '@/core/theme';
import { Tappable } from '@/platform/tappable';
import { LoadingView } from '@/ui/widgets/LoadingView';
import { Toolbar } from '@/ui/widgets/Toolbar';

interface Props {
  navigation: { getState(): { routes: { key: string }[] }; goBack(): void };
  route: { key: string };
  children: ReactNode;
}

/**
 * Around every screen: covers it while its code loads, and keeps a screen that cannot be drawn from
 * taking the rest of the app with it.
 */
export class ScreenFrame extends Component<Props, { hasFailed: boolean }> {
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
    const { navigation, route } = this.props;
    const isFirst = navigation.getState().routes[0].key === route.key;
    return (
      <View style={styles().screen}>
        {!isFirst && (
          <Toolbar
            backButton
            hideBottomBorder
            navigation={navigation}
            toolbarState={ToolbarStates.WITH_SHORT_TITLE}
          />
        )}
        <View style={styles().message}>
          <Text style={styles().text}>Something went wrong</Text>
          <Tappable accessibilityRole="button" onPress={this.retry} hitSlop={16}>
            <Text style={styles().link}>Try Again</Text>
          </Tappable>
        </View>
      </View>
    );
  }
}

const styles = themed(() =>
  StyleSheet.create({
    screen: { flex: 1, backgroundColor: newColors.GREYSCALE_0 },
    message: { flex: 1, gap: 16, alignItems: 'center', justifyContent: 'center' },
    text: { ...typographyStyles.medium[16], color: newColors.GREYSCALE_100 },
    link: { ...typographyStyles.semiBold[14], color: newColors.ACCENT_BLUE },
  }),
);
