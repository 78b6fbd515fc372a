#pragma once

#include <string>

#include "base/Enum.h"
#include "base/Fields.h"
#include "base/Ref.h"

namespace Trelvane::Common
{
    struct TerraBoss;

    ENUM(EBossComand, int, None, Near, War, Remove, Add, Change, Progressia, FinalMain, FinalExplore, FinalSave, Podkup)

    // Something happens to a boss of the map. The server sends it on.
    struct BossComand
    {
        EBossComand Comand = EBossComand::None;
        Ref<TerraBoss> Boss;

        FIELDS(Comand, Boss)

        BossComand() = default;
        BossComand(Ref<TerraBoss> boss, EBossComand comand) : Comand(comand), Boss(std::move(boss)) {}

        std::string ToString() const;
    };
}
