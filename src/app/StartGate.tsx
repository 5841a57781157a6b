import { loadAsync } from 'expo-font';
import * as LaunchScreen from 'expo-splash-screen';
import { Component, type ReactNode } from 'react';
import { restored } from '@/core/store';
import { themeReady } from '@/core/theme';
import { fonts } from '@/core/theme/fonts';

const LONGEST_FONT_WAIT_MS = 500;

// The system's own launch screen stays until the first thing is drawn.
void LaunchScreen.preventAutoHideAsync().catch(() => undefined);

// Fonts that take longer than that must not hold the app up: text is drawn without them.
const fontsReady = Promise.race([
  loadAsync(fonts).catch(() => undefined),
  new Promise((resolve) => setTimeout(resolve, LONGEST_FONT_WAIT_MS)),
]);

const ready = Promise.all([restored, themeReady, fontsReady]);

interface Props {
  children: () => ReactNode;
}

/** Draws nothing before the saved state, the chosen theme and the fonts are there. */
export class StartGate extends Component<Props, { isReady: boolean }> {
  override state = { isReady: false };
  private isMounted = false;

  override componentDidMount() {
    this.isMounted = true;
    void ready.then(() => {
      if (!this.isMounted) return;
      this.setState({ isReady: true });
      void LaunchScreen.hideAsync().catch(() => undefined);
    });
  }

  override componentWillUnmount() {
    this.isMounted = false;
  }

  override render() {
    return this.state.isReady ? this.props.children() : null;
  }
}
