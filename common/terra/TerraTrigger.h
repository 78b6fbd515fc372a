#pragma once

#include <array>
#include <string>

#include "base/Fields.h"
#include "common/terra/ETerraTrigger.h"
#include "common/terra/positions/TerraPos.h"

namespace Trelvane::Common
{
    // A plant, parasite, gold vein, storage or the like that stands on a cell: it ripens, can be taken and may spread.
    struct TerraTrigger
    {
        static constexpr std::array TerraStorages{ETerraTrigger::Storage, ETerraTrigger::Tank, ETerraTrigger::Eggs,
                                                  ETerraTrigger::CristalsCollect, ETerraTrigger::FallenSoldier};

        int RT = 0; // global second after which it is ripe, or can be taken again
        int ZT = 0; // global second before which it does not spread
        TerraPos P;
        ETerraTrigger Type = ETerraTrigger::None;
        ETriggerStage Stage = ETriggerStage::Init;

        FIELDS(RT, ZT, P, Type, Stage)

        bool IsGrowReady() const;
        bool IsGoldReady() const { return IsGrowReady(); }

        // Seconds left, negative once it is ready.
        int SecondsToGrow() const;
        int GetTimeToGoldReady() const { return SecondsToGrow(); }

        float GrowProcent() const;

        void SetTimeTakedNow();
        void SetTimeActive();

        // Whether it may spread now; after a yes the answer is no for six hours.
        bool ZarazaTest();

        // Turns dangerous once it is ripe.
        void TryGrow();

        std::string ToString() const;
    };
}
