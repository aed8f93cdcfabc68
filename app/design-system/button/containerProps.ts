import type { StyledPressableProps } from '../base/View';

/** What a caller says of the whole button: where it stands, how it is reached and what it is. */
const CONTAINER_KEYS = [
  'width',
  'maxWidth',
  'maxHeight',
  'flex',
  'alignSelf',
  'm',
  'mt',
  'ml',
  'mr',
  'mb',
  'margin',
  'marginTop',
  'marginLeft',
  'marginRight',
  'marginBottom',
  'hitSlop',
  'accessibilityLabel',
  'accessibilityHint',
  'aria-label',
  'aria-expanded',
] as const satisfies (keyof StyledPressableProps)[];

export type ContainerProps = Pick<StyledPressableProps, (typeof CONTAINER_KEYS)[number]>;

/** Parts a button's properties into those of its container and those of its content box. */
export function splitProps<Props extends ContainerProps>(props: Props) {
  const isOfContainer = (key: string) => (CONTAINER_KEYS as readonly string[]).includes(key);
  const entries = Object.entries(props);
  return [
    Object.fromEntries(entries.filter(([key]) => isOfContainer(key))) as ContainerProps,
    Object.fromEntries(entries.filter(([key]) => !isOfContainer(key))) as Omit<
      Props,
      keyof ContainerProps
    >,
  ] as const;
}
