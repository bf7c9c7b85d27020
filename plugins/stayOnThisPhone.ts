import { mkdirSync, writeFileSync } from 'node:fs';
import path from 'node:path';
import { AndroidConfig, type ConfigPlugin, withAndroidManifest, withDangerousMod } from 'expo/config-plugins';

const RULES = 'data_extraction_rules';
const DOMAINS = ['root', 'file', 'database', 'sharedpref', 'external'];
const ALL_DOMAINS = [...DOMAINS, ...DOMAINS.slice(0, 4).map((domain) => `device_${domain}`)];

/**
 * Android 12 and later may copy the app's files to a new phone despite `allowBackup: false`; these rules prevent it.
 * The files contain health data, and the new phone would lack the keys to the databases.
 */
const stayOnThisPhone: ConfigPlugin = (config) =>
  withDangerousMod(
    withAndroidManifest(config, (manifest) => {
      const application = AndroidConfig.Manifest.getMainApplicationOrThrow(manifest.modResults);
      application.$['android:dataExtractionRules'] = `@xml/${RULES}`;
      return manifest;
    }),
    [
      'android',
      (project) => {
        const folder = path.join(project.modRequest.platformProjectRoot, 'app/src/main/res/xml');
        mkdirSync(folder, { recursive: true });
        writeFileSync(path.join(folder, `${RULES}.xml`), extractionRules());
        return project;
      },
    ],
  );

export default stayOnThisPhone;

function extractionRules(): string {
  const nothing = ALL_DOMAINS.map((domain) => `    <exclude domain="${domain}" path="." />`).join('\n');
  const ways = ['cloud-backup', 'device-transfer'].map((way) => `  <${way}>\n${nothing}\n  </${way}>`).join('\n');
  return `<?xml version="1.0" encoding="utf-8"?>\n<data-extraction-rules>\n${ways}\n</data-extraction-rules>\n`;
}
