/*
 * Binds text functions to the member names of the enumerations they must cover, and runs these
 * bindings to find the first member left without a text. Getters builds the table through the
 * GETTER macro, which turns functions with different argument types into plain function pointers
 * that take a number. ForAllEnumsGettersIn sorts the members of each enumeration by number, drops
 * the first and those that IsSeen refuses, and passes the texts to the callback. A missing text
 * comes back as an empty optional and ends the run with a Failure.
 */
#include "common/texts/TextGetters.h"

#include <algorithm>
#include <array>
#include <set>

#include "common/equipment/EArmorPart.h"
#include "common/equipment/EArmorType.h"
#include "common/equipment/ERarety.h"
#include "common/equipment/abilities/EHeroClass.h"
#include "common/equipment/combat/EAttackType.h"
#include "common/equipment/combat/EEnergy.h"
#include "common/equipment/combat/EParamType.h"
#include "common/equipment/combat/EPersonTarget.h"
#include "common/equipment/combat/ETrigger.h"
#include "common/equipment/modules/EModuleType.h"
#include "common/equipment/weapons/EWeapon.h"
#include "common/operations/EOperation.h"
#include "common/operations/EOperationEncounter.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/bonuses/EBonusGroup.h"
#include "common/player/bonuses/EStartHeroBonus.h"
#include "common/player/bonuses/EStartMapBonus.h"
#include "common/player/goods/ECollection.h"
#include "common/player/goods/ECurrency.h"
#include "common/player/heroes/EArchetype.h"
#include "common/player/heroes/EHeroRace.h"
#include "common/player/progress/EAchivement.h"
#include "common/player/progress/EZvanie.h"
#include "common/player/rewards/ELootbox.h"
#include "common/player/rewards/EWinResult.h"
#include "common/player/shop/EMarketWeapon.h"
#include "common/player/shop/EShopItem.h"
#include "common/protocol/ESubScreen.h"
#include "common/protocol/ETerraObject.h"
#include "common/protocol/people/EMessageType.h"
#include "common/protocol/people/ERatingOrder.h"
#include "common/quests/goals/ECodex.h"
#include "common/quests/goals/EMainTarget.h"
#include "common/quests/tasks/ETask.h"
#include "common/terra/ELocation.h"
#include "common/terra/EMob.h"
#include "common/terra/ETerraTrigger.h"
#include "common/terra/ETerraType.h"
#include "common/terra/buildings/EBuilding.h"
#include "common/terra/holding/EOrderType.h"
#include "common/terra/holding/ResearchBlock.h"
#include "common/texts/TextLocalExt.h"
#include "common/util/EChatContent.h"
#include "common/util/EHeroCreatePage.h"
#include "common/util/ESettingsTitle.h"

namespace Trelvane::Common
{
    namespace
    {
        // Members that mark a range, or have no text of their own.
        const std::set<std::string_view> NotEnum{"Kristall",     "CrystalsPacks",    "End",          "SuperEnd",
                                                 "EndPiramida",  "ZBegin",           "ZEnd",         "TEnd",
                                                 "PackEnd",      "UnlockBegin",      "AllyEnd",      "XDayliksEnd",
                                                 "EndHero",      "TutorialAll",      "FlagBox",      "UnlockEnd",
                                                 "Hero",         "EStartMapBonus",   "TargetBegin",  "PackDayRandom",
                                                 "PackElement",  "PackGold",         "PackSword",    "PackArmor",
                                                 "PackBox",      "BossCrystalStand", "BossEntrance", "BossFirePlace",
                                                 "BossGenerator"};

        // Judges by the name alone, whatever enumeration it belongs to. Refused members are
        // neither asked for nor reported.
        bool IsSeen(std::string_view member)
        {
            // The set wants the whole name, the list only its beginning, both with case: "Hero" is
            // refused and "HeroRace" would pass, while "Terra" refuses "TerraGate" too. A new
            // member that starts with one of these prefixes therefore goes unchecked.
            return !NotEnum.contains(member) &&
                   std::ranges::none_of(std::array{"Z", "S", "X", "Terra", "Rating"},
                                        [member](const char* start) { return member.starts_with(start); });
        }

        // Turns a result without info into an empty optional, which ForAllEnumsGettersIn reports
        // as a failure under the name ResultName.
        std::optional<std::string> ResultName(EWinResult result)
        {
            const auto* info = TextLocalExt::LoadInfo(result);
            return info ? std::optional(info->Name) : std::nullopt;
        }

        // Gives a plain string, so its getter cannot fail: an empty name reaches the callback as
        // an empty text.
        std::string ElementName(ETrigger element)
        {
            return TextLocalExt::LoadInfo(element).Info.Name;
        }
    }

// E{} only picks the NamesOf overload by its type, and the cast in the lambda picks the overload
// of Get in the same way. The lambda captures nothing, which is what lets it become the function
// pointer in TextGetter. #Get is the function's name without the enumeration, so many rows are
// called "GetText" or "Name", and Members tells them apart.
#define GETTER(Get, E)              \
    (TextGetter{#Get, NamesOf(E{}), \
                [](int64_t member) { return std::optional<std::string>(Get(static_cast<E>(member))); }})

    // The span points into a static array that is built at the first call and lives until the
    // program ends, so callers may keep it.
    std::span<const TextGetter> TextLocalExt::Getters()
    {
        // The order of rows is the order of the run, so it decides which missing text is reported
        // first.
        static const TextGetter getters[] = {
            GETTER(GetText, EArmorPart),
            GETTER(GetText, EArmorType),
            GETTER(GetText, EAttackType),
            GETTER(GetText, EBattleSkill),
            GETTER(GetText, EBonusGroup),
            GETTER(GetText, EChatContent),
            GETTER(GetText, EEnergy),
            GETTER(GetText, EGerb),
            GETTER(GetText, ELevelBonus),
            GETTER(GetText, EMainTarget),
            GETTER(GetText, EMainTargetGroup),
            GETTER(GetText, EMessageType),
            GETTER(GetText, EModuleInsertTo),
            GETTER(GetText, EOperationMember),
            GETTER(GetText, EOrderType),
            GETTER(GetText, EPersonTarget),
            GETTER(GetText, ERarety),
            GETTER(GetText, ERatingOrder),
            GETTER(GetText, EResearchBlock),
            GETTER(GetText, ESettingsTitle),
            GETTER(GetText, ESlot),
            GETTER(GetText, ETerraObject),
            GETTER(GetTypeText, EAttackType),
            GETTER(GetTextWin, EMainTargetGroup),
            GETTER(GetTextIn, EMainTargetGroup),
            GETTER(GetTextFinish, EMainTarget),
            GETTER(GetTextTutor, EMainTarget),
            GETTER(GetTextM, ERarety),
            GETTER(GetTextG, ERarety),
            GETTER(GetTextComplect, EPersonTarget),
            GETTER(GetTextComplect, EParamType),
            GETTER(LoadInfoMultykill, ERarety),
            GETTER(LoadInfoLuck, ERarety),
            GETTER(LoadInfoLuckWin, ERarety),
            GETTER(LoadInfoMastery, ERarety),
            GETTER(LoadInfoMasteryWin, ERarety),
            GETTER(LoadInfoAddLimit, EOrderType),
            GETTER(GetBonusXpText, EBonus),
            GETTER(ResultName, EWinResult),
            GETTER(GetName, ETask),
            GETTER(ReplicaTerraTrigger, ETerraTrigger),
            GETTER(Name, EAchivement),
            GETTER(Name, EArchetype),
            GETTER(Name, EArmorStructure),
            GETTER(Name, EBonus),
            GETTER(Name, EBuilding),
            GETTER(Name, ECodex),
            GETTER(Name, ECollection),
            GETTER(Name, ECurrency),
            GETTER(Name, EEnergy),
            GETTER(Name, EEnergyType),
            GETTER(Name, EHeroClass),
            GETTER(Name, EHeroCreatePage),
            GETTER(Name, EHeroRace),
            GETTER(Name, ELocation),
            GETTER(Name, EMarketWeapon),
            GETTER(Name, EMob),
            GETTER(Name, EModuleType),
            GETTER(Name, EOperation),
            GETTER(Name, EOperationEncounter),
            GETTER(Name, EParamType),
            GETTER(Name, EShopItem),
            GETTER(Name, ESpecialAttack),
            GETTER(Name, ESpecialTerra),
            GETTER(Name, EStartHeroBonus),
            GETTER(Name, EStartMapBonus),
            GETTER(Name, ESubScreen),
            GETTER(Name, ETerraTrigger),
            GETTER(Name, EZvanie),
            GETTER(GetSymbolAndName, EParamType),
            GETTER(ElementName, ETrigger),
        };
        return getters;
    }

    // Texts handed to onGet before a failure are not taken back, so a caller that collects them is
    // left with a partial list.
    std::optional<Failure> EnumsExtensions::ForAllEnumsGettersIn(std::span<const TextGetter> getters,
                                                                 const OnText& onGet)
    {
        for (const auto& getter : getters)
        {
            // A copy, since sorting must leave the getter's own members alone. Compared as
            // unsigned, negative numbers come last: 0, 3 and -1 stay in that order, so the member
            // dropped below is 0, and -1 is still asked for.
            auto members = getter.Members.Members();
            std::ranges::stable_sort(members, {},
                                     [](const auto& member) { return static_cast<uint64_t>(member.Value); });
            // Needs at least one member, as subspan(1) of an empty span is undefined. Only one
            // entry goes: a second name for the same number is still visited.
            for (const auto& [name, value] : std::span(members).subspan(1)) // the first one stands for "none"
            {
                if (!IsSeen(name))
                    continue;
                const auto text = getter.Get(value);
                if (!text)
                    return Failure{"Not info: " + std::string(getter.Name)};
                onGet(getter, value, *text);
            }
        }
        return std::nullopt;
    }
}
