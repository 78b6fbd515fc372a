#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "base/Ref.h"
#include "common/craft/GridStatusTypes.h"

namespace Trelvane::Common
{
    enum class EArmorType : int;
    enum class EElementColor : int;
    enum class EElementState : int;
    enum class EHeroRace : int;
    enum class EStat : int;
    struct BaseController;
    struct BaseQuestReciept;
    struct BaseReciept;
    struct ElementController;
    struct GridController;

    // The rules that change cells and elements of the craft board, and some for its recipes.
    struct CraftCommon
    {
        // ---- cells ----

        // Adds a status and takes away those that it excludes. An unused cell is never free.
        static void ChangeGridStatus(GridController& grid, GridStatusTypes state);
        static void MoveToGrid(const Ref<BaseController>& cell, GridController& grid); // only elements move
        static void ClearGrid(GridController& grid);

        // ---- elements ----

        static void DestroyElement(const Ref<ElementController>& el);
        static void ChangeElementColor(BaseController& cell, EElementColor col); // silent; the content is an element

        // The recolouring of a line match. A gold element keeps its colour and breaks at the third.
        static void ChangeElementColorSimple(const Ref<ElementController>& elem, EElementColor col);

        // The second halves of the operations of ElementController, which tell the subscribers first.
        static void ChangeElementPower(ElementController& element, uint8_t pow);
        static void ChangeElementStats(ElementController& element, EStat stat, int amout);
        static void ChangeElementState(ElementController& element, EElementState state);

        // ---- recipes ----

        static EHeroRace GetHeroRace(std::string_view value); // by a part of the recipe's name
        static EArmorType GetArmorType(std::string_view value);

        // The whole chain that a quest recipe belongs to, the first one first. A link that leads nowhere ends the
        // list with an empty entry.
        static std::vector<Ref<BaseQuestReciept>> CalculateQuestQuene(const Ref<BaseQuestReciept>& q,
                                                                      const std::vector<Ref<BaseReciept>>& questlist);

        static int CalculateQuestExperience(int stars, int qlvl, int stage);
    };
}
