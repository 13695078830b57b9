// Names for the numbers in launcher.rc.
#pragma once

enum LauncherText : unsigned {
  kTextConfirm = 123,
  kTextYes = 147,
  kTextNo,
  kDefaultSkin = 160,
  kProductName = 10002,
  kRights = 10003,
  kCommonComponents = 65014,  // also the name of their category in the catalogue
  kNoRequirements = 65016,
  kWindowTitle = 65024,
  kNotesTitle,
  kRequirementsTitle,
  kRequirementsTip,
  kUpgradeNeedsSuite = 65049,
  kInstallNeedsSuite,
  kAlreadyRuns = 65100,
  kBeingUpdated,
  kCannotWrite,
  // Commands have the text of their number: "caption\nhint" for those of the button bar.
};
enum LauncherDialog : unsigned {
  kSplashDialog = 232,
  kWarnDialog = 8030,
  kAboutDialog = 10001,
  kAboutProduct = 10004,
  kAboutRights = 10005
};
enum LauncherPicture : unsigned { kSplashPicture = 7120 };
enum LauncherIcon : unsigned { kProgramIcon = 226 };
