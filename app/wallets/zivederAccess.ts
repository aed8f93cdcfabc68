type TokenReader = (walletId: string) => string | undefined;

let readToken: TokenReader = () => undefined;

/** Called by the wallet module, which holds the tokens; they are never in the store. */
export function provideZivederTokens(reader: TokenReader): void {
  readToken = reader;
}

/** The access token of a Ziveder wallet; nothing for a wallet of another kind. */
export const getZivederToken: TokenReader = walletId => readToken(walletId);
