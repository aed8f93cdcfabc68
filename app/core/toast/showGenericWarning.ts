/** For failures that the person can do nothing about but try again. */
export const showGenericWarning = (): void =>
  Toast.arise({ content: 'Something went wrong. Please try again later.', intent: 'warning' });
