import type { Modality } from './types';

interface Layer {
  element: HTMLElement;
  /** What had the focus before. */
  opener: EventTarget | null;
  onCancel?: () => void;
}

const FOCUSABLE = 'a[href], button, input, textarea, select, [tabindex]';

/** Oldest first. */
const layers: Layer[] = [];

/** What lost the focus to the element that has it now. */
let lastFocused: EventTarget | null = null;
if (typeof document !== 'undefined') {
  document.addEventListener('focusin', event => {
    lastFocused = event.relatedTarget;
  });
}

function focus(element: EventTarget | null | undefined) {
  // A view that is still sliding in must not be scrolled into sight.
  if (element instanceof HTMLElement) element.focus({ preventScroll: true });
}

function getStops(element: HTMLElement): HTMLElement[] {
  return [...element.querySelectorAll<HTMLElement>(FOCUSABLE)].filter(
    stop => stop.tabIndex >= 0 && !stop.matches(':disabled') && stop.checkVisibility(),
  );
}

/** Leads the Tab key from the last stop to the first, and back inside from anywhere else. */
function keepInside({ element }: Layer, event: KeyboardEvent) {
  const stops = getStops(element);
  const { activeElement } = document;
  const edge = event.shiftKey ? stops[0] : stops.at(-1);
  const isInside = activeElement !== element && element.contains(activeElement);
  if (isInside && activeElement !== edge) return;
  event.preventDefault();
  focus((event.shiftKey ? stops.at(-1) : stops[0]) ?? element);
}

function onKeyDown(event: KeyboardEvent) {
  const top = layers.at(-1);
  // The browser's own dialogs lie above every layer and look after their keys themselves.
  const isElsewhere = event.target instanceof Element && event.target.closest('dialog');
  if (!top || isElsewhere || event.defaultPrevented) return;
  if (event.key === 'Tab') keepInside(top, event);
  if (event.key === 'Escape') top.onCancel?.();
}

function leave(layer: Layer) {
  layers.splice(layers.indexOf(layer), 1);
  if (layers.length === 0) document.removeEventListener('keydown', onKeyDown);
  const { element, opener } = layer;
  for (const other of layers) if (element.contains(other.opener as Node)) other.opener = opener;
  const { activeElement } = document;
  if (activeElement === document.body || element.contains(activeElement)) focus(opener);
}

export const modality: Modality = {
  enter(view, onCancel) {
    if (typeof document === 'undefined') return () => undefined;
    const element = view as unknown as HTMLElement;
    const { activeElement } = document;
    // A field of the view that takes the focus by itself already has it.
    const isInside = element.contains(activeElement);
    const layer = { element, opener: isInside ? lastFocused : activeElement, onCancel };
    if (layers.length === 0) document.addEventListener('keydown', onKeyDown);
    layers.push(layer);
    if (!isInside) focus(element);
    return () => leave(layer);
  },
};
