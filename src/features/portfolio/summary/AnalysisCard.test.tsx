/*
 * Checks that an unknown count is written as a dash with the plural word, and one with the
 * singular.
 */
import { render, screen } from '@testing-library/react-native';
import { GainerLoserLine } from './AnalysisCard';

test('how many holdings have gained is no figure when nobody knows it', async () => {
  await render(<GainerLoserLine gainers={null} losers={1} />);
  expect(screen.getByText('- Gainers')).toBeOnTheScreen();
  expect(screen.getByText('1 Loser')).toBeOnTheScreen();
});
