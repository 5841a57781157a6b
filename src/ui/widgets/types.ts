/** What the kit reads of a scroll event, whether a list, a scroll view or a web page sent it. */
export interface ScrollEvent {
  nativeEvent: { contentOffset: { x?: number; y: number } };
}
