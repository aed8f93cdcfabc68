/** For controls beside a text field: in browsers, pressing them would take the focus from the field. */
export const LEAVES_FOCUS = {
  onMouseDown: (event: { preventDefault(): void }) => event.preventDefault(),
};
