/** A newer template may have moved what we look for: that must not pass unseen. */
exports.replaceOnce = (text, old, next) => {
  const parts = text.split(old);
  if (parts.length !== 2)
    throw new Error(`The project's template has "${old}" ${parts.length - 1} times.`);
  return parts.join(next);
};
