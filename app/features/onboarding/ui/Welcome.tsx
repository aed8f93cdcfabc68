/*
 * Greets the user of a device without a wallet and leads to creating or importing one. Both
 * buttons go through `open`, which tracks the press and marks the route as being for a first
 * wallet. The screen also watches the store for a sign-in link and, while focused, loads and
 * mounts the component that resumes the sign-in. The rest is decoration and a note with links to
 * the policies.
 */
import { useIsFocused } from '@react-navigation/native';
import { usePrivacyPolicyUrl, useTermsOfUseUrl } from 'app/core/app/policyUrls';
import { useWindowDimensions } from 'app/core/app/useAppDimensions';
import { openNativeInAppBrowser } from 'app/core/links/openLinks';
import { useWhenNeeded } from 'app/core/loading/useWhenNeeded';
import { useAuthNavigation } from 'app/core/navigation/useNavigation';
import { useAppSelector } from 'app/core/store/hooks';
import { TrackingCategory, trackClick } from 'app/core/tracking/trackingManager';
import { BackwardLayer, Button, ScreenBox, Text, View } from 'app/design-system';
import { pressByReturn } from 'app/design-system/base/pressByKey';
import { Scene } from 'app/design-system/drawing/Scene';
import { Orbit, Spark } from 'app/design-system/drawing/shapes';
import { KestrelLogo } from 'app/design-system/icons/KestrelLogo';
import appLabels from 'app/design-system/labels/appLabels';
import { palette } from 'app/design-system/tokens/palette';
import { LinearGradient } from 'expo-linear-gradient';

const { formatString, welcome: texts } = appLabels;
/**
 * The icon's other measures follow from this one: a corner radius of 20.8 and a logo of 57.6.
 */
const ICON_SIZE = 80;

/**
 * A dynamic import, so the sign-in code is requested only when a sign-in has to be resumed. It
 * stands outside the component to stay the same function in each render.
 */
const loadSignIn = () => import('./ziveder/ResumedSignIn').then(module => module.ResumedSignIn);

/** The start screen of a device without a wallet. */
export function Welcome() {
  const navigation = useAuthNavigation();
  // Screens opened from here can leave this one mounted below them, so being mounted doesn't mean
  // being visible.
  const isFocused = useIsFocused();
  // The selector returns a boolean, so a change from one link to another doesn't render the screen
  // again.
  const hasSignInLink = useAppSelector(state => state.auth.ssoResponseUrl !== undefined);
  // Only while focused: the screens with a sign-in button handle the return link themselves.
  const isSignInResumed = isFocused && hasSignInLink;
  // May be empty while the module loads, which is why the JSX tests it as well as the condition.
  const ResumedSignIn = useWhenNeeded(isSignInResumed, loadSignIn);
  // The route name doubles as the name in analytics, so renaming a route changes what is tracked.
  const open = (route: 'Register' | 'Login') => {
    trackClick(TrackingCategory.Onboarding, route);
    navigation.navigate(route, { type: 'new' });
  };
  return (
    <ScreenBox>
      <View flex={1} alignItems="center" justifyContent="center">
        <Sky />
        <AppIcon />
        <Text variant="h3-strong" role="heading" textAlign="center" mt="24">
          {texts.title}
        </Text>
        <Text variant="body-m" color="text-subdued" textAlign="center" mt="8" maxWidth={280}>
          {texts.description}
        </Text>
      </View>
      <Button onPress={() => open('Register')}>{texts.create}</Button>
      <Button variant="subtle" mt="12" onPress={() => open('Login')}>
        {texts.addExisting}
      </Button>
      <PolicyNote />
      {isSignInResumed && ResumedSignIn && <ResumedSignIn />}
    </ScreenBox>
  );
}

/** Light, rings and stars behind the middle of the screen. */
function Sky() {
  // The scene is as wide as the window, so the drawing scales with it. Both rings share the centre
  // (160, 160), and the larger reaches from 8 to 312 on each axis. A ring moved alone would no
  // longer surround the same point.
  const { width } = useWindowDimensions();
  return (
    <BackwardLayer position="absolute" aria-hidden>
      <Scene width={width}>
        <Orbit x={160} y={160} radius={118} />
        <Orbit x={160} y={160} radius={152} />
        <Spark x={68} y={52} size={9} paint="snow" />
        <Spark x={248} y={74} size={7} paint="sun" />
        <Spark x={48} y={262} size={6} paint="violet" />
        <Spark x={268} y={266} size={8} paint="sea" />
      </Scene>
    </BackwardLayer>
  );
}

/** The logo as on the home screen of a phone. */
function AppIcon() {
  // The border and the gradient are clipped to the rounded corners by `overflow`. Without it, the
  // square gradient would show beyond them.
  return (
    <View
      width={ICON_SIZE}
      height={ICON_SIZE}
      borderWidth={1}
      borderColor="border-hightlight"
      overflow="hidden"
      style={{ borderRadius: ICON_SIZE * 0.26 }}
    >
      <LinearGradient
        colors={[palette['blue-7'], palette['blue-9']]}
        start={{ x: 0.2, y: 0 }}
        end={{ x: 0.8, y: 1 }}
        style={{ flex: 1, alignItems: 'center', justifyContent: 'center' }}
      >
        <KestrelLogo size={ICON_SIZE * 0.72} />
      </LinearGradient>
    </View>
  );
}

/** Says that the user accepts the terms and the privacy policy by continuing. */
function PolicyNote() {
  // Either address may be undefined. The sentence is shown in full all the same, and just the link
  // concerned stays inactive.
  const termsUrl = useTermsOfUseUrl();
  const privacyUrl = usePrivacyPolicyUrl();
  return (
    <Text variant="body-xs" color="text-subdued" textAlign="center" mt="20" mb="16" mx="20">
      {formatString(
        texts.terms,
        <PolicyLink key="terms" name={texts.termsOfService} url={termsUrl} />,
        <PolicyLink key="privacy" name={texts.privacyPolicy} url={privacyUrl} />,
      )}
    </Text>
  );
}

/**
 * Link role, press handler and keyboard handler are added together or not at all, so a name
 * without a `url` isn't announced as a link that does nothing.
 */
function PolicyLink({ name, url }: { name: string; url: string | undefined }) {
  // Shared by touch and keyboard, so both open the same page. `void` drops the result, as nothing
  // here waits for the browser.
  const open = () => void (url && openNativeInAppBrowser(url));
  return (
    <Text
      variant="body-xs"
      color="link-blue-default"
      {...(url && { role: 'link', onPress: open, ...pressByReturn(open) })}
    >
      {name}
    </Text>
  );
}
