import type { LoopingVideoProps } from './LoopingVideoProps';

/** A film that plays for ever, without sound. Until its first picture is there, the poster stands for it. */
export const LoopingVideo = ({ uri, poster }: LoopingVideoProps) => (
  <video src={uri} poster={poster} style={FILL} loop muted autoPlay playsInline />
);

const FILL = { width: '100%', height: '100%', objectFit: 'contain' } as const;
