#pragma once

#include <set>

#include "base/Result.h"
#include "common/craft/BaseReciept.h"
#include "common/equipment/EArmorPart.h"

namespace Trelvane::Client
{
    ENUM(ECellContent, int, Nothing, Element, Module)

    // All that a designer can say about one cell of a stage.
    struct CellSettings
    {
        std::optional<GridStatusTypes> Status;
        std::vector<GridCharacterTypes> Characters;
        std::set<CraftSpellTypes> Spells; // those that begin here
        ECellContent Content = ECellContent::Nothing;
        std::string ElementId;
        EElementState State = EElementState::NeutralSleep;
        uint8_t Power = 0;
        std::optional<EArmorPart> Part;                       // of an armour's recipe
        CraftQuestMarkTypes Mark = CraftQuestMarkTypes::Null; // of a quest

        static CellSettings Read(const BaseReciept& recipe, size_t stage, Position at);

        // All of it or nothing.
        std::optional<Failure> Write(BaseReciept& recipe, size_t stage, Position at) const;

        static CraftSpellSaved* SpellAt(BaseQuestStage& stage, CraftSpellTypes type, Position at);
    };
}
