import type { Ref } from 'react';
import type { CountryScreenConfig, RouteOpener } from '@/core/types';
import type { HostedTabProps } from '@/ui/host';
import { Constituents, type ConstituentsHandle } from './Constituents';

interface ConstituentsTabProps extends Omit<HostedTabProps, 'ref'> {
  ref?: Ref<ConstituentsHandle>;
  /** The index's. */
  stockCode: string;
  navigation: RouteOpener;
  countryConfig: CountryScreenConfig;
  stockCountryCode: string;
}

/** The stocks of the index that the page is about. */
export default function ConstituentsTab({ stockCode, baseRef, ...tab }: ConstituentsTabProps) {
  return (
    <Constituents
      ref={tab.ref}
      id={stockCode}
      sectorType="index"
      country={tab.stockCountryCode}
      navigation={tab.navigation}
      countryConfig={tab.countryConfig}
      isSelected={tab.isSelected}
      host={() => baseRef}
      toolbarStateHandler={tab.toolbarStateHandler}
    />
  );
}
