import appLabels from 'app/design-system/labels/appLabels';

const labels = new Map(Object.entries(appLabels.siwe));

/** The label of a field of a sign-in message. An unknown field keeps its own name. */
export const toReadableSiweKey = (key: string): string => labels.get(key) ?? key;
