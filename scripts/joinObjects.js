// Copies the later objects' members into the first and returns that one.
module.exports = Object.assign;
