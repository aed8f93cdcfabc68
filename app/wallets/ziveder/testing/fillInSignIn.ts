import type { SignInClient } from 'kits/ziveder';

/** Fills the sandbox's sign-in page in as a person does, and gives the link that leads back. */
export async function fillInSignIn(client: SignInClient, email: string): Promise<string> {
  const url = new URL(client.getUrl('login', ['magic_link']).replace('/authorize', '/approve'));
  url.searchParams.set('email', email);
  const page = await (await fetch(url)).text();
  return /href="(ravu[^"]+)"/.exec(page)?.[1]?.replaceAll('&#38;', '&') ?? '';
}
