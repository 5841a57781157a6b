/*
 * Lets the user pick dark mode and one of five text sizes, and puts either choice into force by
 * restarting the app. On mount the two stored choices are read and laid over the starting state. A
 * press on the switch or on a size updates the state first, so the screen shows the choice at
 * once, and then hands it to the shared apply step. That step runs in a fixed order: store, reload
 * the font scale, show a toast, flush the persisted store, restart.
 */
import { PureComponent } from 'react';
import { Pressable, StyleSheet, Switch, Text, View } from 'react-native';
import { connect } from 'react-redux';
import { COLOR_THEME, FONT_MODE, Theme } from '@/core/constants';
import { mapSession, type SessionProps } from '@/core/session';
import { getKeyValue, storeKeyValue } from '@/core/storage';
import { persistor } from '@/core/store';
import {
  getFontSizesWithScale,
  hp,
  newColors,
  retreiveFontScaleFromAsyncStorage,
  themed,
  typographyStyles,
  wp,
} from '@/core/theme';
import { isIos13 } from '@/core/theme/sizes';
import { restartApp } from '@/platform/restart';
import {
  SVRBSheet,
  SVScrollView,
  Toast,
  type ToastHandle,
  Toolbar,
  type ToolbarNavigation,
} from '@/ui/widgets';

/**
 * Paired by position with SCALES below, so both lists must keep the same length and order. The
 * names are also what is stored and compared, so renaming one leaves an earlier stored choice
 * matching no option.
 */
const MODES = ['Smaller', 'Small', 'Normal', 'Large', 'Extra Large'] as const;
/**
 * With isIos13 each step is 0.05 lower: 'Normal' is 0.95 there and 1 elsewhere, 'Extra Large' 1.15
 * instead of 1.2.
 */
const SCALES = isIos13 ? [0.75, 0.85, 0.95, 1.05, 1.15] : [0.8, 0.9, 1, 1.1, 1.2];
/**
 * One entry is, for example, { mode: 'Large', scale: 1.1 }. The whole entry is what gets stored
 * for the text size, scale included.
 */
const SIZES = MODES.map((mode, at) => ({ mode, scale: SCALES[at] }));
type TextSize = (typeof SIZES)[number];

const TOAST_MS = 1000;

interface Props extends SessionProps {
  navigation: ToolbarNavigation;
}

interface State {
  textSize: string;
  isDark: boolean;
}

/** The stored text's `mode`, if it has one. */
function modeOf(text: string | null): string | undefined {
  try {
    // A missing text is parsed as 'null', and the optional chaining then gives undefined. Text
    // that is not valid JSON throws and ends in the catch with the same result, so callers need
    // just one check.
    return JSON.parse(text ?? 'null')?.mode;
  } catch {
    return undefined;
  }
}

/** The two choices that change the whole app: dark mode and text size. */
class FontSettingScreen extends PureComponent<Props, State> {
  /**
   * React's constructor has set the props before this initializer runs. The prop is read this
   * once, so a later change of it does not move the switch.
   */
  override state: State = { textSize: 'Normal', isDark: this.props.isDarkMode };
  private toast: ToastHandle = new SVRBSheet();

  override componentDidMount() {
    void getKeyValue(FONT_MODE, (text) => {
      // With nothing usable stored, 'Normal' stays selected.
      const textSize = modeOf(text);
      if (textSize) this.setState({ textSize });
    });
    void getKeyValue(COLOR_THEME, (text) => {
      const theme = modeOf(text);
      // Any stored mode other than Light counts as dark. Without a stored mode the session's value
      // stands.
      if (theme) this.setState({ isDark: theme !== Theme.Light });
    });
  }

  /** The app starts anew only when the choice is stored and in force, or it would be lost. */
  private async apply(key: string, choice: object, message: string) {
    await storeKeyValue(key, choice);
    await retreiveFontScaleFromAsyncStorage();
    this.toast.show(message, TOAST_MS);
    // The persisted store writes with a delay. Flushing it first keeps changes that are still
    // waiting from being lost in the restart.
    await persistor.flush();
    restartApp();
  }

  private setDark = (isDark: boolean) => {
    this.setState({ isDark });
    const choice = { mode: isDark ? Theme.Dark : Theme.Light };
    void this.apply(COLOR_THEME, choice, 'Color Theme changed successfully');
  };

  private setTextSize = (choice: TextSize) => {
    this.setState({ textSize: choice.mode });
    void this.apply(FONT_MODE, choice, 'Text size updated successfully');
  };

  private setToast = (toast: ToastHandle | null) => {
    // React passes null when the toast unmounts. A fresh object takes its place, so apply can call
    // show without a null check.
    this.toast = toast ?? new SVRBSheet();
  };

  private drawSize = (choice: TextSize) => {
    const { mode, scale } = choice;
    // Compared by name, since the state holds just the mode. A stored name that is not in MODES
    // leaves all options unselected.
    const isSelected = mode === this.state.textSize;
    // Each option previews its own scale rather than the one in force. The font size comes last in
    // the array, so it wins over one set by the shared style.
    const text = [styles().size, { fontSize: getFontSizesWithScale(scale)[20] }];
    return (
      <View key={mode} style={styles().cell}>
        <Pressable
          style={({ pressed }) => [
            styles().option,
            isSelected && styles().selected,
            pressed && styles().pressed,
          ]}
          accessibilityRole="radio"
          accessibilityLabel={mode}
          aria-checked={isSelected}
          onPress={() => this.setTextSize(choice)}
        >
          <Text style={text}>{mode}</Text>
          <Text style={text}>Aa</Text>
        </Pressable>
      </View>
    );
  };

  override render() {
    const { isDark } = this.state;
    return (
      <View style={styles().screen}>
        <Toolbar backButton title="Manage Theme" navigation={this.props.navigation} />
        <SVScrollView>
          <View style={[styles().card, styles().line]}>
            <Text style={styles().heading}>Dark Mode</Text>
            <Switch
              value={isDark}
              accessibilityLabel="Dark Mode"
              trackColor={{ false: newColors.GREYSCALE_50_15, true: newColors.ACCENT_BLUE }}
              onValueChange={this.setDark}
            />
          </View>
          <View style={styles().card}>
            <Text style={styles().heading} accessibilityRole="header">
              Font Settings
            </Text>
            <View style={styles().grid}>{SIZES.map(this.drawSize)}</View>
          </View>
        </SVScrollView>
        <Toast ref={this.setToast} position="bottom" />
      </View>
    );
  }
}

/**
 * Cells are half the grid wide, so the five sizes wrap into three rows with the last one alone.
 * The grid's negative margin of wp(1) cancels the cells' padding of wp(1), which lines the options
 * up with the heading.
 */
const styles = themed(() =>
  StyleSheet.create({
    screen: { flex: 1, backgroundColor: newColors.GREYSCALE_20 },
    card: {
      marginHorizontal: wp(4.27),
      marginTop: hp(2),
      padding: wp(4.27),
      borderRadius: wp(2),
      backgroundColor: newColors.GREYSCALE_0,
    },
    line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
    heading: { ...typographyStyles.semiBold[14], color: newColors.GREYSCALE_100, flexShrink: 1 },
    grid: { flexDirection: 'row', flexWrap: 'wrap', marginHorizontal: -wp(1), marginTop: hp(1) },
    cell: { width: '50%', padding: wp(1) },
    option: {
      flexGrow: 1,
      alignItems: 'center',
      justifyContent: 'center',
      paddingVertical: hp(2),
      borderWidth: 1,
      borderRadius: wp(1.07),
      borderColor: newColors.GREYSCALE_100_2,
    },
    selected: { borderColor: newColors.ACCENT_BLUE },
    pressed: { opacity: 0.6 },
    size: { ...typographyStyles.regular[14], color: newColors.GREYSCALE_100, textAlign: 'center' },
  }),
);

export default connect(mapSession)(FontSettingScreen);
