import { DomHandler, type ChildNode } from 'domhandler';
import { Parser } from 'htmlparser2';

/** No author nests this deep; views this deep still fit what a phone or browser can draw. */
const DEEPEST = 40;
/** From here on the parser itself takes seconds. */
const MOST_OPEN = 10_000;

/** Elements that lie too deep stand beside each other, as browsers have it from 512 levels on. */
class ShallowTree extends DomHandler {
  private open = 0;

  constructor(private readonly stop: () => void) {
    super();
  }

  private isFull = () => this.tagStack.length > DEEPEST;

  override onopentag(name: string, attributes: Record<string, string>) {
    if (this.isFull()) super.onclosetag();
    super.onopentag(name, attributes);
    if (++this.open > MOST_OPEN) this.stop();
  }

  override onclosetag() {
    // An element whose inner one took its place has been closed by that.
    if (this.open-- < DEEPEST || this.isFull()) super.onclosetag();
  }
}

/** The elements and letters of an author's text, however it was written. */
export function parseTree(html: string): ChildNode[] {
  const tree = new ShallowTree(() => parser.pause());
  const parser = new Parser(tree);
  parser.end(html);
  return tree.dom;
}
