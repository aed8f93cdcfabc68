export interface LoopingVideoProps {
  uri: string;
  /** The address of a picture. */
  poster: string;
}
