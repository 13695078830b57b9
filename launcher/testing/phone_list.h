// Writes the server's list of phone models for tests.
#pragma once

#include <map>
#include <string>

// The elements of one model. `others` replaces some of their texts.
inline std::string Fields(const std::string& model, std::map<std::string, std::string> others = {}) {
  others.merge(std::map<std::string, std::string>{
      {"Model", model},
      {"Version", "1.0.1"},
      {"PrductVersion", "1.0.1.0"},
      {"ReleaseTime", "2026/12/30"},
      {"DownloadPath", "http://a/a.zip#sha256=0"},
      {"ImageUrl", "http://a/a.png"},
      {"ImageSize", "2048"},
      {"Size", "20.1M"},
      {"LcdSize", "1920x1080"},
      {"Style", "Quenlo"},
      {"Support", "shared"},
      {"ApplicableModel", ""},
  });
  std::string fields;
  for (const auto& [name, text] : others) fields += "<" + name + ">" + text + "</" + name + ">\n";
  return fields;
}

inline std::string Module(const std::string& model, std::map<std::string, std::string> others = {}) {
  return "<Module>" + Fields(model, std::move(others)) + "</Module>";
}

inline std::string Category(const std::string& name, const std::string& modules) {
  return "<Category Name='" + name + "' Count='1'>" + modules + "</Category>";
}
