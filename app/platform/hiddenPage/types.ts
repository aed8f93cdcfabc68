/** A web page that nobody sees, for what only a browser's engine can work out. */
export interface HiddenPageProps {
  /** The page's document. Its scripts tell what they found with `answer(text)`. */
  html: string;
  onAnswer: (text: string) => void;
}
