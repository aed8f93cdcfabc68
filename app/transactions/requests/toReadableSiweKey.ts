import appLabels from 'app/design-system/labels/appLabels';

const labels = new Map(Object.entries(appLabels.siwe));

/** How a sign-in message's field is called on screen; one that isn't known keeps its own name. */
export const toReadableSiweKey = (key: string): string => labels.get(key) ?? key;
