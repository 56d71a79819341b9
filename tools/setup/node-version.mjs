/** Says in one line what to install and ends, unless this Node.js can run the project's tools. */
export function requireNode() {
  const [major, minor] = process.versions.node.split('.').map(Number);
  const fits = major > 22 || (major === 22 && minor >= 12) || (major === 20 && minor >= 19);
  if (fits) return;
  console.error(`Please install Node.js 22.12 or newer (this is ${process.versions.node}): https://nodejs.org`);
  process.exit(1);
}
