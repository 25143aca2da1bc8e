/** `npm run dev`: the app with reload on change, the gallery, and the simulated coaching server. */
import { createServer } from 'vite';

const server = await createServer();
await server.listen();
server.printUrls();
console.log(`  Components: ${server.resolvedUrls?.local[0]}gallery.html`);
