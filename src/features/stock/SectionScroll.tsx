import { type ReactElement, type ReactNode, useRef, useState } from 'react';
import { CardFrame, Figures, SVScrollView } from '@/ui/widgets';
import type { SVScrollViewProps } from '@/ui/widgets/SVScrollView';

/** A section that the data have nothing for is left out. */
export type Sections = readonly (ReactElement | false | null | undefined)[];

interface SectionScrollProps extends Omit<SVScrollViewProps, 'children'> {
  header?: ReactNode;
  sections: Sections;
  /** The sections answer another question than the marks in the header tell. */
  areOfOther?: boolean;
  /** Above each section. */
  gap?: number;
  /** Under the last section. */
  footer?: ReactNode;
}

/** These fill the first screen. */
const DRAWN_AT_FIRST = 3;

/**
 * A column of sections that are drawn as the user comes within a screen of them. Once drawn they
 * stay, so that charts need not be built again on the way back.
 */
export function SectionScroll(props: SectionScrollProps) {
  const { header, gap, footer, areOfOther = false, onScroll, ...rest } = props;
  const sections = props.sections.filter((section): section is ReactElement => Boolean(section));
  const [drawn, setDrawn] = useState(DRAWN_AT_FIRST);
  const place = useRef({ top: 0, height: 0, end: 0, lastMeasured: -1 }).current;

  const drawNext = () => {
    const isNear = place.end - place.top < 2 * place.height;
    // One at a time: how far the next one reaches is known only when it stands.
    if (isNear) setDrawn((count) => Math.max(count, place.lastMeasured + 2));
  };
  const measure = (side: 'height' | 'end', size: number) => {
    // In a browser a screen below another has no size. Sections drawn meanwhile would end its scroll.
    if (!size) return;
    place[side] = size;
    drawNext();
  };
  return (
    <SVScrollView
      scrollEventThrottle={32}
      {...rest}
      onScroll={(event) => {
        place.top = event.nativeEvent.contentOffset.y;
        drawNext();
        onScroll?.(event);
      }}
      onLayout={({ nativeEvent }) => measure('height', nativeEvent.layout.height)}
      onContentSizeChange={(_width, height) => measure('end', height)}
    >
      {header}
      {sections.slice(0, drawn).map((section, index) => (
        <Figures
          key={section.key}
          areOfOther={areOfOther}
          style={{ marginTop: gap }}
          onLayout={() => {
            place.lastMeasured = Math.max(place.lastMeasured, index);
            drawNext();
          }}
        >
          <CardFrame data={section}>{section}</CardFrame>
        </Figures>
      ))}
      {drawn >= sections.length && footer}
    </SVScrollView>
  );
}
