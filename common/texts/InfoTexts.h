#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "base/Enum.h"
#include "common/texts/Info.h"

namespace Trelvane::Common
{
    enum class EAbility : int;
    enum class EAchivement : int;
    enum class EArchetype : int;
    enum class EArmorStructure : int;
    enum class EBonus : int;
    enum class EBuff : int;
    enum class EBuilding : int;
    enum class ECodex : int;
    enum class ECollection : int;
    enum class ECurrency : int;
    enum class EEnergy : int;
    enum class EEnergyType : int;
    enum class EHelp : int;
    enum class EHeroClass : uint8_t;
    enum class EHeroCreatePage : int;
    enum class EHeroRace : int;
    enum class ELocation : int;
    enum class EMarketWeapon : int;
    enum class EMob : int;
    enum class EModuleType : int;
    enum class EOperation : int;
    enum class EOperationEncounter : int;
    enum class EParamType : int;
    enum class EShopItem : int;
    enum class ESpecialAttack : int;
    enum class ESpecialTerra : int;
    enum class EStartHeroBonus : int;
    enum class EStartMapBonus : int;
    enum class ESubScreen : int;
    enum class ETask : int;
    enum class ETerraTrigger : int;
    enum class ETimer : int;
    enum class ETrigger : int;
    enum class EWinResult : int;
    enum class EZvanie : int;
    struct AnyItem;
    struct ArtBonus;
    struct BaseArmor;
    struct BaseElement;
    struct BaseElementType;
    struct BaseEquipment;
    struct BaseModule;
    struct BaseWeapon;
    struct Daylik;
    struct IEntity;
    struct PlayerAbility;
    struct Task;
}

// Names and descriptions of everything that the player sees by name. A missing text gives a stand-in named after
// the thing, and a line in the log.
namespace Trelvane::Common::TextLocalExt
{
    // The table of an enumeration's members, and whether it is read anew after a change of language.
    struct InfoTable
    {
        const char* Path = nullptr;
        bool FollowsLanguage = true;
    };

    // clang-format off
    template <class E> inline constexpr InfoTable TableOf;
    template <> inline constexpr InfoTable TableOf<EAbility>            {"Info/Abilities"};
    template <> inline constexpr InfoTable TableOf<EAchivement>         {"Info/Achivements"};
    template <> inline constexpr InfoTable TableOf<EArchetype>          {"Info/Archetype"};
    template <> inline constexpr InfoTable TableOf<EArmorStructure>     {"Info/ArmorStructures"};
    template <> inline constexpr InfoTable TableOf<EBuff>               {"Info/Buff"};
    template <> inline constexpr InfoTable TableOf<ECodex>              {"Info/Codex"};
    template <> inline constexpr InfoTable TableOf<ECollection>         {"Info/Collections"};
    template <> inline constexpr InfoTable TableOf<ECurrency>           {"Info/Currencies"};
    template <> inline constexpr InfoTable TableOf<EEnergy>             {"Info/Energy"};
    template <> inline constexpr InfoTable TableOf<EEnergyType>         {"Info/EnergyType"};
    template <> inline constexpr InfoTable TableOf<EHelp>               {"Info/Help"};
    template <> inline constexpr InfoTable TableOf<EHeroCreatePage>     {"Info/Category"};
    template <> inline constexpr InfoTable TableOf<EHeroRace>           {"Info/Race"};
    template <> inline constexpr InfoTable TableOf<ELocation>           {"Info/Locations", false};
    template <> inline constexpr InfoTable TableOf<EMarketWeapon>       {"Info/Market"};
    template <> inline constexpr InfoTable TableOf<EMob>                {"Info/Mobs"};
    template <> inline constexpr InfoTable TableOf<EModuleType>         {"Info/Modules"};
    template <> inline constexpr InfoTable TableOf<EOperation>          {"Info/Operations"};
    template <> inline constexpr InfoTable TableOf<EOperationEncounter> {"Info/Encounters"};
    template <> inline constexpr InfoTable TableOf<EParamType>          {"Info/Stats", false};
    template <> inline constexpr InfoTable TableOf<EShopItem>           {"Info/ShopItems"};
    template <> inline constexpr InfoTable TableOf<ESpecialAttack>      {"Info/SpecialAttack"};
    template <> inline constexpr InfoTable TableOf<ESpecialTerra>       {"Info/Terras"};
    template <> inline constexpr InfoTable TableOf<EStartHeroBonus>     {"Info/GenesisInfo"};
    template <> inline constexpr InfoTable TableOf<EStartMapBonus>      {"Info/FirstStartBonuses"};
    template <> inline constexpr InfoTable TableOf<ESubScreen>          {"Info/Windows"};
    template <> inline constexpr InfoTable TableOf<ETerraTrigger>       {"Info/TerraTriggers"};
    template <> inline constexpr InfoTable TableOf<ETimer>              {"Info/Notifications"};
    template <> inline constexpr InfoTable TableOf<EZvanie>             {"Info/Zvanie"};
    // clang-format on

    Info GetInfo(const InfoTable& table, const EnumNames& names, int64_t member);

    template <class E>
        requires(TableOf<E>.Path != nullptr)
    Info LoadInfo(E member)
    {
        return GetInfo(TableOf<E>, NamesOf(member), static_cast<int64_t>(member));
    }

    Info LoadInfo(EBonus bonus, int multiplier = 1); // an art bonus gives its percentage times the multiplier
    Info LoadInfo(EBuilding building);
    Info LoadInfoTutor(ELocation location);
    Info LoadStatInnerInfo(EParamType param);

    ElementInfo LoadInfo(ETrigger element);
    TaskInfo LoadInfo(ETask task);
    const ResultInfo* LoadInfo(EWinResult result); // nullptr when there is no such row
    ClassInf LoadInfo(EHeroClass heroClass);
    HeroInf LoadInfoHero(EMob hero);
    std::optional<std::string> LoadInfoHeroDisc(EMob hero); // his story

    // By a text key.
    Info GetInfo(const std::string& table, const std::string& key);
    Info LoadNoneEquipment(const std::string& name);
    Info LoadPerk(const std::string& name);
    Info LoadTip(const std::string& name);

    // By the thing itself.
    Info LoadInfo(const AnyItem& item);
    Info LoadInfo(const ArtBonus& bonus);
    Info LoadInfo(const BaseArmor& armor);
    Info LoadInfo(const BaseWeapon& weapon);
    Info LoadInfo(const BaseModule& module);
    Info LoadInfo(const PlayerAbility& ability);
    ElementInfo LoadInfo(const BaseElementType& type);
    ElementInfo LoadInfo(const BaseElement& element);
    TaskInfo LoadInfo(const Task& task);
    Info LoadInfoX(const BaseEquipment& piece);
    Info LoadInfoXL(const BaseEquipment& piece);        // under the full name of the piece
    Info LoadStatInfo(const BaseModule& module);        // what the module changes
    Info LoadInfo(ETrigger element, const IEntity* in); // its effect in armour or in a weapon

    // With the sign that the font has for it.
    Info LoadInfoWithSymbol(EParamType param);
    Info LoadInfoWithSymbol(ETrigger element, const IEntity* in);
    std::string GetSymbolAndName(EParamType param);

    template <class T>
    std::string Name(const T& value)
    {
        return LoadInfo(value).Name;
    }
    std::string Name(EWinResult result); // empty when there is no such row
    std::string GetName(ETask task);
    std::string GetName(const Daylik& d);

    // The stand-in for a missing text.
    Info NoInfo(const std::string& name, const std::string& suffix = "");

    // After a change of language; with another loader, those too that keep their language.
    void ForgetInfos(bool all);
}
