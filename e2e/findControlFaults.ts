import type { Page } from '@playwright/test';

/**
 * Lists what a finger or the keyboard can't use on a page:
 * - a control that can't be pressed 20 points from its middle in each direction, or that a neighbour's touch area covers
 * - a control inside another, which the Tab key would stop at twice
 * - a control without a name, and a heading without text
 *
 * Ignores links, since one in a sentence is only as high as its line, and hidden controls, which may be leaving the
 * screen.
 */
export async function findControlFaults(page: Page): Promise<string[]> {
  const browser = await page.context().newCDPSession(page);
  const { nodes } = await browser.send('Accessibility.getFullAXTree');
  await browser.detach();
  const nameless = nodes.filter(
    ({ ignored, role, name, properties }) =>
      !ignored &&
      !['RootWebArea', 'generic', 'dialog'].includes(role?.value) &&
      !name?.value &&
      (role?.value === 'heading' ||
        properties?.some(property => property.name === 'focusable' && property.value.value)),
  );
  const others = await page.evaluate(findInPage);
  return [...nameless.map(({ role }) => `A ${role?.value} has no name`), ...others];
}

function findInPage(): string[] {
  const REACH = 20;
  const STOP = 'button:enabled, [tabindex="0"]:not([role=link])';
  const TOASTS = '[data-testid=idContainerToast], [role=status]';
  const isCut = (box: DOMRect, parent: Element | null): boolean => {
    if (!parent) return false;
    const frame = parent.getBoundingClientRect();
    const cuts =
      getComputedStyle(parent).overflow !== 'visible' &&
      (box.top < frame.top ||
        box.bottom > frame.bottom ||
        box.left < frame.left ||
        box.right > frame.right);
    return cuts || isCut(box, parent.parentElement);
  };
  /** Checks the element in the middle of the screen, where no floating button covers it. */
  const inTheMiddle = <Result>(element: Element, look: (element: Element) => Result): Result => {
    const scrolled: [Element, number][] = [];
    for (let parent = element.parentElement; parent; parent = parent.parentElement) {
      scrolled.push([parent, parent.scrollTop]);
    }
    element.scrollIntoView({ block: 'center', inline: 'nearest', behavior: 'instant' });
    const seen = look(element);
    for (const [parent, top] of scrolled) parent.scrollTop = top;
    return seen;
  };
  const toName = (element: Element) => element.getAttribute('aria-label') ?? element.textContent;

  const findMisses = (control: Element): string[] => {
    const name = `"${toName(control)}"`;
    const box = control.getBoundingClientRect();
    const x = box.x + box.width / 2;
    const y = box.y + box.height / 2;
    const toSide = Math.max(REACH, box.width / 2 - 2);
    const toTop = Math.max(REACH, box.height / 2 - 2);
    const points = [
      [x - toSide, y],
      [x + toSide - 1, y],
      [x, y - toTop],
      [x, y + toTop - 1],
    ] as const;
    return points.flatMap(([left, top]) => {
      const hit = document.elementFromPoint(left, top);
      const isOutside = isCut(new DOMRect(left, top), control.parentElement);
      // Toasts disappear by themselves.
      if (!hit || isOutside || control.contains(hit) || hit.closest(TOASTS)) return [];
      const other = hit.closest(STOP);
      const where = `${Math.round(left - x)}, ${Math.round(top - y)} from its middle`;
      return [`${name} isn't hit ${where}${other ? `, but "${toName(other)}" is` : ''}`];
    });
  };

  const inFront =
    [...document.querySelectorAll('[role=dialog], [role=alertdialog]')].at(-1) ?? document;
  return [...inFront.querySelectorAll(STOP)].flatMap(control => {
    const box = control.getBoundingClientRect();
    const isTouchable = getComputedStyle(control).cursor === 'pointer';
    const isHidden = control.closest('[aria-hidden=true]') !== null;
    if (!isTouchable || isHidden || box.width === 0 || isCut(box, control.parentElement)) return [];
    if (control.parentElement?.closest(STOP)) return [`"${toName(control)}" is a second stop`];
    return findMisses(control).length > 0 ? inTheMiddle(control, findMisses) : [];
  });
}
