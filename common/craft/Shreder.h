/*
 * A board spell whose cells take dropped elements: MoveOn receives the drop and Execute destroys
 * the element, unless IsClosed is set.
 */
#pragma once

#include "common/craft/CraftSpell.h"

namespace Trelvane::Common
{
    // Destroys the elements that are dropped into it.
    class Shreder : public CraftSpell
    {
    public:
        Event<Ref<ElementController>> OnExecuteElement;
        bool IsClosed = false;

        Shreder(Cells cells, Ref<const CraftBoard> board);

        using CraftSpell::Execute;
        void Execute(Ref<ElementController> element) override;
        void MoveOn(Ref<BaseController> bcon);
    };
}
