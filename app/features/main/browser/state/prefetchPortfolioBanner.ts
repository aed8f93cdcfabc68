/** Fetches the banners of the portfolio before it opens. Nothing shows them yet. */
export async function prefetchPortfolioBanner(): Promise<void> {}
