import MarkdownIt, { type Token } from 'markdown-it';

export interface MarkdownNode {
  /** As the parser calls it: "paragraph", "link", "text" … */
  type: string;
  /** Such as "h2". */
  tag: string;
  text: string;
  attributes: Readonly<Record<string, string | number>>;
  children: MarkdownNode[];
}

// Markup in a text stays text. Links to scripts and files are none.
const markdown = new MarkdownIt({ html: false, linkify: false });

export const parseMarkdown = (text: string): MarkdownNode[] => nest(markdown.parse(text, {}));

/** The parser gives the beginnings and ends of elements in a row. */
function nest(tokens: readonly Token[]): MarkdownNode[] {
  const root: MarkdownNode[] = [];
  const open = [root];
  for (const { type, tag, content, attrs, children, nesting } of tokens) {
    if (nesting === -1) {
      open.pop();
      continue;
    }
    const node = {
      type: type.replace(/_open$/, ''),
      tag,
      text: content,
      attributes: Object.fromEntries(attrs ?? []),
      children: nest(children ?? []),
    };
    open.at(-1)?.push(node);
    if (nesting === 1) open.push(node.children);
  }
  return root;
}

/** The body of a notification; a text that isn't encoded is shown as it came. */
export function decodeContent(content: string): { text: string; isMarkdown: boolean } {
  try {
    const text = decodeURIComponent(content);
    return { text, isMarkdown: text !== '' };
  } catch {
    return { text: content, isMarkdown: false };
  }
}
