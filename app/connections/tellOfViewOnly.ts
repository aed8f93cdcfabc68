import { showViewOnlyAddress } from 'app/wallets/ui/walletDialogs';
import { timeSince } from 'kits/timeSince';

const PAUSE_MS = 10_000;
/** Nothing while it is being told. */
let toldAt: number | undefined = 0;

/** Says why a dApp is refused. One that asks again and again mustn't keep the user from leaving it. */
export function tellOfViewOnly(): void {
  if (toldAt === undefined || timeSince(toldAt) < PAUSE_MS) return;
  toldAt = undefined;
  showViewOnlyAddress(() => {
    toldAt = Date.now();
  });
}
