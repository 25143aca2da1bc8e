import { createServer } from 'vite';
import { walk } from './walk';

walk('the app starts from its sources, too', async ({ app }) => {
  const port = 20_000 + Math.floor(Math.random() * 20_000);
  const server = await createServer({ mode: 'test', logLevel: 'warn', server: { port, hmr: false } });
  await server.listen();
  const page = await app.open({ path: '/closed.html' });
  await page.goto(server.resolvedUrls!.local[0]!);
  await page.locator('#first_pane_get_started_button_hardcoded').tap();
  await page.locator('#register_tab').waitFor({ timeout: 30_000 });
  await server.close();
});
