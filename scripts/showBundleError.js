/** Takes the place of the app that can't be compiled; whoever comes back from the editor sees it anew. */
const pageOf = (message) => `
  document.body.innerHTML = '<pre style="padding:1em;white-space:pre-wrap"></pre>';
  document.body.firstChild.textContent = ${JSON.stringify(message)};
  addEventListener('focus', () => location.reload());`;

/** Takes the place of code that comes later; src/root/showCompileErrors.ts hears of it. */
const laterCodeOf = (message) => `
  const error = Object.assign(new Error(${JSON.stringify(message)}), { originalMessage: '' });
  setTimeout(() => { throw error; });
  throw error;`;

/** The development server answers such a bundle with a 500, of which browsers show nothing. */
module.exports = (serve) => (request, response, next) => {
  if (!/\.bundle\?.*platform=web/.test(request.url)) return serve(request, response, next);
  const scriptOf = request.url.startsWith('/index.bundle') ? pageOf : laterCodeOf;
  const { writeHead, end } = response;
  let failed = false;
  response.writeHead = (status, ...rest) => {
    failed = status >= 400;
    return failed ? response : writeHead.call(response, status, ...rest);
  };
  response.end = (body, ...rest) => {
    if (!failed && response.statusCode < 400) return end.call(response, body, ...rest);
    const message = JSON.parse(body).message.replace(/\u001b\[\d+m/g, '');
    writeHead.call(response, 200, { 'Content-Type': 'text/javascript; charset=utf-8' });
    return end.call(response, scriptOf(message));
  };
  return serve(request, response, next);
};
