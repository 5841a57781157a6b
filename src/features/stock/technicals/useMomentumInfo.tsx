import { type ReactElement, useCallback, useRef, useState } from 'react';
import { removeHtmlTags } from '@/core/format';
import { MomentumInfoBSheet } from '@/ui/widgets';
import type { MomentumItemData } from '../stockMappers';

type Explained = Pick<MomentumItemData, 'name' | 'lt'>;

/** A sheet that explains one entry, to be drawn somewhere, and what opens it. */
export function useMomentumInfo(): [explain: (entry: Explained) => void, sheet: ReactElement] {
  const [selected, setSelected] = useState<Explained>({});
  const sheet = useRef<MomentumInfoBSheet>(null);
  const explain = useCallback((entry: Explained) => {
    setSelected(entry);
    sheet.current?.RBSheet.open();
  }, []);
  const infoList = [{ title: selected.name ?? '', description: removeHtmlTags(selected.lt) ?? '' }];
  return [explain, <MomentumInfoBSheet key="info" ref={sheet} infoList={infoList} />];
}
