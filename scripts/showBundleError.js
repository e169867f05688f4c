/** Takes the place of the app that can't be compiled; whoever comes back from the editor sees it anew. */
const pageOf = (message) => `
  document.body.innerHTML = '<pre style="padding:1em;white-space:pre-wrap"></pre>';
  document.body.firstChild.textContent = ${JSON.stringify(message)};
  addEventListener('focus', () => location.reload());`;

/** The development server answers such a bundle with a 500, which browsers show as an empty page. */
module.exports = (serve) => (request, response, next) => {
  if (!/^\/index\.bundle\?platform=web/.test(request.url)) return serve(request, response, next);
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
    return end.call(response, pageOf(message));
  };
  return serve(request, response, next);
};
