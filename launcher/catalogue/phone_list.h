// Reads phoneList.xml of the download server: the models that can be installed.
//
//   <Category Name="机型组件" Count="1">
//     <Module>
//       <Model>norvane</Model> <Version>1.0.1</Version> <PrductVersion>1.0.1.0</PrductVersion>
//       <ReleaseTime>2026/12/30</ReleaseTime> <Style>Quenlo</Style> <Size>20.1M</Size> <LcdSize>1920x1080</LcdSize>
//       <DownloadPath>http://…/norvane.zip#sha256=…</DownloadPath> <ImageUrl>…</ImageUrl> <ImageSize>2048</ImageSize>
//       <Support/> <ApplicableModel><FeatPhone Name="A1" FirmwareVersion="2.0"/></ApplicableModel>
//     </Module>
//   </Category>
//
// There may be more elements around these, with any name. A model is left out when one of its elements is missing, or
// when its name could lead out of its folder. The models of the category "通用组件" are common components.
#pragma once

#include <optional>

#include "model/model_list.h"

namespace tavrix {

struct CModelCategory {
  CString name;
  int count = 0;  // the attribute Count
  std::vector<CModelInfor> models;
};

// `nullopt` when the document is cut short or damaged.
std::optional<std::vector<CModelCategory>> ParsePhoneList(std::string_view document);

}  // namespace tavrix
