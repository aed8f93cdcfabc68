import type { LoopingVideoProps } from './LoopingVideoProps';

/** A muted video in an endless loop. The poster is shown until the video's first frame. */
export const LoopingVideo = ({ uri, poster }: LoopingVideoProps) => (
  <video src={uri} poster={poster} style={FILL} loop muted autoPlay playsInline />
);

const FILL = { width: '100%', height: '100%', objectFit: 'contain' } as const;
