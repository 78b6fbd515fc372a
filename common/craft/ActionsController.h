#pragma once

#include "base/Event.h"
#include "base/Ref.h"
#include "common/craft/CraftSpellTypes.h"
#include "common/craft/Position.h"

namespace Trelvane::Common
{
    struct ElementController;

    // What happens on the craft board, for spells and quests to follow.
    struct ActionsController
    {
        static Event<CraftActionTypes> OnCraftAction;
        static Event<Ref<ElementController>> OnThreeLine; // for each element of a line match
        static Event<Ref<ElementController>> OnCreateElement;
        static Event<Ref<ElementController>, Position, Position> OnMoveElement; // from, to
    };
}
