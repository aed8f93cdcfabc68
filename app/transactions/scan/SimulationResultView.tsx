import { Button, Text, View } from 'app/design-system';
import { ReanimatedView, type ViewProps } from 'app/design-system/base/View';
import { CheckCircle } from 'app/design-system/icons/CheckCircle';
import { Warning } from 'app/design-system/icons/Warning';
import { WarningCircle } from 'app/design-system/icons/WarningCircle';
import { AdaptiveImage } from 'app/design-system/image/AdaptiveImage';
import appLabels from 'app/design-system/labels/appLabels';
import { PopOver, usePopOver } from 'app/design-system/popover/PopOver';
import { CircleIndicator } from 'app/design-system/shimmer/CircleIndicator';
import type { ColorKey } from 'app/design-system/theme/SorrelTheme';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { memo, type ReactNode } from 'react';
import { FadeIn } from 'react-native-reanimated';
import { CopyableAddress } from '../review/CopyableAddress';
import { TDSProvider } from '../review/TDSProvider';
import { type JsonRpcScanResult, ScanStatus, ValidationResultType } from './scanAnswer';
import { TokenValue } from './TokenValue';

const label = appLabels.simulation;
const SLOWLY = FadeIn.duration(1000);

type Simulation = JsonRpcScanResult['simulation'];
type Validation = JsonRpcScanResult['validation'];
type Done = Extract<Simulation, { status: 'success' }>;

type SimulationResultViewProps = Omit<ViewProps, 'children'> & {
  isLoading: boolean;
  error?: unknown;
  data?: JsonRpcScanResult;
  onRetry?: () => unknown;
};

/** What a request would do, and whether it looks harmful. */
export const SimulationResultView = memo(function SimulationResultView({
  isLoading,
  error,
  data,
  onRetry,
  ...props
}: SimulationResultViewProps) {
  const isJudged = data?.validation.status === ScanStatus.SUCCESS;
  return (
    <View gap="8" {...props}>
      <Text variant="body-s-strong">{label.title}</Text>
      {isJudged && <ValidationResultView result={data.validation} />}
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
          title={data.simulation.errorDetails?.code || label.error}
          message={data.simulation.error ?? label.errorMessage}
          backgroundColor="surface-neutral-opacity"
          color="text-subdued"
          iconColor="icon-subdued"
        />
      ) : (
        <SimulationSuccessView simulation={data.simulation} validation={data.validation} />
      )}
    </View>
  );
});

interface LineProps {
  icon: ReactNode;
  onRetry?: () => unknown;
  children: string;
}

/** As high as the one row that most answers have, so that nothing moves when it comes. */
const Line = ({ icon, onRetry, children }: LineProps) => (
  <ReanimatedView
    entering={FadeIn}
    aria-live="polite"
    minHeight={ROW.minHeight}
    flexDirection="row"
    alignItems="center"
    gap="4"
  >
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

/** Warns of a harmful request, and says nothing of any other. */
function ValidationResultView({ result }: { result: Validation }) {
  const { resultType, reason = '', description } = result;
  const isMalicious = resultType === ValidationResultType.MALICIOUS;
  if (!isMalicious && resultType !== ValidationResultType.WARNING) return null;
  return (
    <Notice
      title={`${isMalicious ? label.malicious : label.warning}: ${reason}`}
      message={description}
      backgroundColor={isMalicious ? 'surface-critical' : 'surface-warning'}
      color="text-critical"
      iconColor="icon-critical"
    />
  );
}

interface NoticeProps {
  title: string;
  message: string | undefined;
  backgroundColor: ColorKey;
  color: ColorKey;
  iconColor: ColorKey;
}

/** A press on its title tells who says so. */
function Notice({ title, message, backgroundColor, color, iconColor }: NoticeProps) {
  const popOver = usePopOver();
  return (
    <ReanimatedView
      entering={SLOWLY}
      role="alert"
      px="12"
      pb="12"
      borderRadius="12"
      backgroundColor={backgroundColor}
    >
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

function SimulationSuccessView({
  simulation: { assetsDiffs, exposures },
  validation,
}: {
  simulation: Done;
  validation: Validation;
}) {
  const changesNothing = assetsDiffs.length === 0 && exposures.length === 0;
  if (changesNothing) {
    return validation.resultType === ValidationResultType.BENIGN ? (
      <Rows>
        <View {...ROW} gap="8" justifyContent="flex-start">
          <CheckCircle size={16} weight="fill" color="icon-success" />
          <Text variant="body-s" color="text-subdued">
            {label.verified}
          </Text>
        </View>
      </Rows>
    ) : null;
  }
  return <AssetChanges assetsDiffs={assetsDiffs} exposures={exposures} />;
}

type Change = Done['assetsDiffs'][number];
type Exposure = Done['exposures'][number];

interface AssetChangesProps {
  assetsDiffs: (Pick<Change, 'logoUrl' | 'symbol' | 'rawValue' | 'decimals' | 'direction'> &
    Partial<Change>)[];
  exposures: (Pick<Exposure, 'address' | 'approval'> & {
    asset: Pick<Exposure['asset'], 'logoUrl' | 'name' | 'decimals'>;
  })[];
}

/** What comes, what goes, and who may take something from then on. */
export function AssetChanges({ assetsDiffs, exposures }: AssetChangesProps) {
  return (
    <>
      {assetsDiffs.length > 0 && (
        <Rows>
          {assetsDiffs.map(({ logoUrl, symbol, ...change }, index) => (
            <View key={index} {...ROW}>
              <View flexDirection="row" alignItems="center" gap="8" flexShrink={1}>
                <Logo url={logoUrl} />
                <Text variant="body-s" color="text-subdued" numberOfLines={1} flexShrink={1}>
                  {symbol}
                </Text>
              </View>
              <TokenValue
                rawValue={change.rawValue}
                decimals={change.decimals}
                usdValue={change.usdValue}
                direction={change.direction}
              />
            </View>
          ))}
        </Rows>
      )}
      {exposures.map(({ address, approval, asset }, index) => (
        <Rows key={index}>
          <View {...ROW}>
            <Text variant="body-s" color="text-subdued">
              {label.approveToken}
            </Text>
            <View flexDirection="row" alignItems="center" gap="4" flexShrink={1}>
              <Logo url={asset.logoUrl} />
              <Text variant="body-s-strong" numberOfLines={1} flexShrink={1}>
                {asset.name}
              </Text>
            </View>
          </View>
          <View {...ROW}>
            <Text variant="body-s" color="text-subdued">
              {label.approveTo}
            </Text>
            <CopyableAddress address={address} dashed textProps={{ variant: 'body-s' }} />
          </View>
          {Number(approval) > 0 && (
            <View {...ROW}>
              <Text variant="body-s" color="text-subdued">
                {label.amount}
              </Text>
              <TokenValue rawValue={String(approval)} decimals={asset.decimals} />
            </View>
          )}
        </Rows>
      ))}
    </>
  );
}

const ROW = {
  minHeight: 56,
  px: '12',
  py: '8',
  gap: '12',
  flexDirection: 'row',
  alignItems: 'center',
  justifyContent: 'space-between',
  backgroundColor: 'surface-subdued',
} as const;

const Rows = ({ children }: { children: ReactNode }) => (
  <ReanimatedView entering={SLOWLY} borderRadius="12" overflow="hidden" style={{ gap: 1 }}>
    {children}
  </ReanimatedView>
);

const Logo = ({ url }: { url: string | undefined }) => (
  <View borderRadius="circle" overflow="hidden">
    <AdaptiveImage source={{ uri: url ?? '' }} size={24} />
  </View>
);
