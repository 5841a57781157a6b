/*
 * Walks through the app on a small screen with enlarged text and checks that words stay whole and
 * texts fit. enlargeText must run before signIn, as its script takes effect in documents opened
 * afterwards. illegible then reads the page once, without waiting, so a test first waits for a
 * text of the new screen. The result is compared with an empty array, so that a failure shows the
 * offending words.
 */
import type { Page } from '@playwright/test';
import { button, expect, follow, signIn, test } from './journey';

/** Words that break inside, and texts that do not fit into what holds them. */
const illegible = (page: Page): Promise<string[]> =>
  page.evaluate(() => {
    const found: string[] = [];
    const texts = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
    for (let node = texts.nextNode(); node; node = texts.nextNode()) {
      const { textContent: text, parentElement: element } = node;
      // Blank nodes, as between tags, and text that is not drawn are passed over; checkVisibility
      // needs the option to notice visibility: hidden as well.
      if (!text?.trim() || !element?.checkVisibility({ visibilityProperty: true })) continue;
      // The names on a heat map are HTML within the drawing.
      if (element instanceof SVGElement) continue;
      if (element.closest('style,script,[aria-hidden=true]')) continue;
      const range = document.createRange();
      // Spaces, slashes and dashes part words, since a line may well break there: Advance/Decline
      // counts as two.
      for (const word of text.matchAll(/[^\s/–-]+/g)) {
        range.setStart(node, word.index);
        range.setEnd(node, word.index + word[0].length);
        // A range gives a box for each line it touches. With a first box 20 high at top 100, one
        // at top 120 is 20 lower, more than 10, so the word is broken. If nothing wider than a
        // pixel is left, first is undefined, but others is empty and nothing reads it.
        const [first, ...others] = [...range.getClientRects()].filter(({ width }) => width > 1);
        if (others.some(({ top }) => top - first.top > first.height / 2)) found.push(word[0]);
      }
      // scrollWidth and its kin are whole numbers, so a difference of one pixel can come from
      // rounding alone.
      const isCut =
        element.scrollWidth > element.clientWidth + 1 ||
        element.scrollHeight > element.clientHeight + 3;
      if (isCut && getComputedStyle(element).overflow === 'hidden') found.push(text);
      // Or it runs off the screen; what can be moved into view may.
      let frame: Element | null = element;
      // The nearest ancestor that does not let its content spill decides: one that hides it sets
      // an edge, one that scrolls leaves the edge at Infinity, as does finding none.
      while (frame && getComputedStyle(frame).overflowX === 'visible') frame = frame.parentElement;
      range.selectNodeContents(node);
      const { left, right } = range.getBoundingClientRect();
      const edge =
        frame && getComputedStyle(frame).overflowX === 'hidden'
          ? frame.getBoundingClientRect().right
          : Infinity;
      // With the edge at 360, text from 300 to 372 is reported; text that starts at 365 lies
      // wholly outside and is not.
      if (left < edge && right > edge + 1) found.push(text);
    }
    return found;
  });

/** On a small screen, with the size chosen in the app and the percentage chosen in the phone. */
async function enlargeText(page: Page, scale: number, percentage: number) {
  await page.setViewportSize({ width: 360, height: 740 });
  await page.addInitScript(
    ([mode, percent]) => {
      localStorage.setItem('fontMode', JSON.stringify({ scale: mode }));
      // The script runs before the document has a head, so it waits for one. It stops observing
      // before it adds the style, which would itself be a change to observe.
      new MutationObserver((_, observer) => {
        if (!document.head) return;
        observer.disconnect();
        const style = document.createElement('style');
        style.textContent = `* { -webkit-text-size-adjust: ${percent}% !important }`;
        document.head.append(style);
      }).observe(document, { childList: true, subtree: true });
    },
    [scale, percentage],
  );
}

for (const [what, scale, adjust] of [
  ["the app's largest text", 1.2, 100],
  ['text that the phone enlarges', 1, 130],
] as const) {
  test(`on a small screen nothing is cut in ${what}`, async ({ page }) => {
    await enlargeText(page, scale, adjust);
    await signIn(page);
    await expect(page.getByText('Today’s standout')).toBeAttached();
    expect(await illegible(page)).toEqual([]);

    await follow(page, '/stock/1148/ANNARASA/overview/');
    await expect(page.getByText('Day Volume')).toBeVisible();
    expect(await illegible(page)).toEqual([]);

    await button(page, 'Action list').click();
    await button(page, 'Add Alert').click();
    await expect(page.getByText('SMA Crossover')).toBeVisible();
    expect(await illegible(page)).toEqual([]);

    // Names and changes on the tiles of a heat map, too.
    await follow(page, '/sector/300/banking-and-finance/');
    await expect(page.getByText('Advance/Decline Ratio')).toBeVisible();
    await expect(page.getByText('SUVGIRI').first()).toBeVisible();
    expect(await illegible(page)).toEqual([]);
  });
}

test('figures stay whole where the phone doubles its text', async ({ page }) => {
  await enlargeText(page, 1, 200);
  await signIn(page);
  await expect(page.getByText('Today’s standout')).toBeAttached();
  for (const [address, label] of [
    ['/superstars/', 'Net Worth'],
    ['/superstar/7231/bharatvarsh-pension-trust/', 'Current Price'],
    ['/portfolio/transactions/', 'Net Profit'],
    ['/sector/300/banking-and-finance/', 'Avg. Market Cap'],
    ['/mutual-fund/9001/pragyana-bluechip/', 'XIRR'],
  ]) {
    await follow(page, address);
    await expect(page.getByText(label, { exact: true }).first()).toBeVisible();
    const words = await illegible(page);
    // At double size labels may break, so the list is narrowed to entries with a digit and no
    // space: 1,234.5 stays, Net Worth goes.
    expect(words.filter((word) => /^\S*\d\S*$/.test(word))).toEqual([]);
  }
});

test('a report’s button is in reach below text that the phone doubles', async ({ page }) => {
  await enlargeText(page, 1, 200);
  await signIn(page);
  await follow(page, '/stock/1148/ANNARASA/overview/');
  await page.getByRole('tab', { name: 'Stock Report' }).click();
  // The wheel scrolls what lies under the mouse, hence the hover before it.
  await page.getByText('Insightful Stock Insights').hover();
  await page.mouse.wheel(0, 1000);
  const download = button(page, 'Download Live stock report');
  await expect(download).toBeInViewport({ ratio: 1 });
  await download.click();
  await expect(page.getByTitle('PDF')).toBeVisible();
});
