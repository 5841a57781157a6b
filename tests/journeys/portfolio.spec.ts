/*
 * Checks that the portfolio screens tell the truth after something has changed: prices, names, a
 * deletion, a sale or who is signed in. Several tests go back to a tab they had open before and
 * expect new content there without a reload. To bring about failures and late or altered answers
 * they use answer or page.route, set up before the step that sends the request.
 */
import { answer, button, enterAsGuest, expect, follow, says, signIn, test } from './journey';

test('a user sees how his money does, and the holdings behind it', async ({ page }) => {
  await signIn(page);
  await button(page, 'Portfolio').click();
  await expect(page.getByRole('heading', { name: 'CONSOLIDATED' })).toBeVisible();

  // Figures that do not come are not told as none.
  answer({ path: 'portfolio/analyser/v2/', httpStatus: 500 });
  await page.getByRole('tab', { name: 'Stock Analysis' }).click();
  await button(page, 'Try Again').click();
  await expect(page.getByRole('heading', { name: 'TOP GAINERS AND LOSERS' })).toBeVisible();
  await button(page, 'All Stock Holdings').click();
  await expect(button(page, 'All Stocks')).toBeVisible();

  // The first card of each list is open, wherever its stock stood in the last one.
  const chooseFrom = async (chosen: string, next: string) => {
    // The list is opened by the button that names the present choice, so the caller must know what
    // is chosen.
    await button(page, chosen).click();
    await button(page, next).click();
  };
  const onlyInAll = page.getByRole('link', { name: 'TAILSAGAR', exact: true });
  // Details is taken as the mark of an open card, so its count is that of the open cards.
  const openCards = page.getByRole('button', { name: 'Details', exact: true });
  await chooseFrom('All Stocks', 'Long term');
  await expect(onlyInAll).toBeHidden();
  await expect(openCards).toHaveCount(1);
  await chooseFrom('Long term', 'All Accounts');
  await expect(onlyInAll).toBeVisible();
  await expect(openCards).toHaveCount(1);
});

test('the holdings stay where they were scrolled to when prices have moved meanwhile', async ({
  page,
  serverPort,
}) => {
  const names: string[] = [];
  let direction = 1;
  await page.route('**/portfolio/holdings/v2/', async (route) => {
    const url = new URL(route.request().url());
    // The intercepted request is sent on to the port in serverPort instead of the one that the
    // page asked.
    url.port = String(serverPort);
    const response = await route.fetch({ url: url.href });
    const json = await response.json();
    const change = json.body.tableHeaders.findIndex(
      ({ unique_name }: { unique_name: string }) => unique_name === 'day_changeP',
    );
    for (const [place, row] of json.body.tableData.entries()) {
      names[place] = row[0];
      // Of three rows the last gets 3 and leads; once direction is -1 they get -1, -2 and -3, so
      // the first leads and the order is reversed.
      row[change] = direction * (place + 1);
    }
    await route.fulfill({ response, json });
  });
  await signIn(page);
  await button(page, /Invested.*Total P&L/).click();
  await page.getByRole('tab', { name: 'Holdings', exact: true }).click();
  await button(page, 'Day P&L%').click();
  const card = (name?: string) => page.getByRole('link', { name, exact: true });
  // names is read here once, so the route must have filled it by now. The last row has the highest
  // change, the first the lowest.
  const [best, worst] = [card(names.at(-1)), card(names[0])];
  await expect(best).toBeInViewport();
  // Scrolls again until the end is reached, as the list may grow on the way.
  await expect(async () => {
    await page.mouse.wheel(0, 5000);
    await expect(worst).toBeInViewport({ timeout: 300 });
  }).toPass();

  // Answers from here on reverse the order. The list should come back scrolled to its end, where
  // the former best now stands and the former worst does not.
  direction = -1;
  await worst.click();
  await button(page, 'Go Back').click();
  await expect(best).toBeInViewport();
  await expect(worst).not.toBeInViewport();
});

test('a portfolio is renamed and deleted once, however often the button is pressed', async ({
  page,
}) => {
  const sent: string[] = [];
  page.on('request', (request) => {
    // Takes the word edit or delete from the address; other requests give no match, and the empty
    // array leaves change undefined.
    const [, change] = request.url().match(/portfolio\/(edit|delete)\//) ?? [];
    if (change) sent.push(change);
  });
  await signIn(page);
  await button(page, 'Portfolio').click();
  await page.getByRole('tab', { name: 'Holdings', exact: true }).click();
  await button(page, 'All Accounts').click();
  await button(page, 'Ideas').click();
  await page.getByRole('tab', { name: 'Realized P&L' }).click();
  const sales = page.getByRole('region').filter({ hasText: 'Sell Value' });
  await expect(sales.getByText('Ideas', { exact: true }).first()).toBeVisible();
  await page.getByRole('tab', { name: 'Manage', exact: true }).click();

  await button(page, 'Edit Ideas').click();
  await page.getByRole('textbox', { name: 'Title' }).fill('Dreams');
  // Holds back the renaming until the test resolves it, with the next form already open. Later
  // edits pass at once, as the promise stays resolved.
  const nextForm = Promise.withResolvers<void>();
  await page.route('**/portfolio/edit/', async (route) => {
    await nextForm.promise;
    await route.continue();
  });
  // Two presses in a row must send one request, which is checked through sent further down; the
  // same goes for the deletion.
  await button(page, 'Edit Portfolio').dblclick();
  // A late answer leaves the next form alone.
  const title = page.getByRole('textbox', { name: 'Title' });
  await button(page, 'Close').click();
  await expect(title).toBeHidden();
  await button(page, 'Edit Long term').click();
  await expect(title).toHaveValue('Long term');
  nextForm.resolve();
  await says(page, 'Portfolio updated');
  // A late success that closed or refilled the form would show here.
  await expect(title).toHaveValue('Long term');
  await button(page, 'Close').click();
  await expect(title).toBeHidden();
  // The sales name the portfolio that they were made from.
  await page.getByRole('tab', { name: 'Realized P&L' }).click();
  await expect(sales.getByText('Dreams', { exact: true }).first()).toBeVisible();
  await page.getByRole('tab', { name: 'Manage', exact: true }).click();
  await button(page, 'Delete Dreams').click();
  // It is gone, whether or not the list can be had anew.
  answer({ path: 'portfolio/list/', httpStatus: 500 });
  await button(page, 'Yes, delete').dblclick();
  await expect(button(page, 'Delete Dreams')).toHaveCount(0);
  await expect(button(page, 'Delete Long term')).toBeVisible();
  // Compared at this point, since the edit further down adds another entry.
  expect(sent).toEqual(['edit', 'delete']);

  // The holdings of one that is gone would read as none.
  await page.getByRole('tab', { name: 'Holdings', exact: true }).click();
  // The deleted portfolio was the chosen one, so the choice must fall back to all accounts.
  await expect(button(page, 'All Accounts')).toBeVisible();

  // A sign-in that has ended meanwhile is asked for.
  await page.getByRole('tab', { name: 'Manage', exact: true }).click();
  await button(page, 'Edit Long term').click();
  answer({ path: 'portfolio/edit/', status: 100 });
  await button(page, 'Edit Portfolio').click();
  await expect(page.getByText('Log in or Sign up to Continue:').last()).toBeVisible();
});

test('what a page of the server has imported is there at once', async ({ page }) => {
  await signIn(page);
  // An empty body makes the screen say that there is nothing. The test counts on later requests
  // getting the real figures, so the heading appears if Summary asks again after the visit to the
  // import page.
  answer({ path: 'portfolio/analyser/v2/', body: {} });
  await button(page, 'Portfolio').click();
  const nothing = page.getByText('Investment Insights Await You!');
  await expect(nothing).toBeVisible();
  const tab = (name: string) => page.getByRole('tab', { name, exact: true });
  await tab('Import Portfolio').click();
  await expect(page.frameLocator('iframe').last().locator('h1')).toContainText('Import');
  await tab('Summary').first().click();
  await expect(page.getByRole('heading', { name: 'CONSOLIDATED' })).toBeVisible();
  await expect(nothing).toHaveCount(0);
});

test('the report tells of a sale that was made since it was opened', async ({ page }) => {
  await signIn(page);
  await button(page, 'Portfolio').click();
  const tab = (name: string) => page.getByRole('tab', { name, exact: true });
  // A locator is looked up anew at each use, so this one finds the row in whichever frame is last
  // at the time.
  const held = page
    .frameLocator('iframe')
    .last()
    .getByRole('row', { name: /^Tailsagar Exploration/ });
  await tab('Portfolio Report').click();
  await expect(held).toContainText('80');

  await tab('Holdings').click();
  await button(page, '- Sell FIFO').click();
  await page.getByLabel('Quantity').fill('30');
  await page.getByLabel('Sell Price').fill('300');
  await button(page, 'SELL').click();
  await says(page, 'Successfully sold 30');
  await tab('Portfolio Report').click();
  // 80 held less 30 sold; a report kept from the first visit would still say 80.
  await expect(held).toContainText('50');
});

test('a guest who signs in on another screen finds all that is his', async ({ page }) => {
  // The sign-in request still goes out, but with its body replaced by a practice token. It has to
  // be set before the Google button is pressed.
  await page.route('**/auth/google/', (route) =>
    route.continue({
      postData: JSON.stringify({ access_token: 'practice:demo@solvantra.example' }),
    }),
  );
  await enterAsGuest(page);
  await button(page, 'Portfolio').click();
  await page.getByRole('tab', { name: 'Manage', exact: true }).click();
  await expect(page.getByText('This feature requires you to Login/Sign Up').last()).toBeVisible();

  await follow(page, '/screener/1/momentum/');
  // Run twice: as a guest it ends at the request to sign in, afterwards at the form where a
  // portfolio is chosen.
  const add = async () => {
    await page
      .getByRole('button', { name: /^Actions for/ })
      .first()
      .click();
    await button(page, 'Add to Portfolio').click();
  };
  await add();
  await button(page, 'Continue with Google').click();
  await expect(page.getByText('Log in or Sign up to Continue:')).toBeHidden();
  await add();
  await button(page, 'Select a Portfolio').click();
  await expect(button(page, 'Long term')).toBeVisible();

  // The sheet first, then the screen.
  await page.goBack();
  await expect(button(page, 'Long term')).toBeHidden();
  await page.goBack();
  // This screen was opened as a guest and lay underneath during the sign-in; it must now list the
  // user's portfolios.
  await expect(button(page, 'Edit Long term')).toBeVisible();
});
