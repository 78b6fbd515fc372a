#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "base/Ref.h"
#include "common/craft/BaseQuestStage.h"
#include "common/craft/EStat.h"
#include "common/craft/EndRecieptTypeE.h"
#include "common/craft/GridController.h"
#include "common/equipment/EArmorType.h"
#include "platform/drawing/Sprite.h"

namespace Trelvane::Common
{
    enum class EScreen : int;
    enum class ESubScreen : int;
    struct BaseArmor;
    struct BaseQuestReciept;
    struct BaseReciept;
}

namespace Trelvane::Client
{
    // The front door of the craft, and its reports to the server. The rules of cells are in Common::CraftCommon.
    struct CraftCommon
    {
        // ---- into a craft and out of it ----

        static void StartCraft(const Ref<BaseReciept>& rec);         // with a copy of it
        static void StartCraftFromTask(const Ref<BaseReciept>& rec); // the first quest of its chain
        static void RestartCustomReciept(const BaseReciept& rec);    // an empty board, the same elements and perks
        static void LoadQuest(const Ref<BaseReciept>& rec);
        static void LoadMelt(const Ref<BaseArmor>& armor);
        static void SwitchScreenTo(const BaseReciept& rec, bool fromOuter);
        static void EndCraft(); // leaves the result of a quest
        static void SlideBarAway(std::function<void()> onEnd);
        static void LeaveTo(EScreen screen, ESubScreen page, bool showProgress = false); // behind the shield

        // ---- reports; nothing happens without a connection to ask ----

        static void EndReciept(const BaseReciept& rec, int recivedDamage, int stage);
        static void EndReciept(const BaseReciept& rec, EndRecieptTypeE recType);
        static void NextReciept(const std::string& currentQuest);
        static void CompleteQuest(const std::string& currentQuest);
        static void SaveReciept(const Ref<BaseReciept>& rec);
        static void SaveRecieptCustom(BaseReciept& rec);
        static void SaveCraftExpirience(int exp);

        // ---- sums ----

        static bool CanAdd(const BaseReciept& rec); // it has a perk that puts elements on the board

        // What the bars of an armour's board fill towards: the average element on every cell that no module needs.
        static std::map<EStat, int> CalculateGoals(BaseReciept& rec);
        static int CalculatePrice(const CraftBoard& grid);
        static EArmorStructure CalculateStructure(const CraftBoard& grid); // the most frequent one
        static int GetLevel(uint8_t pow);                                  // 1 to 5

        // Of "Crystals", "Keys" or "Coins"; else none. It flies into the shield as a medal.
        static Ref<Sprite> PrizePicture(const std::string& kind, bool isMedal = false);

        // The chain of a quest among the loaded recipes, the first one first. It ends before a link that leads
        // nowhere, and is never empty.
        static std::vector<Ref<BaseQuestReciept>> CalculateQuestQuene(const Ref<BaseQuestReciept>& q);
    };
}
