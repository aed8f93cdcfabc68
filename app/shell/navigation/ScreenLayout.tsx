import { useNavigationState } from '@react-navigation/native';
import { useNavigation } from 'app/core/navigation/useNavigation';
import { Button, ScreenBox, Text, View } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import { crashReports } from 'app/platform/crashReports';
import { Component, type ReactNode } from 'react';
import { ScreenInsets } from './ScreenInsets';

const texts = appLabels.failure;

/** Catches errors of a screen, so that they don't crash the whole app. */
class ScreenBoundary extends Component<{ children: ReactNode }, { hasFailed: boolean }> {
  override state = { hasFailed: false };

  static getDerivedStateFromError = () => ({ hasFailed: true });

  override componentDidCatch(error: unknown) {
    crashReports.report(error);
  }

  override render() {
    if (!this.state.hasFailed) return this.props.children;
    return <Failure onRetry={() => this.setState({ hasFailed: false })} />;
  }
}

/** Sets the safe area of a screen, and catches its errors. Every navigator wraps its screens in this. */
export const ScreenLayout = ({ children }: { children: ReactNode }) => (
  <ScreenInsets>
    <ScreenBoundary>{children}</ScreenBoundary>
  </ScreenInsets>
);

/** Replaces a screen that has failed, and lets the user go back. */
function Failure({ onRetry }: { onRetry: () => void }) {
  const navigation = useNavigation();
  // Checked again on each navigation: a screen that a link opens renders before the navigator knows the screen below
  // it.
  const canGoBack = useNavigationState(() => navigation.canGoBack());
  return (
    <ScreenBox>
      <View flex={1} justifyContent="center" alignItems="center" px="XL">
        <Text variant="heading" role="heading" textAlign="center">
          {texts.failed.title}
        </Text>
        <Text variant="body-s" color="text-subdued" mt="S" textAlign="center">
          {texts.failed.description}
        </Text>
        <Button size="small" mt="XL" onPress={onRetry}>
          {texts.tryAgain}
        </Button>
        {canGoBack && (
          <Button variant="subtle" size="small" mt="XL" onPress={() => navigation.goBack()}>
            {texts.goBack}
          </Button>
        )}
      </View>
    </ScreenBox>
  );
}
