// What a native project needs beyond Capacitor's own: the application's page, its version and icon, leave to use
// camera, microphone and pictures, and what the stores ask for. Capacitor runs this whenever it has copied the built application into one.
import { copyFileSync, cpSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import application from '../package.json' with { type: 'json' };
import { appId } from './capacitor.config.json';
import { installPage } from './page';

const root = import.meta.dirname;
const { version } = application;
/** The address of a demonstration, which has no HTTPS. */
const demonstration = process.env.DEMONSTRATION;
/** Stores take an update only with a higher number: 3.4.8 is 30408. */
const build = version.split('.').reduce((number, part) => number * 100 + Number(part), 0);

/** Puts `text` before the last `anchor`, unless it has been there since an earlier run. */
const add = (anchor: string, text: string) => (content: string) => {
  if (content.includes(text)) return content;
  const place = content.lastIndexOf(anchor);
  if (place < 0) throw new Error(`The native project has no "${anchor}"`);
  return content.slice(0, place) + text + content.slice(place);
};

const remove = (text: string) => (content: string) => content.replace(text, '');

const replace = (known: RegExp, text: string) => (content: string) => {
  if (!known.test(content)) throw new Error(`The native project has no ${known}`);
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

/** Makes a file in the project's folder "App" part of the app. */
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

/** What iOS shows when it asks. */
const reason = (use: string, text: string) =>
  add('</dict>', `\t<key>NS${use}UsageDescription</key>\n\t<string>${text}</string>\n`);

const localNetwork = `\t<key>NSAppTransportSecurity</key>
\t<dict>
\t\t<key>NSAllowsLocalNetworking</key>
\t\t<true/>
\t</dict>
\t<key>NSLocalNetworkUsageDescription</key>
\t<string>To talk to the demonstration.</string>
`;

const pushToken = `
    func application(_ application: UIApplication, didRegisterForRemoteNotificationsWithDeviceToken token: Data) {
        NotificationCenter.default.post(name: .capacitorDidRegisterForRemoteNotifications, object: token)
    }

    func application(_ application: UIApplication, didFailToRegisterForRemoteNotificationsWithError error: Error) {
        NotificationCenter.default.post(name: .capacitorDidFailToRegisterForRemoteNotifications, object: error)
    }
`;

/** As Android 15 and later have it anyway: the phone's bars show the window's own background. */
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
      // A backup would take a person's session and unsent documents to other phones. Since Android 12 the rules say so.
      replace(
        /android:allowBackup="\w+"(\s+android:(dataExtractionRules|usesCleartextTraffic)="\S+")*/,
        `android:allowBackup="false"
        android:dataExtractionRules="@xml/data_extraction_rules"
        android:usesCleartextTraffic="${!!demonstration}"`,
      ),
      ...['CAMERA', 'RECORD_AUDIO', 'MODIFY_AUDIO_SETTINGS'].map(permission),
      // A tablet without a camera may have the application too.
      add(
        '</manifest>',
        '    <uses-feature android:name="android.hardware.camera" android:required="false" />\n',
      ),
    );
    edit(
      'android/app/build.gradle',
      replace(/versionCode \d+/, `versionCode ${build}`),
      replace(/versionName "[^"]*"/, `versionName "${version}"`),
    );
    // The scanner's.
    edit('android/variables.gradle', replace(/minSdkVersion = \d+/, 'minSdkVersion = 26'));
    edit(`${main}/java/${appId.replaceAll('.', '/')}/MainActivity.java`, add('}', edgeToEdge));
    // Its background: the application has light colours only.
    edit(
      `${main}/res/values/styles.xml`,
      replace(/Theme\.AppCompat\.\w+\.NoActionBar/, 'Theme.AppCompat.Light.NoActionBar'),
    );
    const resources = join(root, main, 'res');
    for (const file of readdirSync(resources, { recursive: true, encoding: 'utf8' })) {
      if (/(splash|ic_launcher\w*)\.\w+$/.test(file)) rmSync(join(resources, file));
    }
    cpSync(join(root, 'native/android'), resources, { recursive: true });
    // A page with HTTPS could not talk to it.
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
      replace(/CURRENT_PROJECT_VERSION = [^;]*/g, `CURRENT_PROJECT_VERSION = ${build}`),
      replace(/MARKETING_VERSION = [^;]*/g, `MARKETING_VERSION = ${version}`),
      // The first whose browser engine the application runs in.
      replace(/IPHONEOS_DEPLOYMENT_TARGET = [^;]*/g, 'IPHONEOS_DEPLOYMENT_TARGET = 16.0'),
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
