const open = new Set<() => void>();

/** Registers the function that closes an open pop-over. Returns a function that removes it again. */
export function addPopOver(close: () => void): () => void {
  open.add(close);
  return () => void open.delete(close);
}

export function closePopOvers(): void {
  for (const close of open) close();
}
