// The common layout of the stand-ins' own pages, which are not part of the application.

const common = `
  body { margin: 0 auto; padding: 2rem 1.25rem; background: #f3f7fa; color: #17252f; font: 1rem/1.5 system-ui, sans-serif }
  h1 { font-size: 1.5rem }
  article { margin-top: 1rem; padding: 1.25rem; border-radius: 14px; background: #fff; overflow-wrap: anywhere }`;

export function plainPage(title: string, style: string, content: string): string {
  return `<!doctype html>
<html lang="en">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>${title}</title>
<style>${common}${style}</style>
${content}
</html>`;
}
