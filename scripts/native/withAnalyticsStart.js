// The service's own plugin doesn't find its place in today's template.
const { withAtStart } = require('./withAppDelegate');

module.exports = (config) => withAtStart(config, '    FirebaseApp.configure()\n');
