import { stockTabScreenUserType } from '@/core/tabTables';
import type { Id, TabRouteParams } from '@/core/types';
import { type HostedTabProps, TabHost, type TabHostProps } from '@/ui/host';
import { StockNewsScreen } from './StockNewsScreen';

interface Props extends TabHostProps {
  navigation: NonNullable<TabHostProps['navigation']>;
  route: { params?: TabRouteParams & { authorId?: Id; authorName?: string; userType?: Id } };
}

/** What one author has written. */
class AuthorFeedScreen extends TabHost<string, Props> {
  protected override readonly hasQuickMenu = false;

  protected override getTabTable() {
    return stockTabScreenUserType;
  }

  protected override getToolbar() {
    return { title: this.props.route.params?.authorName ?? '', drawerMenu: true };
  }

  protected override getTabOptions() {
    return { horizontalScroll: false };
  }

  protected override drawTab(_title: string, page: HostedTabProps) {
    const { navigation, route } = this.props;
    return (
      <StockNewsScreen
        {...page}
        navigation={navigation}
        route={route}
        userType={route.params?.userType}
      />
    );
  }
}

/** A link that is followed while an author is open changes the parameters of the screen in place. */
export default function AuthorFeed(props: Props) {
  return <AuthorFeedScreen key={props.route.params?.authorId} {...props} />;
}
