import NativeSlider from '@react-native-community/slider';

export interface SliderProps {
  /** What it is for, to a screen reader. */
  label: string;
  /** Where it starts. It then keeps its place itself: told where it is, it would lag behind. */
  initialValue: number;
  minimum: number;
  maximum: number;
  step: number;
  /** The part up to the value, and the rest. */
  filledColor: string;
  emptyColor: string;
  /** Follows the thumb while it moves. */
  onChange: (value: number) => void;
}

export function Slider({ label, initialValue, ...props }: SliderProps) {
  return (
    <NativeSlider
      accessibilityLabel={label}
      value={initialValue}
      minimumValue={props.minimum}
      maximumValue={props.maximum}
      step={props.step}
      tapToSeek
      minimumTrackTintColor={props.filledColor}
      maximumTrackTintColor={props.emptyColor}
      thumbTintColor="transparent"
      onValueChange={props.onChange}
    />
  );
}
