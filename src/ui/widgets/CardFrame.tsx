import { Component, type ReactNode } from 'react';
import { recordError } from '@/core/analytics';

interface Props {
  children: ReactNode;
  /** What the card is drawn from: new data is a new chance. */
  data?: unknown;
}

/** What fails sooner than that after it was begun anew would do so for ever. */
const BRIEF_MS = 1000;

/**
 * Leaves out a card that cannot be drawn, so that it does not take the whole screen with it; likewise
 * what lies beside the screens, which would take the whole app.
 */
export class CardFrame extends Component<Props, { hasFailed: boolean }> {
  override state = { hasFailed: false };
  private begun = Date.now();

  static getDerivedStateFromError() {
    return { hasFailed: true };
  }

  override componentDidCatch(error: unknown) {
    recordError(error);
    // A sheet that has failed is closed then, and can be opened for something else.
    if (Date.now() - this.begun > BRIEF_MS) this.beginAnew();
  }

  override componentDidUpdate({ data }: Props) {
    if (this.state.hasFailed && data !== this.props.data) this.beginAnew();
  }

  private beginAnew() {
    this.begun = Date.now();
    this.setState({ hasFailed: false });
  }

  override render() {
    return this.state.hasFailed ? null : this.props.children;
  }
}
