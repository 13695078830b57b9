// A program folder of its own, in which no phone model is installed yet.
#pragma once

#include "model/model_list.h"
#include "platform/database/database.h"
#include "platform/testing/folder.h"
#include "platform/testing/program.h"

struct NoModels {
  NoModels() {
    CopyFile(ToInnerPath(PROGRAM_FOLDER "/phoneList.db"), folder / L"phoneList.db", TRUE);
    CModelListTable().DeleteModel(L"morvane");
  }
  ~NoModels() { CDbSQLite::Close(); }

  TestFolder folder;
  ProgramFolder program{folder.GetPath()};
};
