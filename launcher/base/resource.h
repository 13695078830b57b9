// Names for the numbers in launcher.rc.
#pragma once

enum LauncherText : unsigned {
  kUpgradeDone = 106,
  kWhetherToRemove = 110,
  kTextRemove,
  kRemoved,
  kTextUpgrade,
  kTextRemoving,
  kTextConfirm = 123,
  kTextComponents,
  kTextVersion,
  kTextSize,
  kTextOperations,
  kTextNotes = 139,
  kTextDetails,
  kInstallDone = 142,
  kTextSearch = 145,
  kTextYes = 147,
  kTextNo,
  kTextOnlyUpgradable = 154,
  kTextChooseComponent,
  kSearchResult = 157,
  kTextCommon,
  kDefaultSkin = 160,
  kProductName = 10002,
  kRights,
  kModuleManagement = 61205,
  kTextInstall,
  kTextBack,
  kTextRequirements,
  kTextInstalling,
  kCommonComponents = 65014,  // also the name of their category in the catalogue
  kModelComponents,
  kNoRequirements,
  kInstalledVersion,
  kNewestVersion,
  kTextOnlyInstalled,
  kAllUpToDate,
  kYouHave,
  kToBeUpdated,
  kSearchNothing,
  kWindowTitle,
  kNotesTitle,
  kRequirementsTitle,
  kRequirementsTip,
  kOffline = 65032,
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
