/*
 * Shows the slippage tolerance in a row, marks it if it is the default or high, and opens the
 * sheet that edits it. The row and the sheet pass no value between them: both go through
 * useUserSlippageTolerance, and the row holds just the handle that presents the sheet.
 */
import { Text, useBottomSheetModal } from 'app/design-system';
import { PriceDown } from 'app/design-system/icons/PriceDown';
import appLabels from 'app/design-system/labels/appLabels';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { DEFAULT_SLIPPAGE, Percent } from 'kits/swap';
import { memo } from 'react';
import { useUserSlippageTolerance } from '../useDexForm';
import { DetailsRow } from './DetailsRow';
import { MaxSlippageSheet } from './MaxSlippageSheet';

const label = appLabels.dexSlippage;
const HIGH = new Percent(5, 100);

/** The slippage tolerance, and the sheet that changes it. */
export const DexMaxSlippageDetails = memo(function DexMaxSlippageDetails() {
  const sheet = useBottomSheetModal();
  const { userSlippageToleranceWithDefault: slippage } = useUserSlippageTolerance();
  const isAuto = slippage.equalTo(DEFAULT_SLIPPAGE);
  // The limit itself counts as high: 5% is not less than 5/100, so it gets the warning colors,
  // while 4.99% doesn't.
  const isHigh = !slippage.lessThan(HIGH);
  // The default takes precedence in the badge's text, but the colors follow isHigh alone. Between
  // the two cases, undefined leaves the badge out.
  const badge = isAuto ? label.auto : isHigh ? label.high : undefined;
  return (
    <>
      <DetailsRow label={label.title}>
        {badge && (
          <Text variant="body-s" color={isHigh ? 'text-warning' : 'text-subdued'}>
            {badge}
          </Text>
        )}
        <StyledTouchableOpacity
          flexDirection="row"
          alignItems="center"
          px="8"
          py="4"
          gap="4"
          borderRadius="circle"
          backgroundColor={isHigh ? 'surface-warning-opacity' : 'surface-secondary-default'}
          onPress={() => sheet.current?.present()}
        >
          <Text variant="body-s" color={isHigh ? 'text-warning' : 'text-default'}>
            {`${slippage.toSignificant()}%`}
          </Text>
          <PriceDown size={12} color="icon-subdued" />
        </StyledTouchableOpacity>
      </DetailsRow>
      <MaxSlippageSheet ref={sheet} />
    </>
  );
});
