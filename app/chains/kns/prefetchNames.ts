/** Asks for the names of addresses before a screen does. Nothing shows names yet. */
export async function prefetchNames(_addresses: string[]): Promise<void> {}
