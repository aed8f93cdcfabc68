import appLabels from 'app/design-system/labels/appLabels';
import { describeFailure } from './describeFailure';

const { refused, wrongDecimals } = appLabels.requestErrors;
const { unknownFee, refusedByRecipient, refusedByToken, refusedByCollection } =
  appLabels.enterAmount;

test.each([
  ['erc20', `${refused} Its contract says: “Paused. Unlock at trap.example”`, refusedByToken],
  ['erc721', refused, refusedByCollection],
  ['native', refused, refusedByRecipient],
  ['erc20', wrongDecimals, wrongDecimals],
  ['erc20', undefined, unknownFee],
] as const)('if an %s fails with "%s", the screens show "%s"', (standard, error, said) => {
  expect(describeFailure(error, { standard })).toBe(said);
});
