import { StyleSheet, View } from 'react-native';
import { ToolbarStates } from '@/core/constants';
import { whileSameAsker } from '@/core/load';
import { isOwnUrl } from '@/core/ownHost';
import { DELETE_MY_ACCOUNT_SUCCESS_URL, DELETE_MY_ACCOUNT_URL } from '@/core/request/endpoints';
import { signOut } from '@/core/signOut';
import { newColors, themed } from '@/core/theme';
import type { RouteOpener } from '@/core/types';
import { getServerWebviewUrl } from '@/core/utils';
import { SVWebview } from '@/ui/host';
import { SVPureComponent, Toolbar, type ToolbarNavigation } from '@/ui/widgets';

interface Props {
  navigation: RouteOpener & ToolbarNavigation;
}

/** Long enough to read that the account is gone. */
const FAREWELL_MS = 5000;

/** Whether the server's page has reached the address that follows a deletion. */
export const isDeletedPage = (url: string): boolean =>
  isOwnUrl(url) && url.split(/[?#]/)[0].includes(`/${DELETE_MY_ACCOUNT_SUCCESS_URL}`);

/** A page of the server deletes the account; then nothing of the user stays on the phone either. */
export default class DeleteMyAccountScreen extends SVPureComponent<Props> {
  private isDeleted = false;

  private watch = ({ url }: { url: string }) => {
    if (this.isDeleted || !isDeletedPage(url)) return;
    this.isDeleted = true;
    // Leaving the screen changes nothing about it. Another user may have signed in by then.
    setTimeout(
      whileSameAsker(() => void signOut()),
      FAREWELL_MS,
    );
  };

  override render() {
    const { navigation } = this.props;
    return (
      <View style={styles().screen}>
        <Toolbar
          backButton
          title="Delete My Account"
          navigation={navigation}
          toolbarState={this.state.toolbarState}
          disabledToolbarState={ToolbarStates.NOT_VISIBLE}
        />
        <SVWebview
          isAuthWebview
          url={getServerWebviewUrl() + DELETE_MY_ACCOUNT_URL}
          navigation={navigation}
          extraOnShouldStartLoadWithRequest={this.watch}
          onScroll={this.handleToolbarStateOnScroll}
        />
      </View>
    );
  }
}

const styles = themed(() =>
  StyleSheet.create({ screen: { flex: 1, backgroundColor: newColors.GREYSCALE_0 } }),
);
