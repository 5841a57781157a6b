/*
 * Hovers over a stock in a sector's map in a wide window and checks that its hint stays between
 * the chart's left and right edges.
 */
import { enterAsGuest, expect, follow, test } from './journey';

test.use({ viewport: { width: 1280, height: 900 }, isMobile: false, hasTouch: false });

test('in a window wider than a phone a hint stands in its chart', async ({ page }) => {
  await enterAsGuest(page);
  await follow(page, '/sector/300/banking-and-finance/');
  const map = page.locator('.highcharts-container').filter({ hasText: 'SUVGIRI' });
  await map.getByText('LOKVIKRAM').hover({ force: true });
  const hint = page.locator('.highcharts-tooltip').filter({ hasText: 'LOKVIKRAM' });
  // Retried as a whole, since the hint may still be moving. In a chart from 100 to 700, a hint at
  // 650, 80 wide, ends at 730 and fails.
  await expect(async () => {
    const inner = await hint.boundingBox();
    const outer = await map.first().boundingBox();
    if (!inner || !outer) throw new Error('no hint');
    expect(inner.x).toBeGreaterThan(outer.x);
    expect(inner.x + inner.width).toBeLessThan(outer.x + outer.width);
  }).toPass({ timeout: 10_000 });
});
