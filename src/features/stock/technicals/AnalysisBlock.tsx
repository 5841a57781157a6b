import { type ReactNode, useRef } from 'react';
import { View } from 'react-native';
import { wp } from '@/core/theme';
import { type InfoEntry, MomentumInfoBSheet } from '@/ui/widgets';
import { SectionHeading } from '../Section';

interface AnalysisBlockProps {
  title: string;
  /** What the information mark beside the title explains; no mark without it. */
  infoList?: readonly InfoEntry[];
  /** At the right end of the title's row. */
  headingEnd?: ReactNode;
  children: ReactNode;
}

/** One block of the technicals: a title with its explanation, and what stands below. */
export function AnalysisBlock({ title, infoList, headingEnd, children }: AnalysisBlockProps) {
  const info = useRef<MomentumInfoBSheet>(null);
  const hasInfo = Boolean(infoList?.length);
  return (
    <View style={{ marginHorizontal: wp(3) }}>
      <SectionHeading
        isSemiBold
        title={title}
        onInfoPress={hasInfo ? () => info.current?.RBSheet.open() : undefined}
      >
        {headingEnd}
      </SectionHeading>
      {children}
      {hasInfo && <MomentumInfoBSheet ref={info} infoList={infoList} />}
    </View>
  );
}
