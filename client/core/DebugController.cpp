/*
 * Copies the state of the world and of the profile into the component's own fields, where it can
 * be watched while the game runs. OnFrame sets the pace and calls ReadWorld and ReadProfile. Data
 * from the server takes another way: GetFromServer only asks for it, and Show puts a received
 * DebugData into the fields.
 */
#include "client/core/DebugController.h"

#include "base/Flags.h"
#include "base/Records.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/quests/DaylikTaskInformer.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "common/player/Player.h"
#include "common/protocol/EServerCommand.h"

namespace Trelvane::Client
{
    RECORDS(DebugController)

    void DebugController::OnStart()
    {
        I = this;
        // Switched off from the start; it has to be enabled before OnFrame does its work.
        SetEnabled(false);
    }

    void DebugController::OnFrame()
    {
        if (!second_.Frame())
            return;
        // fiveSeconds_ moves on only in frames that second_ lets through, and only while the flag
        // is set, so it counts passes of this line and not frames.
        if (GetFromServerInUpdate && fiveSeconds_.Frame())
            GetFromServer();
        ReadWorld();
        ReadProfile();
    }

    void DebugController::GetFromServer()
    {
        ServerController::Game->SendAddBonus(EServerCommand::DebugData);
    }

    void DebugController::Show(const DebugData& debug)
    {
        Terra = debug.Terra;
        Buildings.clear();
        // Each pair is a copy on purpose: the empty entries are erased and the rest is moved away,
        // while the received data stays const.
        for (auto [owner, buildings] : debug.Buildings)
        {
            std::erase(buildings, nullptr);
            Buildings.push_back(PlayerBuildings(owner, std::move(buildings)).GetDebug());
        }
    }

    void DebugController::ReadWorld()
    {
        Persons = PersonList::I().All;
        Fractions = PersonList::I().Fractions;
        TargetDebug = DaylikTaskInformer::ActiveTaskTarget;
        TargetsDebug = ChapterController::Targets;
        PlayerPlace = PlayerLinks::Place;
        PlayerPerson = PlayerLinks::PlayerPerson;
        TerraUnderPlayer = PlayerLinks::GetTerraUnderPlayer();
        // Cleared when there is no land under the player, so that the data of the last one doesn't
        // linger.
        TerraData = TerraUnderPlayer ? TerraUnderPlayer->Data : nullptr;
    }

    void DebugController::ReadProfile()
    {
        // Read before the test, so it stays current even without a player; the fields below then
        // keep their last values.
        TutorialStep = PlayerModel::TutorialStep();
        if (!PlayerModel::I || !PlayerModel::I->Player)
            return;
        const auto& player = *PlayerModel::I->Player;
        TutorialStepServer = player.Tutorial.TutorialStep;
        TutorialExpress = FlagsNameOf(player.Tutorial.Addition);
        Unlocks.clear();
        for (const auto& unlock : player.Unlock.Bonuses)
            Unlocks += (Unlocks.empty() ? "" : "\n") + unlock.ToString();
    }
}
