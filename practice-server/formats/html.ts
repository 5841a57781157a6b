// The look that all pages share, and the way they talk to the app.

export const escapeHtml = (text: unknown): string =>
  String(text ?? '').replaceAll(
    /[&<>"']/g,
    (sign) =>
      ({ '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;', "'": '&#39;' })[sign] ?? sign,
  );

/** Text that is HTML already; everything else is escaped on its way into a page. */
export class Html {
  readonly text: string;
  /**
   * Nothing is checked or escaped here, so whoever makes one vouches for its text. Templates
   * recognise it by its class: a plain object with a text field would be escaped like other
   * values.
   */
  constructor(text: string) {
    this.text = text;
  }
}

/**
 * Turns one value of a template into markup. Arrays are put piece by piece and joined without
 * commas, which lets a map stand inside a template. Null, undefined and false vanish, so a
 * condition can switch a part off; 0 and true are printed.
 */
const put = (value: unknown): string => {
  if (value instanceof Html) return value.text;
  if (Array.isArray(value)) return value.map(put).join('');
  return value === null || value === undefined || value === false ? '' : escapeHtml(value);
};

/**
 * A template has one more part than values. reduce starts with the first part and i = 1, so value
 * i - 1 lands just before part i: parts b and c around a value x give b, x, c, and only x passes
 * through put.
 */
export const html = (parts: TemplateStringsArray, ...values: unknown[]): Html =>
  new Html(parts.reduce((text, part, i) => text + put(values[i - 1]) + part));

/**
 * The colours are variables that the dark class redefines, so markup must name a variable to
 * follow the theme. tableOf relies on the classes positive and negative, lineChart on the
 * variables green and red.
 */
const STYLE = `
:root{--ground:#f5f7fa;--card:#fff;--text:#1a2230;--soft:#667085;--line:#e4e8ef;--blue:#006cff;--tint:#eaf2ff;--green:#00a25b;--red:#e5484d;--yellow:#b7791f}
.dark{--ground:#0e1420;--card:#182032;--text:#eef2f8;--soft:#9aa6b8;--line:#2a3448;--blue:#5aa2ff;--tint:#1c2c44;--green:#35c98a;--red:#ff7b80;--yellow:#f0c04c}
*{box-sizing:border-box}
html{-webkit-text-size-adjust:100%}
body{margin:0;background:var(--ground);color:var(--text);font:15px/1.5 system-ui,-apple-system,"Segoe UI",Roboto,sans-serif}
main{max-width:640px;margin:0 auto;padding:16px 16px 48px}
main.wide{max-width:none}
h1{font-size:21px;line-height:1.3;margin:4px 0 4px}h2{font-size:16px;margin:0 0 8px}
p{margin:0 0 12px}.soft{color:var(--soft)}.small{font-size:13px}
.card{background:var(--card);border:1px solid var(--line);border-radius:12px;padding:14px 16px;margin:14px 0}
.positive{color:var(--green)}.negative{color:var(--red)}.neutral{color:var(--yellow)}
.scroll{overflow-x:auto}table{width:100%;border-collapse:collapse;font-size:14px}
th,td{padding:9px 8px 9px 0;border-bottom:1px solid var(--line);text-align:right;white-space:nowrap}
th:first-child,td:first-child{text-align:left;white-space:normal}th{white-space:normal;color:var(--soft);font-weight:500;font-size:12.5px}
tr:last-child td{border-bottom:0}
a{color:var(--blue);text-decoration:none}
button,.button,input,select{font:inherit;border-radius:8px;min-height:46px}
button,.button{display:block;width:100%;margin:10px 0 0;padding:10px 14px;border:0;background:var(--blue);color:#fff;font-weight:600;text-align:center;cursor:pointer}
.dark button,.dark .button{color:#0e1420}
button.plain{background:var(--tint);color:var(--blue)}
label{display:block;margin:0 0 4px;color:var(--soft);font-size:13px}
input,select{width:100%;margin:0 0 6px;padding:10px 12px;border:1px solid var(--line);background:var(--ground);color:var(--text)}
.figures{display:grid;grid-template-columns:1fr 1fr;gap:12px 16px}.figures b{display:block;font-size:17px}
.pills{display:flex;gap:8px;overflow-x:auto;padding:4px 0 8px}.pills a{padding:6px 12px;border-radius:99px;background:var(--tint);white-space:nowrap}
.pills a.chosen{background:var(--blue);color:var(--card)}
ul{padding-left:20px;margin:0 0 12px}li{margin:0 0 6px}
.checks{list-style:none;padding:0}.checks li{display:flex;gap:10px;padding:8px 0;border-bottom:1px solid var(--line);margin:0}.checks li:last-child{border:0}
header.site{display:flex;gap:16px;padding:12px 16px;background:var(--card);border-bottom:1px solid var(--line);font-weight:600}
svg{display:block;width:100%;height:auto}
.hidden{display:none}
.mapp-back-button{width:auto;min-height:36px;margin:0 0 8px;padding:4px 12px}
.mapp-back-button.hidden{display:none}`;

// In a phone's web view the channel is there already. In a browser's frame the page makes its own,
// and reports what the frame's owner cannot see: where it is, which link was touched, how far it
// was scrolled. The history there is that of the whole app, so a way back closes the page.
const SCRIPT = `
(function(){
if(parent===window||window.ReactNativeWebView)return;
var say=function(what){parent.postMessage(what,'*')};
window.ReactNativeWebView={postMessage:function(text){say(String(text))}};
addEventListener('load',function(){say({frame:'loaded',url:location.href,title:document.title})});
addEventListener('scroll',function(){var e=document.documentElement;say({frame:'scroll',x:scrollX,y:scrollY,height:innerHeight,contentHeight:e.scrollHeight})},{passive:true});
addEventListener('click',function(event){var link=event.target.closest&&event.target.closest('a[href]');if(!link||link.hasAttribute('download'))return;event.preventDefault();say({frame:'link',url:link.href})});
addEventListener('message',function(event){if(event.source===parent&&/^https?:..(localhost|127[.]0[.]0[.]1)(:|$)/.test(event.origin)&&event.data&&event.data.run)(0,eval)(event.data.run)});
})();
function tell(message){if(window.ReactNativeWebView)ReactNativeWebView.postMessage(JSON.stringify(message));else alert(JSON.stringify(message).slice(0,300))}
function leave(){if(parent===window&&history.length>1)history.back();else tell({type:'goBack'})}`;

export interface PageOptions {
  dark: boolean;
  /** Shown inside the app, which has a header of its own. */
  inApp?: boolean;
  /**
   * Lifts the limit of 640 pixels on the width of the content.
   */
  wide?: boolean;
  /**
   * Put in after the content as it stands, so it finds the elements of the page in place and can
   * call tell and leave, which the script in the head defines.
   */
  script?: string;
}

/**
 * Only the title is escaped here; the body is Html already. SCRIPT stands in the head so that its
 * channel to the app is set up before a script in the body runs.
 */
export const document = (title: string, body: Html, options: PageOptions): string =>
  `<!doctype html>
<html lang="en" class="${options.dark ? 'dark' : ''}"><head><meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${escapeHtml(title)}</title><style>${STYLE}</style><script>${SCRIPT}</script></head>
<body>${options.inApp ? '' : '<header class="site"><a href="/">Solvantra</a></header>'}<main${options.wide ? ' class="wide"' : ''}>${body.text}</main>
${options.script ? `<script>${options.script}</script>` : ''}</body></html>`;

/** A table; the first row is its head. Cells that begin with a sign are coloured by it. */
export const tableOf = (rows: readonly (readonly unknown[])[]): Html => {
  const [head = [], ...rest] = rows;
  // Picks the class for the colour. A minus counts only with a digit after it, so a lone dash
  // stays plain: "+1.2%" is positive, "-3" negative, and an unsigned 1.2 gets no class. Cells that
  // are Html are not looked at.
  const mood = (cell: unknown) => {
    const text = String(cell instanceof Html ? '' : cell);
    if (/^\+/.test(text)) return 'positive';
    return /^-\d/.test(text) ? 'negative' : '';
  };
  // The inner templates yield Html, so put joins rows and cells as they are and escapes only plain
  // cell values.
  return html`<div class="scroll"><table><tr>${head.map((cell) => html`<th>${cell}</th>`)}</tr>${rest.map(
    (row) => html`<tr>${row.map((cell) => html`<td class="${mood(cell)}">${cell}</td>`)}</tr>`,
  )}</table></div>`;
};

/** A line chart of values, oldest first. */
export const lineChart = (values: readonly number[], width = 600, height = 220): Html => {
  const top = Math.max(...values);
  const bottom = Math.min(...values);
  // x spreads the values evenly over the width; y is turned round, as it grows downward, and
  // leaves 10 free above and below. At the default size 10, 20, 15 become 0,210 then 300,10 then
  // 600,110. The two fallbacks to 1 keep a single value or a flat line from dividing by zero; both
  // then lie at the bottom.
  const points = values.map((value, i) => {
    const x = (i / (values.length - 1 || 1)) * width;
    const y = 10 + (1 - (value - bottom) / (top - bottom || 1)) * (height - 20);
    return `${x.toFixed(1)},${y.toFixed(1)}`;
  });
  // Green when the last value is at least the first, so an unchanged price is green too.
  const colour = (values.at(-1) ?? 0) >= (values[0] ?? 0) ? 'green' : 'red';
  return html`<svg viewBox="0 0 ${width} ${height}" role="img" aria-label="Price chart"><polygon points="0,${height} ${points.join(' ')} ${width},${height}" fill="var(--${colour})" opacity=".12"/><polyline points="${points.join(' ')}" fill="none" stroke="var(--${colour})" stroke-width="2"/></svg>`;
};
