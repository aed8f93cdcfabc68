import { trimMarks } from 'kits/trimMarks';

interface Named {
  nickname: string;
}

type Wallet = Named & { accounts: (Named & { address: string })[] };

/**
 * Finds wallets by their name, or by the name or address of one of their accounts. A wallet that is found keeps all its
 * accounts.
 */
export function searchWallets<Found extends Wallet>(wallets: Found[], keyword: string): Found[] {
  const sought = trimMarks(keyword).toLowerCase();
  return wallets.filter(({ nickname, accounts }) =>
    [nickname, ...accounts.flatMap(account => [account.address, account.nickname])].some(text =>
      text.toLowerCase().includes(sought),
    ),
  );
}
