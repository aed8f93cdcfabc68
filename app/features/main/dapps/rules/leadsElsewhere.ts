import type { SiteMetadata } from 'app/connections/siteScanApi';
import { readHost, readSignIn, toSite } from 'kits/dapp';
import { findForeignFields } from './findForeignFields';

const HOST = /\.\p{L}{2,}$/u;

/** Whether a message names another site than the one that asks. Many have a sign-in in words of their own. */
export function leadsElsewhere(message: string, asker: SiteMetadata): boolean {
  const fields = readSignIn(message);
  if (fields) return findForeignFields(fields, asker).length > 0;
  const own = asker.isClaimed ? '' : toSite(readHost(asker.url));
  // A point at the end of a sentence belongs to no name.
  const words = new Set(message.split(/[^\p{L}\d.-]|\.(?![\p{L}\d])/u));
  return [...words].some(word => {
    if (!HOST.test(word)) return false;
    const named = toSite(readHost(`https://${word}`));
    // The terms of "app.garden.example" often lie at "garden.example".
    return !isWithin(named, own) && !isWithin(own, named);
  });
}

const isWithin = (host: string, site: string): boolean => `.${host}`.endsWith(`.${site}`);
