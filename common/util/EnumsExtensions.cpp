/*
 * Answers questions about members of the game's enumerations: which class they belong to, what
 * their counterpart in another enumeration is, and what number goes with them. Many class tests
 * compare positions and several conversions are plain casts, so the order and the numbers of the
 * enumerations are part of the logic here. Mappings answer a fallback for members without a case
 * and raise no error, while ServerAddress throws. The server addresses are the only state kept
 * here; Randomize and GetReward roll afresh at each call.
 */
#include "common/util/EnumsExtensions.h"

#include <array>
#include <stdexcept>

#include "common/equipment/EArmorPart.h"
#include "common/equipment/EArmorType.h"
#include "common/equipment/ERarety.h"
#include "common/equipment/combat/DamageBonus.h"
#include "common/equipment/combat/EParamType.h"
#include "common/equipment/modules/BaseModule.h"
#include "common/equipment/modules/EElementColor.h"
#include "common/player/MainConstants.h"
#include "common/player/bonuses/BonusData.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/bonuses/EUseAbility.h"
#include "common/player/goods/AnyItem.h"
#include "common/player/goods/ECollection.h"
#include "common/player/goods/ECurrency.h"
#include "common/player/progress/EZvanie.h"
#include "common/player/shop/EShopItem.h"
#include "common/protocol/EServerHosts.h"
#include "common/protocol/ETerraObject.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/DaylikType.h"
#include "common/quests/dialogs/EReplica.h"
#include "common/terra/EMob.h"
#include "common/terra/ETerraTrigger.h"
#include "common/terra/TerraTrigger.h"
#include "common/terra/buildings/EBuilding.h"
#include "common/terra/holding/EOrderType.h"
#include "common/util/MathExtensions.h"
#include "common/util/Util.h"

namespace Trelvane::Common::EnumsExtensions
{
    using MathExtensions::IsBetween;

    namespace
    {
        // What grows on a cell and the material that it gives.
        constexpr std::pair<ETerraTrigger, ECollection> Finds[] = {
            {ETerraTrigger::Plant, ECollection::T1ProtoBlood},
            {ETerraTrigger::Parasit, ECollection::T1Poison},
            {ETerraTrigger::Radiant, ECollection::T1Radiance},
            {ETerraTrigger::Grass, ECollection::T1Energon},
            {ETerraTrigger::Radiacia, ECollection::T1Ether},
            {ETerraTrigger::Nanits, ECollection::T1TechDust},
            {ETerraTrigger::Tank, ECollection::T3KillDust},
            {ETerraTrigger::Storage, ECollection::T3ZeroLocator},
            {ETerraTrigger::Eggs, ECollection::T3Powder},
            {ETerraTrigger::CristalsCollect, ECollection::T3FieryFlower},
            {ETerraTrigger::FallenSoldier, ECollection::T3Tomb},
        };

        struct ModuleSlot
        {
            EArmorPart Part;
            int Index;
        };

        ModuleSlot SlotOf(EModulePlace place)
        {
            using enum EArmorPart;
            // Entries stand in the order of the place numbers, counted from 0: place 5 is {Back,
            // 2}, the third slot on the back. Reordering EModulePlace means reordering this table.
            static constexpr ModuleSlot slots[] = {{LeftHand, 0}, {Back, 0},  {Back, 1},  {RightHand, 0},
                                                   {LeftHand, 1}, {Back, 2},  {Back, 3},  {RightHand, 1},
                                                   {LeftLeg, 0},  {Chest, 0}, {Chest, 1}, {RightLeg, 0},
                                                   {LeftLeg, 1},  {Chest, 2}, {Chest, 3}, {RightLeg, 1}};
            // IsMember keeps the index inside the table; any other number is treated as the first
            // slot on the back.
            return IsMember(place) ? slots[ToNumber(place)] : ModuleSlot{Back, 0};
        }
    }

    // ---- classes ----

    bool IsPack(EShopItem e)
    {
        return IsBetween(ToNumber(e), 100, ToNumber(EShopItem::ArchiPack));
    }

    bool IsBuilding(EBonus e)
    {
        return IsBetween(e, EBonus::ZBox, EBonus::SNormalizator);
    }

    bool IsBuildBonus(EBonus e)
    {
        return IsBuilding(e);
    }

    bool IsBuildBonus(EBuilding e)
    {
        // A building and its bonus have the same number, so the ranges of EBonus serve for
        // buildings too.
        return IsBuilding(ToBonus(e));
    }

    bool IsUnlock(EBonus e)
    {
        return IsBetween(e, EBonus::USturdySole, EBonus::UStasisSets);
    }

    bool IsSuper(EBonus e)
    {
        // SNormalizator closes this range and that of IsBuilding, so a bonus numbered after it is
        // in neither.
        return IsBetween(e, EBonus::SAnalyzer, EBonus::SNormalizator);
    }

    bool IsProgressBonus(EBonus e)
    {
        return e > EBonus::ZEnd;
    }

    // In force: PlayerBonuses::IsActive.
    bool IsActiveBonus(EBonus e)
    {
        return e > EBonus::ZBegin;
    }

    bool IsFlag(EBuilding e)
    {
        return e == EBuilding::Flag || IsBetween(e, EBuilding::FlagBox, EBuilding::FlagKey);
    }

    bool IsCapsule(EBuilding e)
    {
        // There is no lower end: whatever is numbered below TacticHarvester passes, the buildings
        // of IsTactic included.
        return e <= EBuilding::TacticHarvester;
    }

    bool IsLanding(EBuilding e)
    {
        return e <= EBuilding::LandingAegis;
    }

    bool IsTactic(EBuilding e)
    {
        return IsBetween(e, EBuilding::TacticOutpost, EBuilding::TacticHarvester);
    }

    bool IsUpgraded(EBuilding e)
    {
        // EcoPlate has to be taken out by hand because its number lies between the two ends.
        return IsBetween(e, EBuilding::DTurret, EBuilding::EcoRepair) && e != EBuilding::EcoPlate;
    }

    bool IsTurret(EBuilding e)
    {
        return e == EBuilding::DTurret || e == EBuilding::DTurretMinelayer || e == EBuilding::DTurretRailgun;
    }

    bool IsWall(EBuilding e)
    {
        return e == EBuilding::DTurretB || e == EBuilding::DLaserB || e == EBuilding::EcoPlate ||
               e == EBuilding::DForceField || e == EBuilding::DMetalWall;
    }

    bool IsStorage(ETerraTrigger e)
    {
        // Tank itself does not pass; every trigger numbered after it does, so a new one placed at
        // the end counts as a storage.
        return e > ETerraTrigger::Tank;
    }

    bool IsMain(ETerraReward e)
    {
        return e == ETerraReward::Person || IsBetween(e, ETerraReward::TacticOutpost, ETerraReward::TacticHarvester);
    }

    bool IsDemon(EMob e)
    {
        return IsBetween(e, EMob::DemonHenchman, EMob::DemonBug);
    }

    bool IsBossLogova(EMob e)
    {
        return e == EMob::BugBossSpider || e == EMob::EnemyBossSharp;
    }

    bool IsBossOrApostate(EMob e)
    {
        // The group comes from the table of mob ranges; a mob that no range covers has the group
        // None and does not pass.
        const auto group = GetGroup(e);
        return group == EPersonGoup::Boss || group == EPersonGoup::CastleBoss || group == EPersonGoup::Apostate;
    }

    bool IsDron(ECurrency e)
    {
        return IsBetween(e, ECurrency::DronYellow, ECurrency::DronBlue);
    }

    bool IsDron(EMob e)
    {
        return IsBetween(e, EMob::DronYellow, EMob::DronBlue);
    }

    // In force: PlayerDayliks::PriorityShowLimit.
    bool IsShowPriority(const Daylik& d)
    {
        // A smaller number ranks higher: 2 passes, 3 does not.
        return GetShowPriority(d) < 3;
    }

    int GetShowPriority(const Daylik& d)
    {
        return d.Type().ShowPriority;
    }

    // ---- counterparts ----

    EBuilding ToBuilding(EBonus e)
    {
        // The number is kept and not checked, so the bonus must be one that has a building;
        // IsBuilding can tell beforehand.
        return static_cast<EBuilding>(e);
    }

    EBonus ToBonus(EBuilding e)
    {
        return static_cast<EBonus>(e);
    }

    EArmorStructure ToArmorStructure(EElementStructure e)
    {
        // The cast relies on both enumerations numbering these structures alike; anything outside
        // the range becomes Metall.
        return IsBetween(e, EElementStructure::Metall, EElementStructure::CrystalPlastic)
                   ? static_cast<EArmorStructure>(e)
                   : EArmorStructure::Metall;
    }

    EBonus ToBonusFromAbility(EUseAbility e)
    {
        switch (e)
        {
        case EUseAbility::UskorTriggers: return EBonus::UskorTriggers;
        case EUseAbility::BDestroyMany: return EBonus::BDestroyMany;
        case EUseAbility::BClearTriggers: return EBonus::BClearTriggers;
        case EUseAbility::BDamageLaser: return EBonus::BDamageLaser;
        case EUseAbility::BHealBuildings: return EBonus::BHealBuildings;
        default: return EBonus::Outline;
        }
    }

    // Undoes ToBonusFromAbility for the five abilities listed there. Any other ability becomes
    // Outline there, and Outline comes back from here as BClearTriggers.
    EUseAbility ToAbilityFromBonus(EBonus e)
    {
        switch (e)
        {
        case EBonus::UskorTriggers: return EUseAbility::UskorTriggers;
        case EBonus::BDamageLaser: return EUseAbility::BDamageLaser;
        case EBonus::BHealBuildings: return EUseAbility::BHealBuildings;
        case EBonus::BDestroyMany: return EUseAbility::BDestroyMany;
        default: return EUseAbility::BClearTriggers;
        }
    }

    EReplica ToReplika(ETerraTrigger e)
    {
        // The T1 cases follow the first six rows of Finds, so a change there has to be made here
        // as well; the T3 finds have no replica and give None.
        switch (e)
        {
        case ETerraTrigger::Plant: return EReplica::T1ProtoBlood;
        case ETerraTrigger::Parasit: return EReplica::T1Poison;
        case ETerraTrigger::Radiant: return EReplica::T1Radiance;
        case ETerraTrigger::Grass: return EReplica::T1Energon;
        case ETerraTrigger::Radiacia: return EReplica::T1Ether;
        case ETerraTrigger::Nanits: return EReplica::T1TechDust;
        case ETerraTrigger::TerraGold: return EReplica::TerraGold;
        default: return EReplica::None;
        }
    }

    ECollection GetCollection(ETerraTrigger e)
    {
        const auto* find = std::ranges::find(Finds, e, &std::pair<ETerraTrigger, ECollection>::first);
        return find == std::end(Finds) ? ECollection::None : find->second;
    }

    ECollection GetCollection(const TerraTrigger& t)
    {
        return GetCollection(t.Type);
    }

    ETerraTrigger GetTrigger(ECollection e)
    {
        // The same table read from right to left. Each material stands in it once; if one had a
        // second row, that row would not be found from here.
        const auto* find = std::ranges::find(Finds, e, &std::pair<ETerraTrigger, ECollection>::second);
        return find == std::end(Finds) ? ETerraTrigger::None : find->first;
    }

    EMob ToMob(ECurrency e)
    {
        // Yellow is also the answer for currencies that are no dron, so a caller that must tell
        // them apart asks IsDron first.
        return e == ECurrency::DronBlue ? EMob::DronBlue : e == ECurrency::DronRed ? EMob::DronRed : EMob::DronYellow;
    }

    ECurrency ToCurrency(EMob e)
    {
        return e == EMob::DronBlue  ? ECurrency::DronBlue
               : e == EMob::DronRed ? ECurrency::DronRed
                                    : ECurrency::DronYellow;
    }

    ESlot GetSlotType(EOrderType e)
    {
        switch (e)
        {
        case EOrderType::Element:
        case EOrderType::Collection:
        case EOrderType::BlockMelt: return ESlot::Melt;
        case EOrderType::Ally:
        case EOrderType::Dron:
        case EOrderType::BlockDelivery: return ESlot::Delivery;
        default: return ESlot::None;
        }
    }

    EArmorPart GetArmorPart(EModuleInsertTo e)
    {
        // The right side stands for the pair; IsAllowedModuleByPlaceType is what accepts both
        // sides.
        switch (e)
        {
        case EModuleInsertTo::Hands: return EArmorPart::RightHand;
        case EModuleInsertTo::Legs: return EArmorPart::RightLeg;
        case EModuleInsertTo::Back: return EArmorPart::Back;
        default: return EArmorPart::Chest;
        }
    }

    EParamType GetParamType(EArmorPart e)
    {
        switch (e)
        {
        case EArmorPart::Back: return EParamType::BackHp;
        case EArmorPart::LeftHand: return EParamType::LeftArmHp;
        case EArmorPart::RightHand: return EParamType::RightArmHp;
        case EArmorPart::LeftLeg: return EParamType::LeftLegHp;
        case EArmorPart::RightLeg: return EParamType::RightLegHp;
        default: return EParamType::ChestHp;
        }
    }

    EArmorPart ToArmorPartNames(EParamType e)
    {
        // Searches by trying GetParamType on each part, so the two directions cannot drift apart.
        // A parameter that belongs to no part gives Chest.
        for (const auto part : ValuesOf<EArmorPart>())
            if (GetParamType(part) == e)
                return part;
        return EArmorPart::Chest;
    }

    EArmorPart GetModuleInsertPlace(EModulePlace e)
    {
        return SlotOf(e).Part;
    }

    int GetModuleInsertIndex(EModulePlace e)
    {
        return SlotOf(e).Index;
    }

    bool IsAllowedModuleByPlaceType(EModulePlace place, const BaseModule& module)
    {
        const auto part = SlotOf(place).Part;
        switch (module.InsertTo)
        {
        case EModuleInsertTo::Hands: return part == EArmorPart::LeftHand || part == EArmorPart::RightHand;
        case EModuleInsertTo::Legs: return part == EArmorPart::LeftLeg || part == EArmorPart::RightLeg;
        case EModuleInsertTo::Chest: return part == EArmorPart::Chest;
        // SlotOf gives Back for a place that is no member, so without IsMember such a place would
        // accept modules for the back.
        case EModuleInsertTo::Back: return part == EArmorPart::Back && IsMember(place);
        default: return false;
        }
    }

    // ---- numbers ----

    // In force: damage does not depend on the rarity.
    float GetRaretyMultiplier(ERarety e)
    {
        switch (e)
        {
        case ERarety::Rare: return 1.3f;
        case ERarety::Epic: return 1.6f;
        case ERarety::Legend: return 1.9f;
        default: return 1;
        }
    }

    int GetRaretyCostMultiplier(ERarety e)
    {
        // Each step of rarity costs three times the one before: 1, 3, 9, 27.
        switch (e)
        {
        case ERarety::Rare: return 3;
        case ERarety::Epic: return 9;
        case ERarety::Legend: return 27;
        default: return 1;
        }
    }

    float GetArmorPartCoef(EArmorPart e)
    {
        // The shares of the six parts add up to 1: twice 0.25, twice 0.1 and twice 0.15.
        switch (e)
        {
        case EArmorPart::Chest:
        case EArmorPart::Back: return 0.25f;
        case EArmorPart::LeftHand:
        case EArmorPart::RightHand: return 0.1f;
        case EArmorPart::LeftLeg:
        case EArmorPart::RightLeg: return 0.15f;
        default: return 0;
        }
    }

    // In force: DestroyRequest::GetDestroyCost, by the size.
    int GetDestroyCost(ETerraObject e)
    {
        switch (e)
        {
        case ETerraObject::RockBlue:
        case ETerraObject::Column: return 2;
        case ETerraObject::RockYellow: return 4;
        default: return 1;
        }
    }

    int GetGoldCost(EBonus e)
    {
        const auto& type = BonusData::Type(e);
        // The price of one unit times the amount: at 5 gold a unit, a Summ of 3 costs 15.
        return MainConstants::GetGoldCost(type.Currency) * type.Summ;
    }

    int GetCrystallCost(EBonus e)
    {
        const auto& type = BonusData::Type(e);
        return MainConstants::GetCrystalCost(type.Currency, type.Summ);
    }

    int GetMoveCost(EZvanie t, int time)
    {
        // The number of t and the time weigh the same: 2 and 3 give 5 * (2 + 3) + 5 = 30, and with
        // both at 0 the cost is still 5.
        return 5 * (ToNumber(t) + time) + 5;
    }

    std::string GetColor(EElementColor e)
    {
        switch (e)
        {
        case EElementColor::Blue: return "0000FF";
        case EElementColor::Red: return "FF0000";
        case EElementColor::Yellow: return "FFFF00";
        case EElementColor::BlueRed: return "FF00FF";
        case EElementColor::BlueYellow: return "00FF00";
        case EElementColor::RedYellow: return "FF8800";
        // A member without a case answers its name, so a caller should not count on hex digits for
        // every value.
        default: return NameOf(e);
        }
    }

    float GetBonus(const std::vector<DamageBonus>& bonuses, EPersonTarget target)
    {
        // Starting from 1 leaves the damage unchanged when no bonus applies or the list is empty;
        // matching bonuses multiply, so 1.5 and 2 together give 3.
        float product = 1;
        for (const auto& bonus : bonuses)
            if (HasAny(bonus.Targets, target))
                product *= bonus.Coef;
        return product;
    }

    ERarety Randomize(ERarety t)
    {
        // One roll decides, against rising thresholds: for Legend, 29 is Regular, 30 Rare, 60 Epic
        // and 90 Legend. The result is at most as rare as t, so Regular stays Regular.
        const int r = Util::Rand100();
        switch (t)
        {
        case ERarety::Legend:
            return r < 30 ? ERarety::Regular : r < 60 ? ERarety::Rare : r < 90 ? ERarety::Epic : ERarety::Legend;
        case ERarety::Epic: return r < 50 ? ERarety::Regular : r < 80 ? ERarety::Rare : ERarety::Epic;
        case ERarety::Rare: return r < 70 ? ERarety::Regular : ERarety::Rare;
        default: return ERarety::Regular;
        }
    }

    std::optional<AnyItem> GetReward(ETerraTrigger e)
    {
        // Amounts are rolled at every call, so a caller that shows the reward and then gives it
        // has to keep the first answer. Gold comes in tens: a roll of 97 makes 970.
        switch (e)
        {
        case ETerraTrigger::Tank: return AnyItem(EMob::Any, Util::Rand(5, 8));
        case ETerraTrigger::Storage: return AnyItem(ECurrency::DronRed, Util::Rand(9, 12));
        case ETerraTrigger::Eggs: return AnyItem(EBonus::PAddCitizens, 1);
        case ETerraTrigger::CristalsCollect: return AnyItem(ECurrency::Life, 2);
        case ETerraTrigger::FallenSoldier: return AnyItem(ECurrency::Gold, 10 * Util::Rand(90, 110));
        default: return std::nullopt;
        }
    }

    // Answers a reference into a static table, so a caller can set an address for the rest of the
    // run and every later call sees it.
    std::string& ServerAddress(EServerHosts serverHost)
    {
        // The number of the host is the index, so members other than PublicTest have to lie within
        // 0 to 5.
        static std::array<std::string, 6> addresses = {"localhost", "localhost", "localhost",
                                                       "localhost", "localhost", "localhost"};
        if (!IsMember(serverHost))
            throw std::out_of_range("serverHost: " + NameOf(serverHost));
        // The public test runs beside the development server.
        return addresses[serverHost == EServerHosts::PublicTest ? ToNumber(EServerHosts::Develop)
                                                                : ToNumber(serverHost)];
    }

    std::string GetServerConnectionHost(EServerHosts serverHost)
    {
        // Develop and PublicTest have one address and differ by the port alone: localhost:5055 and
        // localhost:5056 until another address is set.
        return ServerAddress(serverHost) + (serverHost == EServerHosts::PublicTest ? ":5056" : ":5055");
    }
}
