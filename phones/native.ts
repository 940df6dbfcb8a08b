// Adds to a native project what Capacitor does not: the start page, version, icon, permissions, and settings
// that the app stores require. Capacitor runs this script after copying the built application into the
// project.
import { copyFileSync, cpSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import application from '../package.json' with { type: 'json' };
import { buildNumber } from '../src/lib/versions';
import { appId } from './capacitor.config.json';
import { installPage } from './page';

const root = import.meta.dirname;
const { version } = application;
/** The URL of a demonstration server, which uses plain HTTP. */
const demonstration = process.env.DEMONSTRATION;

/** Inserts `text` before the last `anchor`, unless an earlier run has already done so. */
const add = (anchor: string, text: string) => (content: string) => {
  if (content.includes(text)) return content;
  const index = content.lastIndexOf(anchor);
  if (index < 0) throw new Error(`Could not find "${anchor}" in the native project`);
  return content.slice(0, index) + text + content.slice(index);
};

const remove = (text: string) => (content: string) => content.replace(text, '');

const replace = (known: RegExp, text: string) => (content: string) => {
  if (!known.test(content)) throw new Error(`Could not find ${known} in the native project`);
  return content.replace(known, text);
};

type Change = (content: string) => string;

function edit(file: string, ...changes: Change[]): void {
  const path = join(root, file);
  writeFileSync(
    path,
    changes.reduce((content, change) => change(content), readFileSync(path, 'utf8')),
  );
}

const permission = (name: string) =>
  add('</manifest>', `    <uses-permission android:name="android.permission.${name}" />\n`);

/** Adds a file in the folder "App" to the Xcode project. */
const resource = (name: string) => {
  const [entry, file] = ['0000A11C0000000000000001', '0000A11C0000000000000002'];
  return [
    add(
      '/* End PBXBuildFile section */',
      `\t\t${entry} /* ${name} in Resources */ = {isa = PBXBuildFile; fileRef = ${file} /* ${name} */; };\n`,
    ),
    add(
      '/* End PBXFileReference section */',
      `\t\t${file} /* ${name} */ = {isa = PBXFileReference; lastKnownFileType = text.xml; path = ${name}; sourceTree = "<group>"; };\n`,
    ),
    add('504EC3131FED79650016851F /* Info.plist */,', `${file} /* ${name} */,\n\t\t\t\t`),
    add(
      '50B271D11FEDC1A000F3C39B /* public in Resources */,',
      `${entry} /* ${name} in Resources */,\n\t\t\t\t`,
    ),
  ];
};

/** The explanation that iOS shows when it asks for a permission. */
const reason = (use: string, text: string) =>
  add('</dict>', `\t<key>NS${use}UsageDescription</key>\n\t<string>${text}</string>\n`);

const localNetwork = `\t<key>NSAppTransportSecurity</key>
\t<dict>
\t\t<key>NSAllowsLocalNetworking</key>
\t\t<true/>
\t</dict>
\t<key>NSLocalNetworkUsageDescription</key>
\t<string>To connect to the demonstration.</string>
`;

const pushToken = `
    func application(_ application: UIApplication, didRegisterForRemoteNotificationsWithDeviceToken token: Data) {
        NotificationCenter.default.post(name: .capacitorDidRegisterForRemoteNotifications, object: token)
    }

    func application(_ application: UIApplication, didFailToRegisterForRemoteNotificationsWithError error: Error) {
        NotificationCenter.default.post(name: .capacitorDidFailToRegisterForRemoteNotifications, object: error)
    }
`;

/** Draws the app behind the system bars, which is the default since Android 15. */
const edgeToEdge = `

    @Override
    protected void onCreate(android.os.Bundle state) {
        super.onCreate(state);
        androidx.activity.EdgeToEdge.enable(this);
    }
`;

const platforms: Record<string, () => Promise<void>> = {
  async android() {
    const main = 'android/app/src/main';
    edit(
      `${main}/AndroidManifest.xml`,
      // A backup would copy the session and unsent documents to other phones. Android 12 and later use the
      // extraction rules instead.
      replace(
        /android:allowBackup="\w+"(\s+android:(dataExtractionRules|usesCleartextTraffic)="\S+")*/,
        `android:allowBackup="false"
        android:dataExtractionRules="@xml/data_extraction_rules"
        android:usesCleartextTraffic="${!!demonstration}"`,
      ),
      ...['CAMERA', 'RECORD_AUDIO', 'MODIFY_AUDIO_SETTINGS'].map(permission),
      // Also allows devices without a camera, such as tablets.
      add(
        '</manifest>',
        '    <uses-feature android:name="android.hardware.camera" android:required="false" />\n',
      ),
    );
    edit(
      'android/app/build.gradle',
      replace(/versionCode \d+/, `versionCode ${buildNumber(version)}`),
      replace(/versionName "[^"]*"/, `versionName "${version}"`),
    );
    // Required by the barcode scanner.
    edit('android/variables.gradle', replace(/minSdkVersion = \d+/, 'minSdkVersion = 26'));
    edit(`${main}/java/${appId.replaceAll('.', '/')}/MainActivity.java`, add('}', edgeToEdge));
    // The application has no dark theme.
    edit(
      `${main}/res/values/styles.xml`,
      replace(/Theme\.AppCompat\.\w+\.NoActionBar/, 'Theme.AppCompat.Light.NoActionBar'),
    );
    const resources = join(root, main, 'res');
    for (const file of readdirSync(resources, { recursive: true, encoding: 'utf8' })) {
      if (/(splash|ic_launcher\w*)\.\w+$/.test(file)) rmSync(join(resources, file));
    }
    cpSync(join(root, 'native/android'), resources, { recursive: true });
    // A page loaded over HTTPS could not connect to the demonstration.
    if (demonstration)
      edit(`${main}/assets/capacitor.config.json`, add('}', ',"server": { "androidScheme": "http" }\n'));
    await installPage('android', join(root, main, 'assets/public'), demonstration);
  },

  async ios() {
    edit(
      'ios/App/App/Info.plist',
      reason('Camera', 'For your photo, your documents and video calls.'),
      reason('Microphone', 'For recorded answers and video calls.'),
      reason('PhotoLibrary', 'To choose pictures of your documents.'),
      reason('PhotoLibraryAdd', 'To keep pictures that you take here.'),
    );
    edit('ios/App/App/Info.plist', demonstration ? add('</dict>', localNetwork) : remove(localNetwork));
    edit('ios/App/App/AppDelegate.swift', add('}', pushToken));
    edit(
      'ios/App/App.xcodeproj/project.pbxproj',
      replace(/CURRENT_PROJECT_VERSION = [^;]*/g, `CURRENT_PROJECT_VERSION = ${buildNumber(version)}`),
      replace(/MARKETING_VERSION = [^;]*/g, `MARKETING_VERSION = ${version}`),
      // The first version with a supported Safari engine.
      replace(/IPHONEOS_DEPLOYMENT_TARGET = [^;]*/g, 'IPHONEOS_DEPLOYMENT_TARGET = 16.4'),
      ...resource('PrivacyInfo.xcprivacy'),
    );
    copyFileSync(
      join(root, 'native/ios/PrivacyInfo.xcprivacy'),
      join(root, 'ios/App/App/PrivacyInfo.xcprivacy'),
    );
    const pictures = join(root, 'ios/App/App/Assets.xcassets');
    for (const file of readdirSync(pictures, { recursive: true, encoding: 'utf8' })) {
      const [name] = /icon|splash/i.exec(file) ?? [];
      if (name && file.endsWith('.png')) {
        copyFileSync(join(root, `native/ios/${name.toLowerCase()}.png`), join(pictures, file));
      }
    }
    await installPage('ios', join(root, 'ios/App/App/public'), demonstration);
  },
};

await platforms[process.env.CAPACITOR_PLATFORM_NAME ?? '']?.();
