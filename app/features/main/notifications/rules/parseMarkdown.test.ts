/*
 * Checks how notification texts are decoded, and how the parser's flat tokens become a tree.
 */
import { decodeContent, parseMarkdown } from './parseMarkdown';

// In "100 % sure" no hex digits follow the percent sign, so `decodeURIComponent` throws and the
// text comes back as it was.
test.each([
  ['markdown', '%23%20Title', { text: '# Title', isMarkdown: true }],
  ['text that was never encoded', '100 % sure', { text: '100 % sure', isMarkdown: false }],
  ['an empty text', '', { text: '', isMarkdown: false }],
])('decodes %s', (_what, content, read) => {
  expect(decodeContent(content)).toEqual(read);
});

test('nests elements, and keeps HTML tags as text', () => {
  const [heading, list] = parseMarkdown('## One\n\n- [two](https://a.example) <b>x</b>');
  expect(heading).toMatchObject({ type: 'heading', tag: 'h2' });
  // The path leads from the list through its item, the paragraph and the inline token to the link
  // and the text after it.
  expect(list?.children[0]?.children[0]?.children[0]?.children).toMatchObject([
    { type: 'link', attributes: { href: 'https://a.example' }, children: [{ text: 'two' }] },
    { type: 'text', text: ' <b>x</b>' },
  ]);
});
