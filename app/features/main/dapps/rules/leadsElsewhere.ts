import type { SiteMetadata } from 'app/connections/siteScanApi';
import { readHost, readSignIn, toSite } from 'kits/dapp';
import { findForeignFields } from './findForeignFields';

/** Accounts have names, too. What is longer is no host, and takes long to read. */
const HOST = /^.{1,190}\.(?!(?:eth|kel)$)\p{L}{2,63}$/u;
/** Of "欢迎访问garden.example" and "garden.example에": some languages set no blank there. */
const WORDS_AROUND = /^[^ -~]+|[^ -~]+$/g;

/** Whether a message names another site than the one that asks. Many have a sign-in in words of their own. */
export function leadsElsewhere(message: string, asker: SiteMetadata): boolean {
  const fields = readSignIn(message);
  if (fields) return findForeignFields(fields, asker).length > 0;
  const own = asker.isClaimed ? '' : toSite(readHost(asker.url));
  // A point at the end of a sentence belongs to no name, also where the next one follows at once.
  const words = new Set(message.split(/[^\p{L}\d.-]|\.(?![\p{L}\d])|\.(?=\p{Lu}\p{Ll})/u));
  const isOwn = (word: string) => {
    const named = toSite(readHost(`https://${word}`));
    // The terms of "app.garden.example" often lie at "garden.example".
    return own !== '' && (isWithin(named, own) || isWithin(own, named));
  };
  return [...words].some(
    word => HOST.test(word) && !isOwn(word) && !isOwn(word.replace(WORDS_AROUND, '')),
  );
}

const isWithin = (host: string, site: string): boolean => `.${host}`.endsWith(`.${site}`);
