import { registerRootComponent } from 'expo';
import { lazy, Suspense } from 'react';

// The theme reads its stored choices as it loads, so the address has its say before anything else.
const { theme = 'light', scale = '1' } = Object.fromEntries(
  new URLSearchParams(window.location.search),
);
localStorage.setItem('colorTheme', JSON.stringify({ mode: theme }));
localStorage.setItem('fontMode', JSON.stringify({ mode: scale, scale: Number(scale) }));

const Gallery = lazy(() => import('./Gallery'));

registerRootComponent(() => (
  <Suspense>
    <Gallery />
  </Suspense>
));
