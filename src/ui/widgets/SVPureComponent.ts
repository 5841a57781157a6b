/*
 * Switches a toolbar between its large and its short title as scroll events come in. The handler
 * drops small moves, picks a title from direction and distance, and passes it on to a method that
 * sets the state only on a change. The offset and the title last handled are plain fields, so
 * updating them renders nothing.
 */
import { PureComponent } from 'react';
import { LayoutAnimation } from 'react-native';
import { ANIMATION_DISABLED_DEVICES, type ToolbarState, ToolbarStates } from '@/core/constants';
import { device } from '@/platform/device';
import type { ScrollEvent } from './types';

export interface WithToolbarState {
  toolbarState?: ToolbarState;
}

const LEAST_MOVE = 50;
const CHANGE_MS = 500;

/**
 * A screen whose header shrinks once its content is scrolled down. The screen passes
 * `state.toolbarState` to its toolbar and `handleToolbarStateOnScroll` to whatever scrolls.
 */
export class SVPureComponent<Props = object, State = object> extends PureComponent<
  Props,
  State & WithToolbarState
> {
  /**
   * Two limits keep the title from flickering: scrolling down shortens it from 250 on, and
   * scrolling up enlarges it again only below 200.
   */
  SMALL_TITLE_DOWN_BREAKPOINT = 250;
  SMALL_TITLE_UP_BREAKPOINT = 200;
  prevScrollY = 0;
  /** The offset that counts as the top of the content. */
  initialScrollY = 0;
  prevAnimatedState: ToolbarState = ToolbarStates.WITH_LARGE_TITLE;

  /**
   * A subclass that assigns its own `state` replaces this object whole, `toolbarState` included.
   */
  constructor(props: Props) {
    super(props);
    this.state = { toolbarState: ToolbarStates.WITH_LARGE_TITLE } as State & WithToolbarState;
  }

  handleToolbarStateOnScroll = (event: ScrollEvent) => {
    const { y } = event.nativeEvent.contentOffset;
    // A dropped move leaves `prevScrollY` alone, so slow scrolling adds up: from 0, an event at 30
    // is ignored and one at 60 counts as a move of 60.
    if (Math.abs(y - this.prevScrollY) <= LEAST_MOVE) return;
    const distance = y - this.initialScrollY;
    const isDown = y > this.prevScrollY;
    this.prevScrollY = y;
    if (!isDown && distance < this.SMALL_TITLE_UP_BREAKPOINT) {
      this.changeAnimatedState(ToolbarStates.WITH_LARGE_TITLE);
    } else if (!isDown || distance >= this.SMALL_TITLE_DOWN_BREAKPOINT) {
      this.changeAnimatedState(ToolbarStates.WITH_SHORT_TITLE);
    }
  };

  changeAnimatedState = (toolbarState: ToolbarState) => {
    if (toolbarState === this.prevAnimatedState) return;
    // The animation applies to the next layout, so it has to be set up before `setState`.
    if (!ANIMATION_DISABLED_DEVICES.includes(device.brand().toLowerCase())) {
      LayoutAnimation.configureNext({
        duration: CHANGE_MS,
        update: { type: LayoutAnimation.Types.easeInEaseOut },
      });
    }
    this.setState({ toolbarState } as State & WithToolbarState, () => {
      this.prevAnimatedState = toolbarState;
    });
  };
}
