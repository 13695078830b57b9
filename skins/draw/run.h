#pragma once

#include <QStringList>

namespace draw {

// The main function of a program that draws during the build, without a screen. `work` gets the arguments of the
// command line. For a Fault it prints the text, and returns 1.
int Run(int argc, char** argv, void (*work)(const QStringList& words));

}  // namespace draw
