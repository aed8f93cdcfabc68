export interface LoopingVideoProps {
  uri: string;
  /** The URL of an image. */
  poster: string;
}
