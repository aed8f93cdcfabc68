/** For what stands beside a field: in a browser a press on it would take the focus from the field. */
export const LEAVES_FOCUS = {
  onMouseDown: (event: { preventDefault(): void }) => event.preventDefault(),
};
