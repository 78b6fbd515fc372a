/*
 * Sets up and keeps what one player has on one map. Joining fills the counters, goals, first
 * allies and drone timer, partly from the player's own bonuses and character, while Init derives
 * slots, lines and limits from the capsules he owns. Research blocks are reached through one
 * lookup by kind, and gold prices follow from the open form, the currency and the league. The cell
 * count and the progress tree belong together: the count is set first, then the tree is extended
 * from it.
 */
#include "common/terra/holding/TerraPlayer.h"

#include <algorithm>
#include <stdexcept>

#include "base/Rounding.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/EquipmentFactory.h"
#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/bonuses/ArtBonuses.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/bonuses/EStartMapBonus.h"
#include "common/player/heroes/Character.h"
#include "common/player/progress/LeagueData.h"
#include "common/player/rewards/EWinResult.h"
#include "common/player/shop/StarterPack.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/goals/PlayerGoals.h"
#include "common/quests/goals/PlayerProgressTree.h"
#include "common/quests/goals/PlayerTargets.h"
#include "common/social/PlayerSocialism.h"
#include "common/terra/Location.h"
#include "common/terra/MobTypeList.h"
#include "common/terra/TerraForce.h"
#include "common/terra/TerrainDataDescription.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/buildings/BuildingType.h"
#include "common/terra/buildings/CapsulesConstants.h"
#include "common/util/CLog.h"

namespace Trelvane::Common
{
    // Makes the referenced parts at once. The joining constructor delegates here because
    // SetNewTerra uses Targets, Dayliks and Goals without checking them. Records stays empty.
    TerraPlayer::TerraPlayer()
        : Targets(MakeRef<PlayerTargets>()),
          Goals(MakeRef<PlayerGoals>()),
          Dayliks(MakeRef<PlayerDayliks>()),
          ProgressTree(MakeRef<PlayerProgressTree>()),
          Social(MakeRef<PlayerSocialism>()),
          ArtBonuses(MakeRef<Common::ArtBonuses>())
    {
    }

    // ---- joining a map ----

    TerraPlayer::TerraPlayer(Player& player, const TerraPos& startPos, const std::string& terraId) : TerraPlayer()
    {
        _id = player._id;
        // Without a current character League and Hero are not filled in here.
        if (const auto hero = player.GetCurrentCharacter())
        {
            Counters.League = hero->League;
            Hero = hero->HeroType;
        }
        SetNewTerra(startPos, terraId, player);

        // The tree starts as for one cell, though none is held yet.
        Counters.TerraCount = 1;
        ProgressTree->AppendTree(*this, player);
        // Back to 0, since CaptureTerra adds the first cell itself.
        Counters.TerraCount = 0;
        // The reward is cut to whole seconds before it shortens the interval: 12.9 takes off 12.
        Counters.CitizensAddInterval =
            Times::AddCitizenBaseSeconds - ToIntTruncated(player.Results.GetCitizenTimeRewards(0));
    }

    void TerraPlayer::SetNewTerra(const TerraPos& startPos, const std::string& terraId, Player& player)
    {
        constexpr int firstPrisoners = 2;
        constexpr int firstGoals = 4;
        constexpr int firstDays = 5;

        TerraId = terraId;
        StartPosition = startPos;
        Counters.SetNewTerra();
        CLOG(Info, "Counters.Officers");
        Targets->SetNewTerra();

        Allies.AddNewAlly(EMob::AllyPrisoner, 0, PlayerAllies::NotInSlot)->Add(firstPrisoners);
        Allies.NextAdd = Times::After(Allies.AddIterval);

        // Each such bonus takes a fifth off the interval; a fifth of it stays.
        const auto improved = static_cast<float>(player.Achivements.GetCount(EStartMapBonus::ImprovedPlant));
        // Two bonuses leave 0.6 of the time, four or more leave 0.2. NextAdd is counted from the
        // new interval, so this has to come first.
        Drons.AddIterval = ToIntTruncated(std::max(improved * -0.2F + 1, 0.2F) * Times::AddDronSeconds);
        Drons.NextAdd = Times::After(Drons.AddIterval);

        Dayliks->GenerateFractions();
        if (player.Rating.Days.Max <= firstDays)
        {
            Dayliks->SpeedUps = MainConstants::FirstStartDaylikSpeedups;
            // Changes the player's own character, not this map's data: the tutorial armour
            // replaces what is worn.
            if (const auto hero = player.GetCurrentCharacter(); hero && hero->Equipment)
                hero->Equipment->Armor = EquipmentFactory::CreateTutorArmor();
        }
        Goals->Add(firstGoals);
    }

    void TerraPlayer::CopyFrom(const TerraPlayer& received)
    {
        // Checked before the first assignment, so a mismatch leaves this object as it was.
        if (received._id != _id)
            throw std::invalid_argument("PlayerId != tp.PlayerId: " + _id + "/" + received._id);
        // Parts held by Ref are shared with the received object afterwards, not cloned. ArtBonuses
        // and Changed are not taken over, and a new field has to be added here to come along with
        // the rest.
        TerraId = received.TerraId;
        StartPosition = received.StartPosition;
        Counters = received.Counters;
        Slots = received.Slots;
        Drons = received.Drons;
        Allies = received.Allies;
        Researches = received.Researches;
        Dayliks = received.Dayliks;
        ProgressTree = received.ProgressTree;
        Hero = received.Hero;
        Reverse = received.Reverse;
        Records = received.Records;
        Targets = received.Targets;
        Goals = received.Goals;
        Social = received.Social;
    }

    // ---- what the capsules give ----

    void TerraPlayer::Init(const std::vector<Ref<Building>>& buildings, const Player& player)
    {
        constexpr int maxLinesOfCapsules = 2, maxSlotsOfCapsules = 4;
        std::vector<Ref<Building>> capsules;
        // The list may hold other kinds of building and other owners; what follows counts only
        // this player's capsules.
        std::ranges::copy_if(buildings, std::back_inserter(capsules), [this](const auto& building)
                             { return building->IsOwnedBy(_id) && building->IsCapsule(); });
        const auto count = [&](bool (*gives)(const Building&))
        {
            return static_cast<int>(
                std::ranges::count_if(capsules, [gives](const auto& capsule) { return gives(*capsule); }));
        };

        // One more than there is room for would cost him deliveries.
        const int deliveries = count(&CapsulesConstants::IsSlotDelivery), melts = count(&CapsulesConstants::IsSlotMelt);
        // With 2 deliveries and 1 melt the pack's slot still fits; with 2 and 2 it is left out.
        const bool hasPackSlot = StarterPack::IsRunning(player) && deliveries + melts < maxSlotsOfCapsules;
        Slots.InitSlots(deliveries + (hasPackSlot ? StarterPack::Slots : 0), melts,
                        player.Achivements.GetCount(EStartMapBonus::AcceleratedElements));
        // One line is there without any capsule, and capsules add at most two: five of them still
        // give 3 lines.
        Allies.Lines = std::min(count(&CapsulesConstants::IsLineAlly), maxLinesOfCapsules) + 1;
        Drons.Lines = std::min(count(&CapsulesConstants::IsLineDron), maxLinesOfCapsules) + 1;
        UpdateResourceLimits(capsules, player);
    }

    // Each call starts over from the pack's share, or from 0, so repeating it does not add up.
    // Owners are not checked here.
    void TerraPlayer::UpdateResourceLimits(const std::vector<Ref<Building>>& capsules, const Player& player)
    {
        // Added once for each landing and once for each TacticPlant: two such bonuses with one
        // landing and one plant give 20 drones more.
        const int packDrones = 5 * player.Achivements.GetCount(EStartMapBonus::PackDrones);
        const bool hasStarterPack = StarterPack::IsRunning(player);
        Allies.Limit = hasStarterPack ? StarterPack::Allies : 0;
        Drons.Limit = hasStarterPack ? StarterPack::Drones : 0;
        for (const auto& capsule : capsules)
        {
            if (capsule->IsLanding())
            {
                Allies.Limit += CapsulesConstants::LandingAllyLimit(*capsule);
                Drons.Limit += CapsulesConstants::LandingDronLimit(*capsule) + packDrones;
            }
            else if (capsule->Id == EBuilding::TacticOutpost)
                Allies.Limit += CapsulesConstants::OutpostAdditionAllyLimit(*capsule);
            else if (capsule->Id == EBuilding::TacticPlant)
                Drons.Limit += CapsulesConstants::ZavodAdditionDronLimit(*capsule) + packDrones;
        }
    }

    const TerraForce& TerraPlayer::GetTerraForce() const
    {
        return TerraForce::Get(Counters.TerraForce);
    }

    int TerraPlayer::GetFreeAllyBattlePlaces(const Player& player, const Location& location) const
    {
        // Falls below 0 when more allies are in battle than there are places.
        return GetTerraForce().Force + location.DopAllies + player.Achivements.GetCount(EStartMapBonus::Mercenaries) -
               Allies.CountInBattle();
    }

    // ---- research ----

    ResearchBlock* TerraPlayer::FindBlock(EResearchBlock type)
    {
        // The pointers lead into this player's own Allies, Drons and Researches: writing through
        // them changes the player, and they must not outlive him.
        switch (type)
        {
        case EResearchBlock::Ally: return &Allies.Block;
        case EResearchBlock::Dron: return &Drons.Block;
        case EResearchBlock::Building: return &Researches.Block;
        default: return nullptr;
        }
    }

    ResearchBlock& TerraPlayer::GetBlock(EResearchBlock type)
    {
        if (auto* block = FindBlock(type))
            return *block;
        throw std::invalid_argument("ResearchBlock: " + NameOf(type));
    }

    std::optional<Failure> TerraPlayer::SetBlock(const ResearchBlock& block)
    {
        // The block's own Id picks where it goes, so a drone block cannot land on the allies. A
        // failure leaves everything as it was.
        auto* own = FindBlock(block.Id);
        if (!own)
            return Failure{"ResearchBlock: " + block.ToString()};
        *own = block;
        return std::nullopt;
    }

    // ---- prices in gold ----

    int TerraPlayer::GetCurrencyCost(ECurrency currency) const
    {
        // Drone currencies are priced by the player's own drone type and his league, the others by
        // the currency alone.
        const bool isDron = std::ranges::find(PlayerDrons::DronTypes, currency) != PlayerDrons::DronTypes.end();
        return isDron ? Drons.GetDronType(currency).GetBuyPrice(Counters.League) : MainConstants::GetGoldCost(currency);
    }

    int TerraPlayer::GetBuildingCost(EBuilding building) const
    {
        const auto* type = BuildingTypeData::Type(building);
        if (!type)
            return 0;
        // The open form sets the price, not the one the player has selected.
        const int form = Researches.GetResearchLine(building)->GetOpenForm();
        // A cost of 20 units at 3 gold each gives 60.
        return type->GetCost(form) * GetCurrencyCost(type->Currency);
    }

    int TerraPlayer::GetBuildingUpCost(EBuilding building) const
    {
        const auto* type = BuildingTypeData::Type(building);
        if (!type)
            return 0;
        // On a line without records GetOpenResearch makes the first one, so asking for a price can
        // change the line although this method is const.
        const auto line = Researches.GetResearchLine(building);
        const int form = line->GetOpenForm();
        return MainConstants::GetUpgradeGoldCost(form, line->GetOpenResearch()->Up, type->GetGoldCost(form));
    }

    int TerraPlayer::GetAllyCost(EMob id) const
    {
        const auto ally = Allies.GetAlly(id);
        // An ally that the player has is priced from its own record, another one from its type.
        return ally ? ally->GetBuyPrice(Counters.League)
                    : MobTypeList::GetMobType(id).GetBuyPrice(Counters.League, 0, 0);
    }

    // ---- deeds ----

    QuestPersonTargets* TerraPlayer::AddQuestPersons(int add)
    {
        return Dayliks->AddQuestPersons(Counters.GetLeague().MaxLevel(), add);
    }

    void TerraPlayer::CaptureTerra(TerrainDataDescription& terra, Player& player)
    {
        // The count goes up before AppendTree, because the tree depends on it; the cell gets its
        // owner last.
        if (Counters.AddTerraCount(1))
            Reverse.Waves = 0;
        ProgressTree->AppendTree(*this, player);
        terra.SetOwnerCapture(_id);
    }

    std::vector<Count<EWinResult>> TerraPlayer::GetResults(bool mission) const
    {
        std::vector<Count<EWinResult>> results;
        // The assignment replaces the whole list, so it has to stay ahead of the targets added
        // below. A mission gives six entries, otherwise there are three.
        if (mission)
            results = {{EWinResult::Enemies, Counters.Enemies},
                       {EWinResult::Buildings, Counters.Buildings},
                       {EWinResult::Loyalists, Counters.Loyalists}};
        results.push_back({EWinResult::Main, Targets->TargetMain});
        results.push_back({EWinResult::Save, Targets->TargetSave});
        results.push_back({EWinResult::Explore, Targets->TargetExplore});
        return results;
    }

    std::optional<Count<EWinResult>> TerraPlayer::GetResults(EBonus bonus) const
    {
        switch (bonus)
        {
        case EBonus::DaylikXpAlly: return {{EWinResult::Enemies, Counters.Enemies}};
        case EBonus::DaylikXpDron: return {{EWinResult::Buildings, Counters.Buildings}};
        // Loyalists carries the completed dayliks here, not Counters.Loyalists as in the other
        // overload.
        case EBonus::DaylikXpBuilding: return {{EWinResult::Loyalists, Dayliks->Completed}};
        default: return std::nullopt;
        }
    }
}
