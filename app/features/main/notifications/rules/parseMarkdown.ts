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

// HTML tags stay text. The parser ignores links to scripts and files.
const markdown = new MarkdownIt({ html: false, linkify: false });

export const parseMarkdown = (text: string): MarkdownNode[] => nest(markdown.parse(text, {}));

/** The parser returns a flat list, with separate tokens for the start and the end of an element. */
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

/** Decodes the body of a notification. A text that can't be decoded is returned unchanged, as plain text. */
export function decodeContent(content: string): { text: string; isMarkdown: boolean } {
  try {
    const text = decodeURIComponent(content);
    return { text, isMarkdown: text !== '' };
  } catch {
    return { text: content, isMarkdown: false };
  }
}
