/** An invisible web page, for work that needs a browser engine. */
export interface HiddenPageProps {
  /** The page's HTML. Its scripts return results with `answer(text)`. */
  html: string;
  onAnswer: (text: string) => void;
}
