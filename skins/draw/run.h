#pragma once

#include <QStringList>

namespace draw {

// The main function of a program that draws during the build: without a screen, quietly, with the words of its command
// line behind its name. A fault is told and ends it with 1.
int Run(int argc, char** argv, void (*work)(const QStringList& words));

}  // namespace draw
