import { render, screen } from '@testing-library/react-native';
import type { ResponseEnvelope } from '@/core/request/types';
import type { ScreenHost } from '@/ui/host';
import { bodyOf, makeFundData } from './fundData';
import type { FundOverviewBody } from './fundTypes';
import { MutualFundDetailScreen } from './MutualFundDetailScreen';

it('shows a fund without exit load, website or objective', async () => {
  const schemeInfo = { exitLoads: '0', website: '0', schemeObjective: '0' };
  await render(
    <MutualFundDetailScreen
      data={bodyOf({ body: { schemeInfo } } as ResponseEnvelope<FundOverviewBody>)}
      loaders={makeFundData(() => undefined)}
      baseRef={{} as ScreenHost}
      toolbarStateHandler={() => undefined}
      navigation={{ goBack: () => undefined, isFocused: () => true }}
    />,
  );
  expect(screen.root).toHaveTextContent(/Fund CompanyInception.*Exit Loads0Scheme Objective0$/);
});
