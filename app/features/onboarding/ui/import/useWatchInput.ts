import { skipToken } from '@reduxjs/toolkit/query/react';
import { useKnsGetAddressWithPN } from 'app/chains/kns/knsApi';
import { getStandardEvmAddress } from 'app/chains/rules/formatAddress';
import { readTypedAddress } from 'app/chains/rules/readTypedAddress';
import appLabels from 'app/design-system/labels/appLabels';
import { clipboard } from 'app/platform/clipboard';
import { findAddress } from 'app/transactions/paymentRequest/readScannedText';
import { isAddress } from 'kits/chains';
import { isKnsName, safeNormalizeName } from 'kits/kns/knsName';
import { useState } from 'react';

const label = appLabels.watchAddress;

/** The state of a field for an address to watch, or for its KNS name. */
export function useWatchInput() {
  const [text, setText] = useState('');
  /** The text when the field lost focus. It counts as finished, so its fault is shown. */
  const [left, setLeft] = useState('');
  const { name, address, isLoading, fault } = useWatchable(readWatched(text));
  const paste = async () => {
    const copied = readTypedAddress(await clipboard.getText().catch(() => ''));
    setText(copied);
    setLeft(copied);
  };
  return {
    text,
    setText,
    leave: () => setLeft(text),
    paste,
    name,
    address,
    isLoading,
    fault: name || left === text ? fault : undefined,
    /** The full address on two lines, so that the user can check it. The field shows only a part. */
    wholeAddress: name || !address ? undefined : `${address.slice(0, 22)}\n${address.slice(22)}`,
  };
}

/** QR codes and explorer links contain more than the address, such as "ethereum:0x…@1". */
function readWatched(text: string): string {
  const typed = readTypedAddress(text);
  return findAddress(typed) ?? typed;
}

/** Resolves the text to an address. A name without an address is a fault. */
function useWatchable(typed: string) {
  const name = isKnsName(typed) ? safeNormalizeName(typed) : undefined;
  const { address: found, isLoading, error } = useKnsGetAddressWithPN(name ?? skipToken);
  if (name) {
    const address = isLoading ? undefined : found;
    const fault = error && !found ? label.nameUnread : label.nameUnknown;
    return { name, address, isLoading, fault: isLoading || address ? undefined : fault };
  }
  const standard = getStandardEvmAddress(typed);
  const address = isAddress(standard) ? standard : undefined;
  return { address, isLoading: false, fault: typed && !address ? label.noAddress : undefined };
}
