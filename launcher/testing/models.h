// A program folder in which no phone model is installed.
#pragma once

#include "model/model_list.h"
#include "platform/database/database.h"
#include "platform/testing/folder.h"
#include "platform/testing/program.h"

struct FolderWithoutModels {
  FolderWithoutModels() {
    CopyFile(ToInnerPath(PROGRAM_FOLDER "/phoneList.db"), folder / L"phoneList.db", TRUE);
    CModelListTable().DeleteModel(L"morvane");
  }
  ~FolderWithoutModels() { CDbSQLite::Close(); }

  TestFolder folder;
  ProgramFolder program{folder.GetPath()};
};
