#pragma once

// Every text that the player reads, in the current language.
#include "common/texts/GameTexts.h"    // lines that vary
#include "common/texts/InfoTexts.h"    // names and descriptions
#include "common/texts/MemberTexts.h"  // words for members of enumerations
#include "common/texts/TextResource.h" // fixed texts
#include "common/texts/TextTables.h"   // the language and its tables
