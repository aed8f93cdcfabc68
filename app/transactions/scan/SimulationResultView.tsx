/*
 * Turns the state of a scan into a titled column. The scan's verdict comes first, then the
 * caller's content, and last one closing element: a loading line, a failure with a retry button,
 * the error of the simulation, or the verified row. `Line` carries short neutral states and is
 * also used by `RequestReview`, while `Notice` carries the verdict and simulation errors. Text
 * from the scan passes through `quote` or `toCode` before it's shown.
 */
import { quote } from 'app/core/untrustedTexts/untrustedTexts';
import { Button, Text, View } from 'app/design-system';
import { Announced } from 'app/design-system/base/Announced';
import { ReanimatedView, type ViewProps } from 'app/design-system/base/View';
import { CheckCircle } from 'app/design-system/icons/CheckCircle';
import { Warning } from 'app/design-system/icons/Warning';
import { WarningCircle } from 'app/design-system/icons/WarningCircle';
import appLabels from 'app/design-system/labels/appLabels';
import { PopOver, usePopOver } from 'app/design-system/popover/PopOver';
import { LayerLabel } from 'app/design-system/sheet/ModalLayer';
import { CircleIndicator } from 'app/design-system/shimmer/CircleIndicator';
import type { ColorKey } from 'app/design-system/theme/SorrelTheme';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import type { ReactNode } from 'react';
import { FadeIn } from 'react-native-reanimated';
import { TDSProvider } from '../review/TDSProvider';
import { ROW, Rows } from './AssetChanges';
import { type JsonRpcScanResult, ScanStatus, ValidationResultType } from './scanAnswer';

const label = appLabels.simulation;
/**
 * One second, for `Notice`. A `Line` fades in with the default duration.
 */
const SLOWLY = FadeIn.duration(1000);

/** In characters, for about five lines. */
const LONGEST_REMARK = 240;

type Validation = JsonRpcScanResult['validation'];

type SimulationResultViewProps = ViewProps & {
  isLoading: boolean;
  /**
   * Only checked for being truthy. Its content is never shown.
   */
  error?: unknown;
  /**
   * If this is missing after loading, the scan counts as failed, even without an `error`.
   */
  data?: JsonRpcScanResult;
  /**
   * Takes effect only if loading has ended, there is no `error`, and the simulation itself didn't
   * fail.
   */
  isVerified: boolean;
  onRetry: () => unknown;
};

/**
 * Shows the scan's warning, if any, then `children`, which list what the request would do, and then the state of the
 * scan.
 */
export function SimulationResultView({
  isLoading,
  error,
  data,
  isVerified,
  onRetry,
  children,
  ...props
}: SimulationResultViewProps) {
  // The verdict and the simulation have separate states, so a warning can stand above a simulation
  // error. This check ignores `isLoading` and `error`: a warning stays visible for as long as
  // `data` is passed, for example during a retry. Without `data` the comparison is false.
  const isJudged = data?.validation.status === ScanStatus.SUCCESS;
  // The order of the cases matters. Loading comes first, so an earlier error doesn't show during a
  // retry. An error comes before `data`, so older data can't lead to the verified row after a
  // failed scan. For a simulation error, the code "GENERAL_REVERT" becomes the title, but "All is
  // well" has spaces and gives way to `label.error`.
  return (
    <View gap="8" {...props}>
      <Text variant="body-s-strong">{label.title}</Text>
      {isJudged && <ValidationResultView result={data.validation} />}
      {children}
      {isLoading ? (
        <Line icon={<CircleIndicator size={16} color="icon-subdued" />}>
          {label.loadingMessage}
        </Line>
      ) : error || !data ? (
        <Line icon={<Warning size={16} color="icon-subdued" />} onRetry={onRetry}>
          {label.failedMessage}
        </Line>
      ) : data.simulation.status === ScanStatus.ERROR ? (
        <Notice
          title={toCode(data.simulation.errorDetails?.code) ?? label.error}
          message={quote(data.simulation.error, LONGEST_REMARK) || label.errorMessage}
          backgroundColor="surface-neutral-opacity"
          color="text-subdued"
          iconColor="icon-subdued"
        />
      ) : (
        isVerified && <Verified />
      )}
    </View>
  );
}

/**
 * A code of one word, such as "GENERAL_REVERT". Several words could pass for a text of the wallet, so they return
 * `undefined`.
 */
const toCode = (code = ''): string | undefined => /^\w{1,40}$/.exec(code)?.[0];

interface LineProps {
  icon: ReactNode;
  /**
   * Without it, the line has no button.
   */
  onRetry?: () => unknown;
  /**
   * Plain text, because it's both displayed and passed to `Announced`.
   */
  children: string;
}

/** As high as one row of `AssetChanges`: most scans have one row, so nothing moves when it replaces the line. */
export const Line = ({ icon, onRetry, children }: LineProps) => (
  <ReanimatedView
    entering={FadeIn}
    aria-live="polite"
    minHeight={ROW.minHeight}
    flexDirection="row"
    alignItems="center"
    gap="4"
  >
    <Announced content={children} knownAs="live" />
    {icon}
    <Text variant="body-s" color="text-subdued" flex={1}>
      {children}
    </Text>
    {onRetry && (
      <Button variant="plain-no-padding" onPress={onRetry}>
        {appLabels.failure.tryAgain}
      </Button>
    )}
  </ReanimatedView>
);

/** Shows a warning if the scan calls the request malicious or suspicious. Otherwise it renders nothing. */
function ValidationResultView({ result }: { result: Validation }) {
  const { resultType, reason, description } = result;
  const isMalicious = resultType === ValidationResultType.MALICIOUS;
  // The absence of a warning says nothing more here. Whether the request is called verified is
  // decided by `isVerified` in `SimulationResultView`.
  if (!isMalicious && resultType !== ValidationResultType.WARNING) return null;
  // Both verdicts have the same text color. The first word of the title and the background tell
  // them apart.
  return (
    <Notice
      title={`${isMalicious ? label.malicious : label.warning}: ${quote(reason)}`}
      message={quote(description, LONGEST_REMARK)}
      backgroundColor={isMalicious ? 'surface-critical' : 'surface-warning'}
      color="text-critical"
      iconColor="icon-critical"
    />
  );
}

interface NoticeProps {
  title: string;
  /**
   * May be empty. Then only the title is displayed.
   */
  message: string;
  backgroundColor: ColorKey;
  color: ColorKey;
  iconColor: ColorKey;
}

/** Pressing the title shows which company made the scan. */
function Notice({ title, message, backgroundColor, color, iconColor }: NoticeProps) {
  // The popover is opened through this ref, which is empty until it's mounted, hence the `?.` in
  // `onPress`.
  const popOver = usePopOver();
  // The title is cut to one line on the screen, but `Announced` gets it in full.
  return (
    <ReanimatedView
      entering={SLOWLY}
      role="alert"
      px="12"
      pb="12"
      borderRadius="12"
      backgroundColor={backgroundColor}
    >
      <Announced content={`${title}. ${message}`} />
      <PopOver
        ref={popOver}
        anchor={
          <StyledTouchableOpacity
            flexDirection="row"
            alignItems="center"
            gap="4"
            minHeight={44}
            onPress={() => popOver.current?.pop()}
          >
            <Text variant="body-m-strong" numberOfLines={1} flexShrink={1} color={color}>
              {title}
            </Text>
            <WarningCircle size={16} color={iconColor} />
          </StyledTouchableOpacity>
        }
      >
        <LayerLabel>{`${appLabels.trustedDomains.poweredBy} Blockaid`}</LayerLabel>
        <TDSProvider providerName="blockaid" p="12" />
      </PopOver>
      {message && (
        <Text variant="body-s" color="text-subdued" numberOfLines={5}>
          {message}
        </Text>
      )}
    </ReanimatedView>
  );
}

/**
 * Uses the layout of an asset row. `ROW` is spread first, so that the `gap` and `justifyContent`
 * given here win.
 */
const Verified = () => (
  <Rows>
    <View {...ROW} gap="8" justifyContent="flex-start">
      <CheckCircle size={16} weight="fill" color="icon-success" />
      <Text variant="body-s" color="text-subdued">
        {label.verified}
      </Text>
    </View>
  </Rows>
);
