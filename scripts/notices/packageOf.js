const FOLDER = /^.*node_modules[\\/](?:@[^\\/]+[\\/])?[^\\/]+/;

/** The folder of the package that a file belongs to; none for our own files. */
exports.packageOf = (file) => FOLDER.exec(file)?.[0];
