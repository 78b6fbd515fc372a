#pragma once

#include "common/craft/CraftSpellTypes.h"
#include "common/craft/EStat.h"
#include "common/craft/Element.h"
#include "common/craft/GridController.h"

namespace Trelvane::Common
{
    // One live element. Its view follows the events.
    struct ElementController : BaseController
    {
        Event<CraftSpellTypes> OnSpellEffected;
        Event<> ReplaceElement;
        Event<uint8_t> ChangePowerDel;       // Elem still has the old power
        Event<EStat, int> ChangeStatsDel;    // the same for the stat
        Event<EElementState> ChangeStateDel; // the same for the state
        Event<> SealElementDel;
        Event<> OnDestroyElement;
        Event<> InitElementDel;
        Event<EElementColor> ChangecolorDel; // Elem has the new colour
        Event<int> OnChangeFade;             // count3line
        Event<> OnRemoveCorrosion;

        Ref<Element> Elem = MakeRef<Element>();
        int count3line = 0;  // of a gold element: line matches it took part in
        int countAllies = 0; // neighbours on its side; kept by its view
        GridController* Grid = nullptr;

        void SpellEffected(CraftSpellTypes spellType) { OnSpellEffected(spellType); }
        void ChangeState(EElementState state);
        void ChangeColor(EElementColor col);
        void ChangeFade() { OnChangeFade(count3line); }
        void ChangePower(uint8_t pow);
        void ChangeStats(EStat stat, int amout);
        void ChangeElementPosition() { ReplaceElement(); }
        void SealElement() { SealElementDel(); }
        void InitElement() {}
    };
}
