import { buildConfig } from '../../src/app/build/buildConfig';

// Imported first: the app reads its servers' addresses when their modules load.

const demo = new URLSearchParams(location.search).get('demo')!;
const { app, server } = buildConfig.properties;
app.pravikUrl = `${demo}/`;
server.url = demo;
buildConfig.addresses = { ...buildConfig.addresses, studio: demo };
