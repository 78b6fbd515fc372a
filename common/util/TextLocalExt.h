#pragma once

// Every text that the player reads, in the current language.
#include "common/util/GameTexts.h"    // lines that vary
#include "common/util/InfoTexts.h"    // names and descriptions
#include "common/util/MemberTexts.h"  // words for members of enumerations
#include "common/util/TextResource.h" // fixed texts
#include "common/util/TextTables.h"   // the language and its tables
