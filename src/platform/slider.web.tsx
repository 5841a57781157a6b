import { useState } from 'react';
import type { SliderProps } from './slider';

export type { SliderProps } from './slider';

const THUMB = 'appearance:none;width:28px;height:28px;border:0;background:transparent';
const RULES = `.slider::-webkit-slider-thumb{${THUMB}}.slider::-moz-range-thumb{${THUMB}}`;

/** The browser's own: it also follows the arrow keys. */
export function Slider(props: SliderProps) {
  const { label, initialValue, minimum, maximum, step, filledColor, emptyColor } = props;
  const [value, setValue] = useState(initialValue);
  const share = ((value - minimum) / (maximum - minimum || 1)) * 100;
  return (
    <>
      <style href="slider" precedence="default">
        {RULES}
      </style>
      <input
        type="range"
        className="slider"
        aria-label={label}
        value={value}
        min={minimum}
        max={maximum}
        step={step}
        onChange={({ target }) => {
          setValue(Number(target.value));
          props.onChange(Number(target.value));
        }}
        style={{
          appearance: 'none',
          width: '100%',
          height: 28,
          margin: 0,
          cursor: 'pointer',
          touchAction: 'pan-y',
          background: `linear-gradient(to right, ${filledColor} ${share}%, ${emptyColor} ${share}%) center / 100% 4px no-repeat`,
        }}
      />
    </>
  );
}
