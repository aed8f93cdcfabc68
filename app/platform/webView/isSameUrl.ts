/** Whether two URLs are the same, such as `https://Garden.example` and `https://garden.example/`. */
export const isSameUrl = (a: string, b: string) => URL.parse(a)?.href === URL.parse(b)?.href;
