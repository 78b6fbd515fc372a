/*
 * Makes the list of enumerations whose members have both a text and a picture. Pictured tests each
 * type while compiling and stores its name with a pointer to the matching MembersOf, so texts and
 * sprites are loaded only when the members are asked for. The list is built at the first call of
 * All, sorted by name and then kept.
 */
#include "client/dev/console/PicturedEnums.h"

#include "client/toolkit/looks/ImageExt.h"
#include "common/equipment/EArmorType.h"
#include "common/equipment/ERarety.h"
#include "common/equipment/abilities/EAbility.h"
#include "common/equipment/abilities/EAbilityEnergy.h"
#include "common/equipment/abilities/EBuff.h"
#include "common/equipment/abilities/EHeroClass.h"
#include "common/equipment/combat/EAttackType.h"
#include "common/equipment/combat/ETrigger.h"
#include "common/equipment/modules/EModuleType.h"
#include "common/operations/EOperation.h"
#include "common/operations/EOperationEncounter.h"
#include "common/player/PlayerOptions.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/bonuses/EStartHeroBonus.h"
#include "common/player/bonuses/EStartMapBonus.h"
#include "common/player/bonuses/EUseAbility.h"
#include "common/player/goods/ECollection.h"
#include "common/player/goods/ECurrency.h"
#include "common/player/heroes/EHeroRace.h"
#include "common/player/progress/EApostateLevel.h"
#include "common/player/progress/EZvanie.h"
#include "common/player/rewards/ELootbox.h"
#include "common/player/rewards/EWinResult.h"
#include "common/player/shop/EShopItem.h"
#include "common/protocol/ETerraObject.h"
#include "common/quests/dayliks/EQuestReward.h"
#include "common/quests/dialogs/EDialogEffect.h"
#include "common/quests/goals/EMainTarget.h"
#include "common/quests/tasks/ETask.h"
#include "common/social/ESocialPacks.h"
#include "common/social/map/EBiom.h"
#include "common/social/map/ESocMapBuilding.h"
#include "common/terra/ELocation.h"
#include "common/terra/EMob.h"
#include "common/terra/ETerraTrigger.h"
#include "common/terra/ETerraType.h"
#include "common/terra/buildings/EBuilding.h"
#include "common/terra/generation/EPicType.h"
#include "common/terra/holding/ResearchBlock.h"

namespace Trelvane::Client
{
    namespace
    {
        // Text infos come in three shapes: a pointer, an object with the name inside its Info, and
        // an object with the name itself. The pointer has to be tested first, as the other two
        // branches use a dot and would not compile for it. A null pointer gives an empty name.
        template <class T>
        std::string NameIn(const T& info)
        {
            if constexpr (std::is_pointer_v<T>)
                return info ? info->Name : "";
            else if constexpr (requires { info.Info.Name; })
                return info.Info.Name;
            else
                return info.Name;
        }

        // This asks only whether the calls compile; nothing is loaded. NameIn declares its return
        // type, so its body is not examined here: an info of a fourth shape would pass this test
        // and then stop the build in MembersOf.
        template <class E>
        constexpr bool IsPictured = requires(E member) {
            NameIn(TextLocalExt::LoadInfo(member));
            ImageExt::GetSprite(member);
        };

        // Only marks where something ends, or nothing at all.
        bool IsBound(const std::string& name)
        {
            // Whole names are compared, not beginnings or ends. A new mark, say one called
            // "PackBegin", would appear among the members until it is added here.
            static constexpr std::array bounds{
                "None",    "No",          "End",         "EndHero",   "AllyEnd",       "ZBegin",     "ZEnd",
                "PackEnd", "TargetBegin", "UnlockBegin", "UnlockEnd", "StartPiramida", "EndPiramida"};
            return std::ranges::count(bounds, name) > 0;
        }

        // Gathers anew at each call, in the order that ValuesOf gives. Name, text and picture have
        // to keep this order, because DeveloperScroll unpacks a member by position.
        template <class E>
        std::vector<PicturedEnum::Member> MembersOf()
        {
            std::vector<PicturedEnum::Member> members;
            for (const auto value : ValuesOf<E>())
                if (!IsBound(NameOf(value)))
                    members.push_back(
                        {NameOf(value), NameIn(TextLocalExt::LoadInfo(value)), ImageExt::GetSprite(value)});
            return members;
        }

        // Each value E{} serves only to carry its type into the lambda; which member it is does
        // not matter.
        template <class... E>
        std::vector<PicturedEnum> Pictured()
        {
            std::vector<PicturedEnum> all;
            const auto add = [&all]<class One>(One member)
            {
                // For a type that fails the test the branch is discarded, so MembersOf is not
                // instantiated for it. That is why an enumeration without texts can stand in the
                // list below and still compile.
                if constexpr (IsPictured<One>)
                    all.push_back({std::string(NamesOf(member).Type()), &MembersOf<One>});
            };
            (add(E{}), ...);
            // Sorting by name makes the order of the types in the list below free.
            std::ranges::sort(all, {}, &PicturedEnum::Name);
            return all;
        }
    }

    const std::vector<PicturedEnum>& PicturedEnum::All()
    {
        // Every enumeration that has pictures; those without texts drop out.
        static const auto all =
            Pictured<EAbility, EAbilitySynergy, EAchiverBonus, EAchiverPersons, EApostateLevel, EArmorType, EAttackType,
                     EBiom, EBonus, EBuff, EBuilding, ECameraMode, ECollection, ECurrency, EDialogEffect, EHeroClass,
                     EHeroRace, ELevelBonus, ELocation, ELootboxType, EMainTarget, EMainTargetGroup, EMob, EModuleType,
                     EOperation, EOperationEncounter, EPicType, EQuestReward, ERarety, EResearchBlock, EShopItem,
                     ESocMapBuilding, ESocialPacks, ESpecialTerra, EStartHeroBonus, EStartMapBonus, ETask, ETerraObject,
                     ETerraReward, ETerraTrigger, ETrigger, EUseAbility, EWinResult, EZvanie>();
        // The reference stays valid and the list does not change after the first call.
        // ShowOneByOne relies on this, since its loop over the list goes on across many frames.
        return all;
    }
}
