// @vitest-environment jsdom
import { expect, test } from 'vitest';
import { showMarkup } from './markup';

/**
 * Returns the markup as the browser writes it after parsing, so expected texts follow its
 * spelling, such as the semicolon after a lone style property.
 */
async function shown(text: string): Promise<string> {
  const place = document.createElement('div');
  await showMarkup(place, text);
  return place.innerHTML;
}

// Forbidden form controls lose their tags but keep their text, hence "Goa"; scripts and style
// sheets go with their content. The patterns are for links, which lose their address but still get
// `target` and `rel`.
test.each([
  ['scripts', '<p>Hi<script>steal()</script></p>', '<p>Hi</p>'],
  [
    'event handlers',
    '<img src="https://x.example/a.png" onerror="steal()">',
    '<img src="https://x.example/a.png">',
  ],
  ['style sheets', '<p>a</p><style>* { display: none }</style>', '<p>a</p>'],
  ['frames', 'a<iframe src="https://x.example"></iframe>', 'a'],
  ['forms', '<form action="https://x.example"><input name="otp"><button>Go</button>a</form>', 'Goa'],
  [
    "the application's ids and classes",
    '<p id="menuBtn" class="accept_offer_h" role="button" data-x="1">a</p>',
    '<p>a</p>',
  ],
  [
    'an overlay over the page',
    '<p style="position: fixed; inset: 0; color: red">a</p>',
    '<p style="color: red;">a</p>',
  ],
  [
    'script addresses',
    '<a href="java\nscript:steal()">a</a>',
    /^<a( target="_blank"| rel="[a-z ]+")*>a<\/a>$/,
  ],
  ['links into the application', '<a href="#user_login">a</a>', /^<a(?!.*href)/],
])("removes %s from a company's markup", async (_what, text, expected) => {
  // Compares the whole markup, so a single leftover attribute fails the test.
  if (typeof expected === 'string') expect(await shown(text)).toBe(expected);
  else expect(await shown(text)).toMatch(expected);
});

test('links open a new tab, which has no access to this one', async () => {
  // The link asks for the same tab, to show that its own target is overwritten.
  const link = await shown('<a href="https://x.example/team" target="_self">Team</a>');
  for (const part of ['href="https://x.example/team"', 'target="_blank"', 'noopener']) {
    expect(link).toContain(part);
  }
});
