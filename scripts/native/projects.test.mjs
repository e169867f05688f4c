// Reads the phone projects as they are written: no machine of ours can compile them.
import assert from 'node:assert/strict';
import {
  cpSync,
  existsSync,
  globSync,
  mkdirSync,
  mkdtempSync,
  readFileSync,
  rmSync,
  symlinkSync,
  writeFileSync,
} from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { after, before, describe, it } from 'node:test';

import { root } from '../processes.mjs';
import { readLinkedPackages } from './linkedPackages.mjs';
import { writeProjects } from './writeProjects.mjs';

/**
 * Has the form of a SHA-256 fingerprint: 32 pairs of hex digits with colons between them,
 * "0A:0A:...".
 */
const fingerprint = Array(32).fill('0A').join(':');

/** What a release must have of its own. */
const own = {
  app: {
    id: 'a'.repeat(24),
    pravikUrl: 'https://backend.example.org/',
    chatHost: 'chat.example.org',
  },
  server: { url: 'https://events.example.org' },
  maker: {
    studio: { live: 'https://studio.example.org' },
    productPage: 'https://maker.example.org',
    productDomain: 'maker.example.org',
    termsPage: 'https://maker.example.org/terms',
    policyPage: 'https://maker.example.org/privacy',
  },
};

/**
 * Each key is the name of a folder under custom and also the build name that write() takes. The
 * two differ in how links arrive: "whole" has a branchKey, so writeDomainFiles writes nothing for
 * it. "event" has a link domain without that key, and needs both teamID and signingFingerprint, as
 * each of the two domain files is left out when its setting is absent.
 */
const customers = {
  /** With every setting and service. */
  whole: {
    extends: 'demo',
    maker: own.maker,
    properties: {
      server: own.server,
      build: { version: '2.3.0', versionCode: '42' },
      app: {
        ...own.app,
        name: 'Whole Society',
        bundleId: 'org.example.whole',
        branchDefaultShortUrlDomain: 'whole.example.org',
        branchKey: 'key_live_whole',
        teamID: 'WHOLE12345',
      },
    },
  },
  /** Links come by the society's own site. */
  event: {
    extends: 'single',
    maker: own.maker,
    singleEvent: { id: 'b'.repeat(24) },
    properties: {
      server: own.server,
      app: {
        ...own.app,
        name: 'Marsh Days',
        bundleId: 'org.example.marsh',
        branchDefaultShortUrlDomain: 'event.example.org',
        teamID: 'EVENT12345',
        signingFingerprint: fingerprint,
      },
    },
  },
};

/**
 * Everything the tests write lies below this folder, so that one removal at the end clears it all.
 */
const folder = mkdtempSync(path.join(tmpdir(), 'projects-'));
const customFolder = path.join(folder, 'custom');

// The customers are added to a copy of the custom folder, so the repository's own stays as it is.
// The demo comes along with the copy; it is the source of the pictures here and the base that
// "whole" extends.
before(() => {
  cpSync(path.join(root, 'custom'), customFolder, { recursive: true });
  const picture = (build, name) => path.join(customFolder, build, 'images', name);
  for (const [name, config] of Object.entries(customers)) {
    mkdirSync(path.join(customFolder, name, 'images'), { recursive: true });
    // Other ones than the demo's.
    cpSync(picture('demo', 'icon.png'), picture(name, 'splash.png'));
    cpSync(picture('demo', 'splash.png'), picture(name, 'icon.png'));
    writeFileSync(path.join(customFolder, name, 'config.json'), JSON.stringify(config));
  }
  // The single event's test looks for this text in the assets of both phone projects, which shows
  // that the file went all the way through.
  writeFileSync(path.join(customFolder, 'event/initialData.json'), '[]');
});
after(() => rmSync(folder, { recursive: true }));

/** A copy of what the projects are made from: tests that run beside this one keep theirs. */
function copySources(name) {
  const copy = path.join(folder, name);
  mkdirSync(copy, { recursive: true });
  for (const file of ['app.config.ts', 'package.json', 'react-native.config.js', 'scripts'])
    cpSync(path.join(root, file), path.join(copy, file), { recursive: true });
  // These two are linked, not copied. The test of "whole" calls write() twice for the same folder,
  // and symlinkSync throws when the link is already there, hence the check. The type "junction"
  // matters on Windows only, where such a link to a folder needs no special rights.
  for (const link of ['assets', 'node_modules'])
    if (!existsSync(path.join(copy, link)))
      symlinkSync(path.join(root, link), path.join(copy, link), 'junction');
  return copy;
}

/** Writes the projects; answers what stands in the files that a pattern names, as one text. */
async function write(build, env = {}) {
  const copy = copySources(build);
  await writeProjects({ build, env, folder: copy, customFolder, quiet: true });
  const read = (pattern) => {
    const files = globSync(pattern, { cwd: copy });
    // A pattern without a match fails here, before any text is compared. So an entry with an empty
    // list of texts in holds() still checks that a file exists; where the pattern has several
    // names in braces, one match is enough.
    assert.ok(files.length, `There is no ${pattern}`);
    return files.map((file) => readFileSync(path.join(copy, file), 'utf8')).join('\n');
  };
  return { copy, read };
}

/** Each text must stand in the file; those after a "!" must not. */
function holds({ read }, files) {
  for (const [pattern, texts] of Object.entries(files)) {
    const content = read(pattern);
    for (const text of texts) {
      // For "!autoVerify" the wanted text is "autoVerify". It then differs from the entry, so
      // includes() has to answer false; for an entry without the mark both are equal and it has to
      // answer true.
      const wanted = text.replace(/^!/, '');
      assert.equal(content.includes(wanted), wanted === text, `${pattern}: ${text}`);
    }
  }
}

/**
 * Tells the packages of optional services by their names on either system, such as RNFBApp on iOS
 * and react-native-firebase_app on Android. Without the g flag, test() keeps no position from one
 * name to the next.
 */
const optional = /firebase|RNFB|agora|branch/i;

/** Nothing that a linked package asks for is missing; answers those that come with a service. */
async function linkedServices({ copy }) {
  const systems = await Promise.all(
    ['ios', 'android'].map((platform) => readLinkedPackages(copy, platform)),
  );
  for (const { linked, missing } of systems) {
    // If the search for linked packages found nothing, nothing could be missing either and the
    // next check would pass. The lower bound rules that out.
    assert.ok(linked.length > 30);
    assert.deepEqual(missing, []);
  }
  // The answer is a pair, iOS first and Android second. Sorting makes it independent of the order
  // of linking; capitals come before small letters, so RNFBApp stands before react-native-agora.
  return systems.map(({ linked }) => linked.filter((name) => optional.test(name)).sort());
}

/**
 * These are patterns relative to the copied project. The star in the iOS ones spares the tests
 * from knowing the folder names there.
 */
const manifest = 'android/app/src/main/AndroidManifest.xml';
const gradle = 'android/app/build.gradle';
const entitlements = 'ios/*/*.entitlements';
const xcode = 'ios/*/project.pbxproj';
const info = 'ios/*/Info.plist';
const domainFiles = 'dist/well-known';

// The tests may overlap because each one writes a build of its own, and copySources names the
// folder after the build. Two tests that write the same build would overwrite each other's files.
describe('phone projects', { concurrency: true }, () => {
  it('of the demo', async () => {
    const project = await write('demo');
    assert.deepEqual(await linkedServices(project), [[], []]);
    holds(project, {
      [manifest]: [
        'android:scheme="org.example.orvane"',
        'android:name="android.permission.RECORD_AUDIO"',
        'android:name="android.permission.SCHEDULE_EXACT_ALARM"',
        'android:name="android.permission.SYSTEM_ALERT_WINDOW" tools:node="remove"',
        'android:roundIcon="@mipmap/ic_launcher_round"',
        'android:resource="@drawable/notification_icon"',
        'ExpoFirebaseMessagingService" tools:node="remove"',
        'android:name="android.hardware.camera" android:required="false"',
        '!autoVerify',
      ],
      'android/app/src/main/res/mipmap-anydpi-v26/ic_launcher.xml': ['ic_launcher_foreground'],
      'android/app/src/main/res/drawable-mdpi/{notification_icon,ic_stat_onesignal_default}.png':
        [],
      [gradle]: ["applicationId 'org.example.orvane'", '!release {\n            signingConfig'],
      'ios/*/AppDelegate.swift': ['isExcludedFromBackup = true'],
      [info]: [
        'ITSAppUsesNonExemptEncryption',
        'NSAllowsLocalNetworking',
        'NSPhotoLibraryAddUsageDescription',
      ],
      [entitlements]: ['group.org.example.orvane.onesignal', '!applinks'],
      [xcode]: ['!DEVELOPMENT_TEAM'],
    });
    assert.ok(!existsSync(path.join(project.copy, domainFiles)));
  });

  it('with every setting and service', async () => {
    const env = { ANALYTICS: '1', VIDEO: '1' };
    // The customer has no service files yet, so checkServiceFiles must stop the work before expo
    // runs. It looks for google-services.json first, which is why the error names that one.
    await assert.rejects(write('whole', env), /google-services\.json/);
    const plist =
      '<plist><dict><key>BUNDLE_ID</key><string>org.example.whole</string></dict></plist>';
    // checkServiceFiles only searches the text for the bundle id, so files with little else in
    // them are enough.
    writeFileSync(path.join(customFolder, 'whole/GoogleService-Info.plist'), plist);
    writeFileSync(path.join(customFolder, 'whole/google-services.json'), '"org.example.whole"');
    const project = await write('whole', env);
    assert.deepEqual(await linkedServices(project), [
      [
        'ExpoAdapterBranch',
        'RNFBAnalytics',
        'RNFBApp',
        'react-native-agora',
        'react-native-branch',
      ],
      [
        'config-plugins-react-native-branch',
        'react-native-agora',
        'react-native-branch',
        'react-native-firebase_analytics',
        'react-native-firebase_app',
      ],
    ]);
    holds(project, {
      [manifest]: [
        'android:autoVerify="true"',
        'android:host="whole.example.org"',
        '!android:path=',
        'android:value="key_live_whole"',
      ],
      [gradle]: ['versionCode 42', 'versionName "2.3.0"', 'com.google.gms.google-services'],
      'android/build.gradle': ["'react-native-branch'"],
      'android/app/google-services.json': ['org.example.whole'],
      'ios/*/GoogleService-Info.plist': ['org.example.whole'],
      'ios/*/AppDelegate.swift': ['import FirebaseCore', 'FirebaseApp.configure()'],
      'ios/Podfile': ['$RNFirebaseDisableSPM = true'],
      [info]: ['key_live_whole'],
      [entitlements]: ['applinks:whole.example.org'],
      [xcode]: ['DEVELOPMENT_TEAM = WHOLE12345', 'GoogleService-Info.plist'],
    });
    // The extension runs where the app does, and for the same team.
    const settings = project
      .read(xcode)
      .match(/(DEVELOPMENT_TEAM|IPHONEOS_DEPLOYMENT_TARGET) = .*/g);
    // Every build configuration of the app and the extension adds its lines. Two different ones in
    // all means one team and one iOS version; a target that strays from the others would make it
    // three.
    assert.equal(new Set(settings).size, 2);
    // This customer has a link domain, but its branchKey means that the link service serves these
    // files.
    assert.ok(!existsSync(path.join(project.copy, domainFiles)));
  });

  it('of a single event whose links come by the own site', async () => {
    const project = await write('event');
    assert.deepEqual(await linkedServices(project), [[], []]);
    const paths = ['/', '/reset', '/account-confirmation', '/invites'];
    // Host and path are looked for as one text, so each path must stand beside this host. The
    // customer with a link service claims its domain without any path.
    holds(project, {
      [manifest]: paths.map((place) => `android:host="event.example.org" android:path="${place}"`),
      [entitlements]: ['applinks:event.example.org'],
      [`${domainFiles}/apple-app-site-association`]: [
        'EVENT12345.org.example.marsh',
        '{"/":"/reset","?":"?*"}',
      ],
      [`${domainFiles}/assetlinks.json`]: ['org.example.marsh', fingerprint],
      'android/app/src/main/assets/custom/initialData.json': ['[]'],
      'ios/*/custom/initialData.json': ['[]'],
      [xcode]: ['custom'],
    });
  });
});
