/*
 * Reads a phone document into plain records. ReadPhoneDocument loads the file and goes down from
 * the LCD size to models, screens, control sets and controls, with one reader for each level.
 * Tables pair each attribute with a function that stores its text in a field, so a new simple
 * attribute needs only a new row. Paths become absolute on the way, and the records no longer need
 * the XML once reading is done.
 */
#include "model/morvane/themedata/phone_document.h"

#include "model/morvane/themedata/attributes.h"
#include "model/morvane/themedata/module_paths.h"
#include "model/morvane/themedata/screen_vocabulary.h"
#include "model/morvane/themedata/string_helper.h"
#include "model/morvane/themedata/xml_manager.h"

namespace morvane {
namespace {

// The field is a template argument, so each use is a plain function that fits into a table row. It
// works for any record with a text field, such as the path of an image or of a tone.
template <auto member, class Record>
void Path(Record& record, const CString& value) {
  record.*member = MakeAbsolutePath(value);
}
// Needs only a field `rect`, so strings and colour regions share it.
template <class Record>
void Rectangle(Record& record, const CString& value) {
  record.rect = CStringHelper::StringToRect(value);
}

const AttributeOf<VqCompImage> kImage[] = {
    {L"path", Path<&VqCompImage::path>},
    {L"imageid", Text<&VqCompImage::imageid>},
    {L"width", Text<&VqCompImage::width>},
    {L"height", Text<&VqCompImage::height>},
    {L"frames_allowed", Number<&VqCompImage::frames_allowed>},
    {L"isactive", Text<&VqCompImage::isactive>},
    {L"loadtype", Text<&VqCompImage::loadtype>},
    {L"maxsize", Text<&VqCompImage::maxsize>},
    {L"style", Number<&VqCompImage::style>},
    {L"mask_color", Text<&VqCompImage::mask_color>},
    {L"nX", Number<&VqCompImage::nX>},
    {L"nY", Number<&VqCompImage::nY>},
};
const AttributeOf<CString_List> kString[] = {
    {L"id", TrimmedAs<&CString_List::id>},
    {L"value", TrimmedAs<&CString_List::value>},
    {L"source", TrimmedAs<&CString_List::source>},
    {L"color", TrimmedAs<&CString_List::colorName>},
    {L"rect", Rectangle<CString_List>},
    {L"size", TrimmedAs<&CString_List::size>},
};
const AttributeOf<CColorRgn> kColorRegion[] = {
    {L"color", TrimmedAs<&CColorRgn::colorName>},
    {L"rect", Rectangle<CColorRgn>},
};
const AttributeOf<CXMLToneInfo> kTone[] = {
    {L"ToneId", Text<&CXMLToneInfo::ToneId>},
    {L"ToneString", Text<&CXMLToneInfo::ToneString>},
    {L"TonePath", Path<&CXMLToneInfo::TonePath>},
};
// One attribute fills two fields: the name is kept as written, and the type is derived from it.
const AttributeOf<CControl> kControl[] = {
    {L"NAME",
     [](CControl& control, const CString& name) {
       control.name = name;
       control.type = GetControlTypeByName(name);
     }},
    {L"style", Number<&CControl::style>},
};
// These values come from the child element COORDINATE but belong to the same control, so they need
// a table of their own.
const AttributeOf<CControl> kCoordinate[] = {
    {L"valx", Number<&CControl::x>},
    {L"valy", Number<&CControl::y>},
    {L"width", Number<&CControl::width>},
    {L"height", Number<&CControl::height>},
};
const AttributeOf<CControlSet> kControlSet[] = {
    {L"NAME", [](CControlSet& set, const CString& name) { set.kind = GetControlSetKindByName(name); }},
};
// A screen is filled from two elements: its id from SCREEN itself, the rest of the simple fields
// from its child BACKGROUNDIMG.
const AttributeOf<CScreen> kScreen[] = {{L"SCRID", Text<&CScreen::scrid>}};
const AttributeOf<CScreen> kBackground[] = {
    {L"imagepath", Path<&CScreen::imagepath>},       {L"backgroundid", Text<&CScreen::backgroundid>},
    {L"customize", Text<&CScreen::customize>},       {L"loadtype", Text<&CScreen::loadtype>},
    {L"maxsize", Text<&CScreen::maxsize>},           {L"style", Text<&CScreen::style>},
    {L"blending_val", Text<&CScreen::blending_val>},
};

const AttributeOf<CXMLMenuConfig> kMenu[] = {
    {L"MENUNAME", Text<&CXMLMenuConfig::MENUNAME>},
    {L"MENUIMGWIDTH", Text<&CXMLMenuConfig::MENUIMGWIDTH>},
    {L"MENUIMGHEIGHT", Text<&CXMLMenuConfig::MENUIMGHEIGHT>},
    {L"TAG_MENUPAGEIMGHEIGHT", Text<&CXMLMenuConfig::TAG_MENUPAGEIMGHEIGHT>},
    {L"TAG_MENUPAGEIMGWIDTH", Text<&CXMLMenuConfig::TAG_MENUPAGEIMGWIDTH>},
    {L"MENUIMGTOPALIGN", Text<&CXMLMenuConfig::MENUIMGTOPALIGN>},
    {L"MENUIMGLEFTALIGN", Text<&CXMLMenuConfig::MENUIMGLEFTALIGN>},
};
const AttributeOf<CXMLButtonConfig> kButton[] = {
    {L"LSKWIDTH", Text<&CXMLButtonConfig::LSKWIDTH>},
    {L"RSKWIDTH", Text<&CXMLButtonConfig::RSKWIDTH>},
    {L"MSKWIDTH", Text<&CXMLButtonConfig::MSKWIDTH>},
};
const AttributeOf<CXMLTitleBarConfig> kTitleBar[] = {
    {L"IMGWIDTH", Text<&CXMLTitleBarConfig::IMGWIDTH>},
    {L"STCUTWIDTH", Text<&CXMLTitleBarConfig::STCUTWIDTH>},
    {L"IMGLEFTALIGN", Text<&CXMLTitleBarConfig::IMGLEFTALIGN>},
    {L"TXTLEFTALIGN", Text<&CXMLTitleBarConfig::TXTLEFTALIGN>},
};
const AttributeOf<CXMLStatusBarConfig> kStatusBar[] = {
    {L"IMGWIDTH", Text<&CXMLStatusBarConfig::IMGWIDTH>},
    {L"IMGHEIGHT", Text<&CXMLStatusBarConfig::IMGHEIGHT>},
    {L"IMGLEFTALIGN", Text<&CXMLStatusBarConfig::IMGLEFTALIGN>},
    {L"IMGSPACING", Text<&CXMLStatusBarConfig::IMGSPACING>},
};
const AttributeOf<CXMLImageDeltaConfig> kImageDelta[] = {
    {L"DELTAWIDTH", Text<&CXMLImageDeltaConfig::widthDelta>},
    {L"DELTAWIDTH", Text<&CXMLImageDeltaConfig::heightDelta>},  // one attribute for both
};
const AttributeOf<CXMLImageCustBufferConfig> kImageCustBuffer[] = {
    {L"LOAD_ALWAYS", Text<&CXMLImageCustBufferConfig::LOAD_ALWAYS>},
    {L"LOAD_ON_DEMAND", Text<&CXMLImageCustBufferConfig::LOAD_ON_DEMAND>},
};
const AttributeOf<CXMLScrollBarConfig> kScrollBar[] = {
    {L"WIDTH", Text<&CXMLScrollBarConfig::WIDTH>},
    {L"BUTTON_HEIGHT", Text<&CXMLScrollBarConfig::BUTTON_HEIGHT>},
    {L"BUTTON_HEIGHT_SMALL", Text<&CXMLScrollBarConfig::BUTTON_HEIGHT_SMALL>},
};
const AttributeOf<CPhoneModelFontInfo> kFont[] = {
    {L"NAME", Text<&CPhoneModelFontInfo::name>},
    {L"TYPE", Text<&CPhoneModelFontInfo::type>},
    {L"SIZE", Text<&CPhoneModelFontInfo::size>},
};

// What ReadAttributes returns is ignored, so a control that lacks an attribute is still listed.
// The editor's layout, in contrast, drops incomplete items.
CControl ReadControl(const XmlNode& element) {
  CControl control;
  ReadAttributes(element, kControl, control);
  ReadAttributes(element.SelectSingleNode(L"COORDINATE"), kCoordinate, control);
  control.strings = ReadChildren(element, L"STRING", kString);
  control.images = ReadChildren(element, L"IMAGE", kImage);
  control.colorRegions = ReadChildren(element, L"COLOR_RGN", kColorRegion);
  control.tones = ReadChildren(element, L"TONE", kTone);
  return control;
}

// Images, strings and colour regions can belong to the set itself or to one of its controls. Those
// of the controls are read by ReadControl and are not repeated in the set's own lists.
CControlSet ReadControlSet(const XmlNode& element) {
  CControlSet set;
  ReadAttributes(element, kControlSet, set);
  for (const XmlNode& control : element.SelectNodes(L"CONTROL")) set.controlList.push_back(ReadControl(control));
  set.images = ReadChildren(element, L"IMAGE", kImage);
  set.strings = ReadChildren(element, L"STRING", kString);
  set.colorRegions = ReadChildren(element, L"COLOR_RGN", kColorRegion);
  return set;
}

CScreen ReadScreen(const XmlNode& element) {
  CScreen screen;
  ReadAttributes(element, kScreen, screen);
  ReadAttributes(element.SelectSingleNode(L"BACKGROUNDIMG"), kBackground, screen);
  for (const XmlNode& set : element.SelectNodes(L"CONTROLSET")) screen.controlSets.push_back(ReadControlSet(set));
  return screen;
}

CXMLScreenLockConfig ReadScreenLock(const XmlNode& element) {
  CXMLScreenLockConfig config;
  // Without COUNT the whole section is ignored, even if it has SCREENLOCK elements.
  if (!element.GetAttribute(L"COUNT", config.COUNT)) return config;
  // Locks without a NAME are passed over, so there may be fewer names than COUNT says: a COUNT of
  // 3 with two named locks gives two names.
  for (const XmlNode& lock : element.SelectNodes(L"SCREENLOCK[@NAME]")) {
    config.names.push_back(lock.GetAttribute(L"NAME"));
  }
  return config;
}

CXMLConfigInfo ReadConfig(const XmlNode& model) {
  // Takes the first element of a path, so a repeated title bar or scroll bar section has no
  // effect. Menus and buttons are lists instead and take every match.
  const auto first = [&model](const wchar_t* path) { return model.SelectSingleNode(path); };
  CXMLConfigInfo config;
  config.menuConfigs = ReadChildren(model, L"CONFIGINFO/MENUCONFIG/MENUTYPE", kMenu);
  config.buttonConfigs = ReadChildren(model, L"CONFIGINFO/BUTTONCONFIG", kButton);
  ReadAttributes(first(L"CONFIGINFO/TITLEBARCONFIG"), kTitleBar, config.titleBarConfig);
  ReadAttributes(first(L"CONFIGINFO/STATUSBARCONFIG"), kStatusBar, config.statusBarConfig);
  ReadAttributes(first(L"CONFIGINFO/IMAGEDELTACONFIG"), kImageDelta, config.imageDeltaConfig);
  ReadAttributes(first(L"CONFIGINFO/IMAGECUSTBUFFCONFIG"), kImageCustBuffer, config.imageCustBufferConfig);
  ReadAttributes(first(L"CONFIGINFO/SCROLLBARCONFIG"), kScrollBar, config.scrollBarConfig);
  config.screenLockConfig = ReadScreenLock(first(L"CONFIGINFO/SCREENLOCKCONFIG"));
  return config;
}

PhoneModel ReadModel(const XmlNode& element) {
  // The values are matched to the fields by position, so their order must follow the declaration
  // of PhoneModel. The screens start empty and are added below.
  PhoneModel model = {element.GetAttribute(L"model"), {}, ReadConfig(element)};
  for (const XmlNode& screen : element.SelectNodes(L"SCREEN")) model.screens.push_back(ReadScreen(screen));
  return model;
}

}  // namespace

// Only a file that cannot be loaded gives an empty result. A document without models or fonts
// still counts as read and has empty lists.
std::optional<PhoneDocument> ReadPhoneDocument(const CString& path) {
  CXMLManager file;
  if (!file.Load(path)) return {};
  const XmlNode root = file.SelectSingleNode(L"/LCDSIZE");
  PhoneDocument document = {root.GetAttribute(L"width"), root.GetAttribute(L"height")};
  for (const XmlNode& model : root.SelectNodes(L"PHONEMODEL")) document.models.push_back(ReadModel(model));
  // The path starts with "//", so it finds FONTINFO at any depth of the document. Fonts therefore
  // belong to the whole document and not to one model.
  document.fonts = ReadChildren(file.GetRoot(), L"//FONTINFO/FONT", kFont);
  return document;
}

// A path counts as absolute if it starts with two backslashes or has a colon as its second
// character, as in "C:\a.png". Anything else is put below the work tree: "theme\a.png" becomes the
// work tree's folder followed by "theme\a.png". An empty path stays empty, as it would otherwise
// name the work tree itself and look like a value that was set.
CString MakeAbsolutePath(const CString& path) {
  const bool absolute = path.Left(2) == L"\\\\" || path.Mid(1, 1) == L":";
  return path.IsEmpty() || absolute ? path : GetModulePaths().workTree + path;
}

}  // namespace morvane
