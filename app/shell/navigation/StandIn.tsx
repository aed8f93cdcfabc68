import { useNavigationState, useRoute } from '@react-navigation/native';
import { useNavigation } from 'app/core/navigation/useNavigation';
import type { BottomTab } from 'app/core/settings/BottomTab';
import { Button, ScreenBox, Text, View } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import { crashReports } from 'app/platform/crashReports';
import { Component, type ReactNode } from 'react';
import { homeTabs } from './tabBar/homeTabs';

const texts = appLabels.standIn;

/** Stands in for a screen that comes later. */
export function NotBuiltYet() {
  const { name } = useRoute();
  const title = name in homeTabs ? homeTabs[name as BottomTab].label : name;
  return <StandIn title={title} text={texts.notBuilt} />;
}

/** Keeps what fails in a screen from taking the whole app with it. */
class ScreenBoundary extends Component<{ children: ReactNode }, { hasFailed: boolean }> {
  override state = { hasFailed: false };

  static getDerivedStateFromError = () => ({ hasFailed: true });

  override componentDidCatch(error: unknown) {
    crashReports.report(error);
  }

  override render() {
    if (!this.state.hasFailed) return this.props.children;
    return (
      <StandIn title={texts.failed.title} text={texts.failed.description}>
        <Button size="small" mt="XL" onPress={() => this.setState({ hasFailed: false })}>
          {texts.tryAgain}
        </Button>
      </StandIn>
    );
  }
}

/** How every navigator lays its screens out. */
export const ScreenLayout = ({ children }: { children: ReactNode }) => (
  <ScreenBoundary>{children}</ScreenBoundary>
);

type StandInProps = { title: string; text: string; children?: ReactNode };

/** Says why there is nothing else to see, and leads back. */
function StandIn({ title, text, children }: StandInProps) {
  const navigation = useNavigation();
  // A screen that a link opens is drawn before the navigator knows of the one below it.
  const canGoBack = useNavigationState(() => navigation.canGoBack());
  return (
    <ScreenBox>
      <View flex={1} justifyContent="center" alignItems="center" px="XL">
        <Text variant="heading" role="heading" textAlign="center">
          {title}
        </Text>
        <Text variant="body-s" color="text-subdued" mt="S" textAlign="center">
          {text}
        </Text>
        {children}
        {canGoBack && (
          <Button variant="subtle" size="small" mt="XL" onPress={() => navigation.goBack()}>
            {texts.goBack}
          </Button>
        )}
      </View>
    </ScreenBox>
  );
}
