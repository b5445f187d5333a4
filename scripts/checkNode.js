/** Stops with a plain message if this Node is too old, because the bundler would only say "Cannot find native binding". */
const [major, minor] = process.versions.node.split('.').map(Number);

// Keep this in step with `engines` in package.json. npm's `engine-strict` can't do the job, because it would also
// enforce the `engines` of some tools' libraries, which ask for Node 22 but run on 20.
if (!(major > 22 || (major === 22 && minor >= 12) || (major === 20 && minor >= 19))) {
  console.error(
    `\nMarevo needs Node 20.19 or a later 20.x, or Node 22.12 or later. This is Node ${process.versions.node}.\nInstall a fitting one from https://nodejs.org, then run "npm ci" again.\n`,
  );
  process.exit(1);
}
