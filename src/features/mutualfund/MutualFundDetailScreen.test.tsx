/*
 * Checks how the detail screen words the exit load and treats zeros sent as text, passing a
 * reply's body through `bodyOf` before it is drawn.
 */
import { render, screen } from '@testing-library/react-native';
import type { ResponseEnvelope } from '@/core/request/types';
import type { ScreenHost } from '@/ui/host';
import { bodyOf, makeFundData } from './fundData';
import type { FundOverviewBody } from './fundTypes';
import { MutualFundDetailScreen } from './MutualFundDetailScreen';

// The last case has "<" and ">" that are no tags: the text between them must survive the removal
// of HTML.
it.each([
  ['0', '0'],
  ['<p>1% within a year</p><p>Nil after</p>', '1% within a year and Nil after'],
  ['<=90 days: 0.5%, >90 days: Nil', '<=90 days: 0.5%, >90 days: Nil'],
])('shows the exit load %s, without website or objective', async (exitLoads, text) => {
  const schemeInfo = { exitLoads, website: '0', schemeObjective: '0' };
  await render(
    <MutualFundDetailScreen
      data={bodyOf({ body: { schemeInfo } } as ResponseEnvelope<FundOverviewBody>)}
      loaders={makeFundData(() => undefined)}
      baseRef={{} as ScreenHost}
      toolbarStateHandler={() => undefined}
      navigation={{ goBack: () => undefined, isFocused: () => true }}
    />,
  );
  // The two labels touch, so no Website row stands between them.
  expect(screen.root).toHaveTextContent(/Fund CompanyInception/);
  // Texts of neighbouring elements are joined without a space.
  const shown = `Exit Loads${text}Scheme Objective0`;
  expect(screen.root).toHaveTextContent(shown, { exact: false });
});
