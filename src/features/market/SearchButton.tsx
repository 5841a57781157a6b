import { icons } from '@/core/theme';
import { ImageButton, type ImageButtonProps } from '@/ui/widgets';

/** In the header of a screen that has a search beside it. */
export const SearchButton = (
  props: Pick<ImageButtonProps, 'onPress' | 'mainContainer' | 'accessibilityHint'>,
) => (
  <ImageButton
    source={icons.search}
    accessibilityLabel="Search"
    accessibilityHint="Navigates to search Screen"
    {...props}
  />
);
