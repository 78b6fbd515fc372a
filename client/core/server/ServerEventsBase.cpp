/*
 * Keeps the player's holding and its buildings in step with the server. Most rows put their record
 * into TerraPlayer and then raise a delegate, while buildings, walls and research go through
 * BuildingList. Where listeners want to know what changed, the handler swaps the new record in
 * first and compares it with the old one it got back. A whole TerraPlayer runs through the same
 * comparisons before the rest is copied, so citizens and allies are announced alike whether they
 * come alone or with the holding.
 */
#include <algorithm>

#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/buildings/BuildingList.h"
#include "client/battle/reverse/ReverseAttackSystem.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/player/ReportsSaver.h"
#include "client/core/server/ServerEvents.h"
#include "client/toolkit/EBuildingAction.h"
#include "client/toolkit/GameEvents.h"
#include "common/player/bonuses/ArtBonuses.h"
#include "common/protocol/results/ListContainer.h"
#include "common/protocol/results/Templates.h"
#include "common/quests/goals/PlayerGoals.h"
#include "common/quests/goals/PlayerProgressTree.h"
#include "common/quests/goals/PlayerTargets.h"
#include "common/social/SocialPerson.h"
#include "common/terra/buildings/BaseBuildings.h"
#include "common/terra/buildings/BuildingComand.h"
#include "common/terra/buildings/BuildingTemplate.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/terra/holding/ResearchBlock.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/CLog.h"

namespace Trelvane::Client
{
    namespace
    {
        // Losses are told too, as negative numbers; only a change of zero is kept quiet.
        void TellPersons(EAchiverPersons persons, int add)
        {
            if (add != 0)
                GameEvents::OnAchiverPersons(persons, add);
        }

        void UpdateCounters(const ServerEvent& e, const PlayerCounters& now)
        {
            // The new counters are in the model before the first listener runs, and the old ones
            // come back for the comparison. Citizens going from 10 to 13 tell +3, officers from 4
            // to 3 tell -1.
            const auto old = std::exchange(e.Model.TerraPlayer->Counters, now);
            TellPersons(EAchiverPersons::PersonCitizen, now.Citizens - old.Citizens);
            TellPersons(EAchiverPersons::PersonLoyalist, now.Loyalists - old.Loyalists);
            TellPersons(EAchiverPersons::PersonOfficer, now.Officers - old.Officers);
            e.Game.OnUpdateCounters();
        }

        void ChangeAllies(const ServerEvent& e, const PlayerAllies& now)
        {
            const auto old = std::exchange(e.Model.TerraPlayer->Allies, now);
            for (const auto& ally : now.Allies)
            {
                // An ally who was not there before is counted from zero: if he comes with 5, a
                // change of 5 is told, but no new level. One who is missing from the new list is
                // told by the closing delegate alone.
                const auto was = old.GetAlly(ally->Id);
                const int change = ally->GetAll() - (was ? was->GetAll() : 0);
                // Level and number are judged apart, so one ally can raise both events, the level
                // first.
                if (was && was->Lvl != ally->Lvl)
                    GameEvents::OnLevelAlly(ally);
                if (change != 0)
                    GameEvents::OnUpdateAlly(ally, change);
            }
            e.Game.OnUpdateAllies();
        }

        // Only a new level is told dron by dron; other differences reach listeners just through
        // the delegate at the end.
        void ChangeDrons(const ServerEvent& e, const PlayerDrons& now)
        {
            const auto old = std::exchange(e.Model.TerraPlayer->Drons, now);
            for (size_t i = 0; i < now.Drons.size(); ++i)
                if (now.Drons[i].Lvl != old.Drons[i].Lvl)
                    GameEvents::OnLevelDron(MakeRef<PlayerDron>(now.Drons[i]));
            e.Game.OnUpdateDrons();
        }

        void UpdateReverseAttack(const PlayerReverseAttacks& attacks)
        {
            // The attack system is there only at times, but the report is saved either way.
            if (ReverseAttackSystem::I)
                ReverseAttackSystem::I->OnLoad(attacks);
            ReportsSaver::AddReversReport(attacks);
        }

        // A holding of another map or player, such as one that comes before its map, changes nothing at all.
        void TakeTerraPlayer(const ServerEvent& e, const TerraPlayer& now)
        {
            auto& holding = *e.Model.TerraPlayer;
            if (now._id != holding._id)
                return CLog::Error("TerraPlayer of another: " + now._id + ", here: " + holding._id);
            // Both compare with what the holding still has, so they must run before CopyFrom;
            // after it the old and new values would be equal and no change would be told.
            ChangeAllies(e, now.Allies);
            UpdateCounters(e, now.Counters);
            holding.CopyFrom(now);
            // From here on the whole holding is new, so the delegates that carry nothing can be
            // raised in turn.
            e.Game.OnUpdateSlots();
            e.Game.OnUpdateDrons();
            e.Game.OnUpdateProgressTree();
            // Passes the holding's own plan, as it stands after the copy.
            UpdateReverseAttack(holding.Reverse);
        }

        void TakeBuilding(const ServerEvent& e, const BuildingComand& command)
        {
            // The list takes the change first, so listeners of the delegate already find the
            // building in its new state.
            BuildingList::I().OnChanges(command.Building, command.Action);
            e.Game.OnBuildingEvent(command);
        }

        void TakeResearchBlock(const ServerEvent& e, const ResearchBlock& block)
        {
            // A refused block is only logged; what follows still runs.
            if (const auto failure = e.Model.TerraPlayer->SetBlock(block))
                CLog::Error("SetBlock: " + failure->Text);
            // Other blocks leave the buildings as they are, so there is nothing to refresh.
            if (block.Id != EResearchBlock::Building)
                return;
            const auto buildings = e.Model.GetBuildings()->BuildingsList; // a copy: listeners may build
            for (const auto& building : buildings)
            {
                // A building may have no view at the moment. It is then still reported as updated,
                // only without the refresh of its person.
                if (auto* view = BuildingExt::GetView(*building))
                    view->ReinitPerson(); // the research lets it do more
                BuildingList::I().OnChanges(building, EBuildingAction::Update);
            }
        }

        void TakeTemplate(const ServerEvent& e, const BuildingTemplate& buildings)
        {
            // Without a building model the template is not kept here, but the delegate passes it
            // on all the same.
            if (auto* all = BuildingList::I().Model)
                all->AddTemplate(buildings);
            e.Game.OnBuildingTemplate(buildings);
        }

        void TakeGoal(const ServerEvent& e, const Ref<Goal>& goal)
        {
            // Changes one goal within the set, which is made first if the holding has none. Two
            // delegates follow: one for those who watch this goal, one for those who show them
            // all.
            MadeSure(e.Model.TerraPlayer->Goals).Change(*goal);
            e.Game.OnUpdateGoal(goal);
            e.Game.OnUpdateGoals();
        }
    }

    EventRows ServerEvents::Base()
    {
        // clang-format off
        return {
            {EventCode::TerraPlayer,   With<TerraPlayer>(TakeTerraPlayer)},
            {EventCode::Counters,      With<PlayerCounters>(UpdateCounters)},
            {EventCode::Allies,        With<PlayerAllies>(ChangeAllies)},
            {EventCode::Drons,         With<PlayerDrons>(ChangeDrons)},
            {EventCode::Slots,         With<PlayerSlots>([](auto& e, auto& slots)
            {
                e.Model.TerraPlayer->Slots = slots;
                e.Game.OnUpdateSlots();
            })},
            {EventCode::ProgressTree,  With<Ref<PlayerProgressTree>>([](auto& e, auto& tree)
            {
                e.Model.TerraPlayer->ProgressTree = tree;
                e.Game.OnUpdateProgressTree();
            })},
            {EventCode::Targets,       With<Ref<PlayerTargets>>([](auto& e, auto& targets)
            {
                e.Model.TerraPlayer->Targets = targets;
                e.Game.OnUpdateTargets();
            })},
            {EventCode::Goals,         With<Ref<PlayerGoals>>([](auto& e, auto& goals)
            {
                // Replaces the whole set, unlike the Goal row, which changes a single one in it.
                e.Model.TerraPlayer->Goals = goals;
                e.Game.OnUpdateGoals();
            })},
            {EventCode::Goal,          With<Ref<Goal>>(TakeGoal)},
            {EventCode::ArtBonuses,    With<Ref<ArtBonuses>>([](auto& e, auto& bonuses)
            {
                e.Model.TerraPlayer->ArtBonuses = bonuses;
                e.Game.OnUpdateArtBonuses();
            })},
            {EventCode::ReverseAttack, With<PlayerReverseAttacks>([](auto& e, auto& attacks)
            {
                // Without the attack system nobody else would put the plan into the holding, so it
                // is stored here; the call below then only saves the report.
                if (!ReverseAttackSystem::I) // else it compares the new plan with the old one
                    e.Model.TerraPlayer->Reverse = attacks;
                UpdateReverseAttack(attacks);
            })},

            {EventCode::Building,      With<BuildingComand>(TakeBuilding)},
            {EventCode::BuildingWall,  With<ListContainer<Ref<Building>>>([](auto&, auto& walls) { BuildingList::I().SetWalls(walls.List); })},
            {EventCode::ResearchLine,  With<Ref<ResearchLine>>([](auto& e, auto& line)
            {
                // The line is set up in the building list before anybody hears of it.
                BuildingList::I().InitResearchs(line);
                e.Game.OnUpdateResearch(line);
            })},
            {EventCode::ResearchBlock, With<ResearchBlock>(TakeResearchBlock)},
            {EventCode::Templates,     Tell(&GameClient::OnTemplates)},
            {EventCode::Template,      With<BuildingTemplate>(TakeTemplate)},
        };
        // clang-format on
    }
}
