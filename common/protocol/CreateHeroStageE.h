#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // What the lobby's start button does next.
    ENUM(CreateHeroStageE, int, Play, Craft, Auction, CreateHero, EntereName, ChooseRace, ChooseSuite, ChooseClass,
         FinishCreate, ChooseBonuses, ChooseBonusesOk, Login, ChangeLogin, ReferalCode, Register, GotoHeroGenerator,
         GotoLogin, Tutorial, ProgressToArmor)
}
