export interface BlurProps {
  type: 'dark' | 'extraDark';
  /** 0 to 1. */
  strength: number;
}
