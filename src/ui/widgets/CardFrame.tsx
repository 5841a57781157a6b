import { Component, type ReactNode } from 'react';
import { recordError } from '@/core/analytics';

interface Props {
  children: ReactNode;
  /** What the card is drawn from: new data is a new chance. */
  data: object;
}

/** Leaves out a card that cannot be drawn, so that it does not take the whole screen with it. */
export class CardFrame extends Component<Props, { hasFailed: boolean }> {
  override state = { hasFailed: false };

  static getDerivedStateFromError() {
    return { hasFailed: true };
  }

  override componentDidCatch(error: unknown) {
    recordError(error);
  }

  override componentDidUpdate({ data }: Props) {
    if (this.state.hasFailed && data !== this.props.data) this.setState({ hasFailed: false });
  }

  override render() {
    return this.state.hasFailed ? null : this.props.children;
  }
}
