const open = new Set<() => void>();

/** Remembers how to close a pop-over. The answer forgets it. */
export function addPopOver(close: () => void): () => void {
  open.add(close);
  return () => void open.delete(close);
}

export function closePopOvers(): void {
  for (const close of open) close();
}
