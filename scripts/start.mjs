/** `npm start`: builds the app and serves it with the simulated coaching server. */
import { installPackages } from './prepare.mjs';

installPackages();
// The simulated server believes every account; a build for real users must not offer to make one up.
process.env.VITE_SIMULATED_GOOGLE = 'yes';
const { build, preview } = await import('vite');
await build({ logLevel: 'warn' });
const server = await preview();
console.log(`\nThe app is at ${server.resolvedUrls.local[0]}`);
console.log('Sign in as test@example.org with the password simulator.');
console.log(`Switches of the simulated coaching server: ${server.resolvedUrls.local[0]}__simulator/\n`);
