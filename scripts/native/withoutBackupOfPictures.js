// Events' pictures come from the network again; the databases beside them hold what a guest has made.
const { withAtStart } = require('./withAppDelegate');

const CODE = `    let documents = FileManager.default.urls(for: .documentDirectory, in: .userDomainMask)[0]
    var pictures = documents.appendingPathComponent("pictures", isDirectory: true)
    try? FileManager.default.createDirectory(at: pictures, withIntermediateDirectories: true)
    var values = URLResourceValues()
    values.isExcludedFromBackup = true
    try? pictures.setResourceValues(values)
`;

module.exports = (config) => withAtStart(config, CODE);
