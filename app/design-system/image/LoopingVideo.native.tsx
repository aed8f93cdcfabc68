import { appState } from 'app/platform/appState';
import { useVideoPlayer, VideoView } from 'expo-video';
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import type { LoopingVideoProps } from './LoopingVideoProps';
import { RemoteImage } from './RemoteImage';

export function LoopingVideo({ uri, poster }: LoopingVideoProps) {
  const [isShown, setShown] = useState(false);
  const player = useVideoPlayer(uri, made => {
    made.loop = true;
    made.muted = true;
    made.play();
  });
  useEffect(
    // Phones pause a video when the user leaves the app, and don't resume it.
    () => appState.subscribe(status => status === 'active' && player.play()),
    [player],
  );
  return (
    <>
      <VideoView
        player={player}
        nativeControls={false}
        contentFit="contain"
        style={StyleSheet.absoluteFill}
        onFirstFrameRender={() => setShown(true)}
      />
      {!isShown && poster !== '' && (
        <RemoteImage source={poster} contentFit="contain" style={StyleSheet.absoluteFill} />
      )}
    </>
  );
}
