/** Called after each touch and key: a browser doesn't report every move of the cursor to React. */
function moveToEnd({ currentTarget: field }: { currentTarget: HTMLInputElement }) {
  const { selectionStart, selectionEnd, value } = field;
  if (selectionStart === selectionEnd) field.setSelectionRange(value.length, value.length);
}

export const useHiddenCursor = () => ({ onClick: moveToEnd, onKeyUp: moveToEnd });
