// Sets the class `keyboard-open`, which hides the bar while the on-screen keyboard leaves too little of the page.
const viewport = window.visualViewport;
const { classList } = document.documentElement;

const sizeOf = ({ width, height, scale }: VisualViewport) => ({
  width: width * scale,
  height: height * scale,
});

/** The size without the keyboard, which opens after the first field has got the focus. */
let full = { width: 0, height: 0 };
document.addEventListener('focusin', () => {
  if (viewport && !classList.contains('keyboard-open')) full = sizeOf(viewport);
});

function update(): void {
  if (!viewport) return;
  const { width, height } = sizeOf(viewport);
  // Rotating a phone exchanges its height and width.
  const isRotated = Math.abs(width - full.width) > 1;
  const fullHeight = isRotated ? full.width : full.height;
  const isTyping = !!document.activeElement?.matches('input, textarea');
  classList.toggle('keyboard-open', isTyping && height < fullHeight - 150);
}
for (const type of ['resize', 'scroll']) viewport?.addEventListener(type, update);
