import { View } from 'app/design-system';
import { CircleIndicator } from 'app/design-system/shimmer/CircleIndicator';
import { useLongWait, whenIdle } from 'app/design-system/time/waiting';
import { type ComponentType, useEffect, useLayoutEffect, useState } from 'react';
import { addLoadingScreen } from './loadingScreens';
import { type Screen, screens } from './screens';

/**
 * Renders the screen of its route. Doesn't use `lazy`: React would show its fallback for at least 300 ms, even if the
 * screen is ready sooner.
 */
export function RouteScreen({ route: { name } }: { route: { name: string } }) {
  const [screen, setScreen] = useState(() => loadScreen(name));
  const [failure, setFailure] = useState<Error>();

  useEffect(() => {
    if (screen instanceof Promise) screen.then(Screen => setScreen(() => Screen), setFailure);
    else void loadNextScreens(name);
  }, [screen, name]);

  if (failure) throw failure;
  if (screen instanceof Promise) return <LoadingScreen />;
  const Screen = screen;
  return <Screen />;
}

function LoadingScreen() {
  useLayoutEffect(addLoadingScreen, []);
  const isLong = useLongWait();
  return (
    <View flex={1} alignItems="center" justifyContent="center" backgroundColor="background-default">
      {isLong && <CircleIndicator size={25} />}
    </View>
  );
}

const routes: Partial<Record<string, Screen>> = screens;
const loaded: Partial<Record<string, ComponentType>> = {};

/** Returns the screen itself if its code is loaded, otherwise a promise. After a failure, the next call tries again. */
function loadScreen(name: string): ComponentType | Promise<ComponentType> {
  const known = loaded[name];
  if (known) return known;
  const keep = (module: Partial<Record<string, ComponentType>>) => {
    const Screen = module[name];
    if (!Screen) throw new Error(`There is no screen "${name}"`);
    loaded[name] = Screen;
    return Screen;
  };
  const module = routes[name]?.load() ?? {};
  return module instanceof Promise ? module.then(keep) : keep(module);
}

/**
 * Loads the screens that the user will probably open next. One after the other, because all at once would block the
 * current screen. A screen that fails to load here is loaded again when it is opened.
 */
async function loadNextScreens(name: string): Promise<void> {
  for (const next of routes[name]?.next ?? []) {
    await whenIdle();
    await Promise.resolve(loadScreen(next)).catch(() => undefined);
  }
}
