// Runs ahead of the npm scripts: installs what the lock file asks for, unless it is there already.
import { spawnSync } from 'node:child_process'
import { statSync, utimesSync } from 'node:fs'

const changed = (file) => statSync(file, { throwIfNoEntry: false })?.mtimeMs ?? 0
const record = 'node_modules/.package-lock.json'

if (changed(record) < changed('package-lock.json')) {
  console.log('Installing the packages that are missing …')
  const { status } = spawnSync('npm install --include=dev --loglevel=error', {
    stdio: 'inherit',
    shell: true,
  })
  if (status !== 0) process.exit(1)
  utimesSync(record, new Date(), new Date())
}
