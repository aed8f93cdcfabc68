import { appState } from 'app/platform/appState';
import { useVideoPlayer, VideoView } from 'expo-video';
import { useEffect, useState } from 'react';
import { Platform, StyleSheet } from 'react-native';
import type { LoopingVideoProps } from './LoopingVideoProps';
import { RemoteImage } from './RemoteImage';

export function LoopingVideo({ uri, poster }: LoopingVideoProps) {
  const [isShown, setShown] = useState(false);
  // Without caching, Android downloads the video again for each loop.
  const useCaching = Platform.OS === 'android' && uri.startsWith('http');
  const player = useVideoPlayer({ uri, useCaching }, made => {
    made.loop = true;
    made.muted = true;
    made.keepScreenOnWhilePlaying = false;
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
