/** A whole page that the app shows in a frame or a browser window of its own. */
export class Page {
  readonly html: string;

  constructor(title: string, body: string, language = 'en') {
    this.html = `<!doctype html>
<html lang="${escaped(language)}">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>${escaped(title)}</title>
<style>${style}</style>
${body}
</html>`;
  }
}

/** A text that may stand in a page as it is. */
export function escaped(text: string): string {
  return text.replace(/[&<>"']/g, sign => `&#${sign.charCodeAt(0)};`);
}

/** The look of the app, as far as these pages need it. */
const style = `
  body { font: 16px/1.4 system-ui, sans-serif; max-width: 528px; margin: 0 auto; padding: 8px 16px 32px; color: #004276; overflow-wrap: anywhere }
  h1 { font-size: 24px; line-height: 1.15 }
  h2 { margin: 28px 0 8px; color: #4d6579; font-size: 14px }
  h2:first-child { margin-top: 8px }
  a { color: #2978ae }
  img { border-radius: 12px; object-fit: cover }
  small { display: block; color: #4d6579; font-size: 14px }
  .row { display: flex; align-items: center; gap: 12px; min-height: 64px; color: inherit; text-decoration: none }
  .row > img { width: 56px; height: 56px }
  .row > span { flex: 1; min-width: 0 }
  .row > b { font-weight: 400; font-variant-numeric: tabular-nums; white-space: nowrap }
  .row:active { background: #eef3f7 }
  .food { display: flex; align-items: center; gap: 16px; margin: 8px 0 20px }
  .food > img { width: 96px; height: 96px }
  .food h1 { margin: 0 0 4px }
  .figures { display: grid; grid-template-columns: repeat(4, 1fr); gap: 8px; margin: 0 0 16px; text-align: center }
  .figures > div { padding: 12px 4px; border-radius: 12px; background: #e3f0f9 }
  .figures b { display: block; font-size: 19px; font-variant-numeric: tabular-nums }
  .figures small { font-size: 12px }
  dl { margin: 0 }
  dl > div { display: flex; justify-content: space-between; gap: 16px; padding: 10px 0; border-top: 1px solid #d8e1e9 }
  dd { margin: 0; font-variant-numeric: tabular-nums; white-space: nowrap }
  .day { display: grid; grid-template-columns: 104px 1fr 80px; align-items: center; min-height: 40px; font-variant-numeric: tabular-nums }
  .day > b { text-align: right }
  .day > i { height: 12px; border-radius: 6px; background: #64abdb }
  .choices a { display: block; margin: 12px 0; padding: 14px; border-radius: 999px; background: #e3f0f9; color: #1f6291; font-weight: 600; text-align: center; text-decoration: none }
`;
