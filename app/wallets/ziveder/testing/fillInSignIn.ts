import type { SignInClient } from 'kits/ziveder';

/** Fills in the sandbox's sign-in page like a user, and returns the link back to the app. */
export async function fillInSignIn(client: SignInClient, email: string): Promise<string> {
  const url = new URL(client.getUrl('login', ['magic_link']).replace('/authorize', '/approve'));
  url.searchParams.set('email', email);
  const page = await (await fetch(url)).text();
  return /href="(ravu[^"]+)"/.exec(page)?.[1]?.replaceAll('&#38;', '&') ?? '';
}
