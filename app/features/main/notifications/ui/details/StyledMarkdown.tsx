/*
 * Turns the parsed tree of a markdown text into native views. Two recursive renderers share the
 * work: `Blocks` draws nodes that stand below one another, and `Pieces` draws what flows within a
 * single text. `Paragraph` leads from the first to the second: it splits its content at the
 * images, which need a box of their own, and gives the runs between them to `Line`. Both renderers
 * pass node types they don't list through to the children.
 */
import { safeHandleURL } from 'app/core/links/openLinks';
import { Text, View } from 'app/design-system';
import { pressByReturn } from 'app/design-system/base/pressByKey';
import { AdaptiveImage } from 'app/design-system/image/AdaptiveImage';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { Fragment, memo, type ReactNode, useState } from 'react';
import { StyleSheet } from 'react-native';
import { type MarkdownNode, parseMarkdown } from '../../rules/parseMarkdown';

/** A text with headings, lists, links and pictures, in the app's own styles. */
export const StyledMarkdown = memo(({ children }: { children: string }) => (
  <View gap="12" py="16">
    <Blocks nodes={parseMarkdown(children)} />
  </View>
));

const Blocks = ({ nodes }: { nodes: MarkdownNode[] }) =>
  nodes.map((node, index) => <Block key={index} node={node} />);

function Block({ node }: { node: MarkdownNode }): ReactNode {
  const { type, tag, text, attributes, children } = node;
  switch (type) {
    case 'heading':
      // The cast only satisfies the type of `variant`. At run time the node's own tag arrives,
      // such as `h2`.
      return <Line nodes={children} variant={tag as 'h1'} role="heading" />;
    case 'paragraph':
      return <Paragraph nodes={children} />;
    // Inline content without a paragraph around it takes the same way, so that its images are
    // split off too.
    case 'inline':
      return <Paragraph nodes={[node]} />;
    case 'bullet_list':
    // An ordered list that starts at 3 numbers its items 3, 4, 5. Without a `start` attribute, it
    // begins at 1.
    case 'ordered_list':
      return (
        <View gap="8" my="12">
          {children.map((item, index) => (
            <View key={index} flexDirection="row" gap="8">
              <Text>
                {type === 'bullet_list' ? '•' : `${Number(attributes.start ?? 1) + index}.`}
              </Text>
              <View flex={1} gap="8">
                <Blocks nodes={item.children} />
              </View>
            </View>
          ))}
        </View>
      );
    case 'blockquote':
      return (
        <View pl="12" gap="8" borderLeftWidth={2} borderColor="border-default">
          <Blocks nodes={children} />
        </View>
      );
    // Cells share the width equally, so columns line up between rows with the same number of
    // cells, without any measuring.
    case 'tr':
      return (
        <View flexDirection="row" gap="12">
          {children.map((cell, index) => (
            <View key={index} flex={1}>
              <Blocks nodes={cell.children} />
            </View>
          ))}
        </View>
      );
    // Trailing line breaks are cut off, or the box would end in an empty line.
    case 'fence':
    case 'code_block':
      return (
        <View p="12" borderRadius="8" backgroundColor="surface-subdued">
          <Text variant="body-s-mono">{text.trimEnd()}</Text>
        </View>
      );
    case 'hr':
      return <View height={1} backgroundColor="border-subdued" />;
    // Other containers, such as those around table rows, add no look of their own. A node without
    // children draws nothing.
    default:
      return <Blocks nodes={children} />;
  }
}

/** Puts each image on a line of its own, even if it is a link. */
function Paragraph({ nodes }: { nodes: MarkdownNode[] }) {
  const pieces = nodes.flatMap(({ type, children }) => (type === 'inline' ? children : []));
  const lines: MarkdownNode[][] = [[]];
  for (const piece of pieces) {
    // An image ends the current line, gets one to itself and opens an empty one for what follows.
    // Text, image, text makes three lines. An image alone makes an empty line, its own and another
    // empty one.
    if (getPicture(piece)) lines.push([piece], []);
    else lines.at(-1)?.push(piece);
  }
  // Removes the empty lines left by the split, and those with nothing but soft breaks, such as the
  // break between two images on successive lines. They would otherwise appear as blank paragraphs.
  return lines
    .filter(line => line.some(({ type }) => type !== 'softbreak'))
    .map((line, index) => {
      const picture = line[0] && getPicture(line[0]);
      if (!picture) return <Line key={index} nodes={line} variant="body-s" />;
      // `src` comes from the picture and `href` from a link around it. For an image without a
      // link, both sides are the same node and `href` is undefined.
      const { src, href } = { ...picture.attributes, ...line[0]?.attributes };
      const image = <AutoHeightImage key={index} url={`${src}`} description={picture.text} />;
      if (href === undefined) return image;
      return (
        <StyledTouchableOpacity
          key={index}
          role="link"
          onPress={() => void safeHandleURL(`${href}`)}
        >
          {image}
        </StyledTouchableOpacity>
      );
    });
}

/**
 * Looks at the node itself and, if that is a link, at its direct children, but no deeper.
 */
const getPicture = (node: MarkdownNode): MarkdownNode | undefined =>
  [node, ...(node.type === 'link' ? node.children : [])].find(({ type }) => type === 'image');

interface LineProps {
  nodes: MarkdownNode[];
  variant: 'h1' | 'body-s';
  role?: 'heading';
}

const Line = ({ nodes, ...props }: LineProps) => (
  <Text {...props}>
    <Pieces nodes={nodes} />
  </Text>
);

const Pieces = ({ nodes }: { nodes: MarkdownNode[] }) =>
  nodes.map((node, index) => <Piece key={index} node={node} />);

function Piece({ node }: { node: MarkdownNode }): ReactNode {
  const { type, text, attributes, children } = node;
  switch (type) {
    case 'text':
      return <Underlined>{text}</Underlined>;
    // A single line break in the source only wraps the text there, so it becomes a space. A hard
    // break starts a new line.
    case 'softbreak':
      return ' ';
    case 'hardbreak':
      return '\n';
    case 'code_inline':
      return <Text variant="body-s-mono">{text}</Text>;
    case 'em':
      return (
        <Text variant="body-s-strong">
          <Pieces nodes={children} />
        </Text>
      );
    case 'strong':
      return (
        <Text fontFamily="WorkSans-SemiBold">
          <Pieces nodes={children} />
        </Text>
      );
    case 's':
      return (
        <Text style={styles.struck}>
          <Pieces nodes={children} />
        </Text>
      );
    case 'link': {
      // One handler for touch and keyboard, so both open the link in the same way.
      const open = () => void safeHandleURL(`${attributes.href}`);
      return (
        <Text role="link" color="link-blue-default" onPress={open} {...pressByReturn(open)}>
          <Pieces nodes={children} />
        </Text>
      );
    }
    default:
      return <Pieces nodes={children} />;
  }
}

/** Underlines the text between "<u>" and "</u>". All other HTML tags are shown as text. */
const Underlined = ({ children }: { children: string }) =>
  children.split(/<u>(.*?)<\/u>/i).map((piece, index) =>
    index % 2 ? (
      <Text key={index} style={styles.underlined}>
        {piece}
      </Text>
    ) : (
      <Fragment key={index}>{piece}</Fragment>
    ),
  );

const styles = StyleSheet.create({
  underlined: { fontStyle: 'italic', textDecorationLine: 'underline' },
  struck: { textDecorationLine: 'line-through' },
});

/** As wide as its container, with the proportions of the image. */
function AutoHeightImage({ url, description }: { url: string; description: string }) {
  // A square until the image has loaded, because its proportions are unknown before. The height
  // then follows from the full width and this ratio.
  const [aspectRatio, setAspectRatio] = useState(1);
  return (
    <AdaptiveImage
      source={{ uri: url }}
      accessibilityLabel={description}
      contentFit="contain"
      style={{ width: '100%', aspectRatio }}
      onLoad={({ source: { width, height } }) => {
        // For example, 1120 / 335 is about 3.343. If the next load reports 1119, the ratio
        // deviates by 0.09%, which is below 1%, and the state stays. The test for sizes other than
        // 0 keeps `NaN` and infinity out of the style.
        const loaded = width / height;
        // Android reports the rounded size of the scaled image, and loads the image again for each new height. Without this
        // tolerance, it would load some images forever.
        if (width && height && Math.abs(loaded / aspectRatio - 1) >= 0.01) setAspectRatio(loaded);
      }}
    />
  );
}
