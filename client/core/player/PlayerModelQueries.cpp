/*
 * Answers questions about the player from the state that PlayerModel holds, and moves the tutorial
 * forward. Most answers are computed anew on each call, so they follow the latest profile, hero
 * and terra. Many of them read through a reference without testing it: the hero, the player or the
 * holding on the terra must be there before the call.
 */
#include <algorithm>

#include <fmt/format.h>

#include "client/battle/allies/AllyControlSystem.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/PlayerLinks.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/player/Player.h"
#include "common/player/progress/LeagueData.h"
#include "common/player/progress/TutorialOptoinsExt.h"
#include "common/player/rewards/Pyramida.h"
#include "common/protocol/Serialization.h"
#include "common/quests/persons/QuestPerson.h"
#include "common/quests/persons/QuestProfile.h"
#include "common/quests/tasks/Task.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/TextLocalExt.h"
#include "common/util/CLog.h"

namespace Trelvane::Client
{
    // ---- the tutorial ----

    bool PlayerModel::IsTutorial()
    {
        return TutorialOptoinsExt::IsTutorial(tutorialStep_);
    }

    // Relies on the order of the values in ETutorialStep: an equal or earlier step is dropped
    // without a message to the server.
    void PlayerModel::TrySetTutorialStep(ETutorialStep step)
    {
        if (step > tutorialStep_)
            SetTutorialStep(step);
    }

    // The server is told even if the step is the current one, since the test for equality sits in
    // SetTutorialStepLocal. The player's profile must have arrived.
    void PlayerModel::SetTutorialStep(ETutorialStep step)
    {
        ServerController::Game->SendTutorialStep(step);
        I->Player->Tutorial.TutorialStep = step; // what the server knows
        SetTutorialStepLocal(step);
    }

    void PlayerModel::SetTutorialStepLocal(ETutorialStep step)
    {
        if (step == tutorialStep_)
            return;
        // A step back is only logged for a player in the middle of the tutorial; it is still
        // carried out below.
        if (step < tutorialStep_ && IsPlayer && IsTutorial()) // a newcomer's story begins with his first hero
            CLog::Error(fmt::format("SetTutorialStep: {0}->{1}", NameOf(tutorialStep_), NameOf(step)));
        // Set before the event, so that listeners who ask TutorialStep() get the new step.
        tutorialStep_ = step;
        GameEvents::OnTutorialStep(step);
    }

    void PlayerModel::SetTutorialDialog(const std::string& dialog, EMob questPerson)
    {
        SetTutorialDialog(dialog, I->QuestProfile()->GetQuestPerson(questPerson));
    }

    void PlayerModel::SetTutorialDialog(const std::string& dialog, Ref<QuestPerson> questPerson)
    {
        const auto& persons = I->QuestProfile()->QuestPersons;
        // Without a given person the first one in the quest profile speaks; with no persons at all
        // the call does nothing.
        if (!questPerson && !persons.empty())
            questPerson = persons.front();
        if (questPerson)
            questPerson->SetNextDialog(dialog, true);
    }

    // ---- what follows from the state ----

    const std::string& PlayerModel::Id()
    {
        return I->Player->_id;
    }

    // Needs the holding on a terra, because Counters() reads through TerraPlayer without a test.
    int PlayerModel::TerraForce()
    {
        return I->Counters().TerraForce;
    }

    const Common::Location& PlayerModel::Location()
    {
        // The windows of tasks and missions open in the lobby too.
        return I->Terra ? I->Terra->GetLocation() : I->Player->GetLocation();
    }

    // 0 stands for no loaded terra.
    int PlayerModel::League() const
    {
        return Terra ? Terra->League : 0;
    }

    const Common::League& PlayerModel::GetLeague() const
    {
        return LeagueData::GetLeague(*Character);
    }

    // The hero must exist, but the profile returned may be null, so callers such as
    // IsFirstTaskCompleted test it.
    const Ref<Common::QuestProfile>& PlayerModel::QuestProfile() const
    {
        return Character->QuestProfile;
    }

    PlayerCounters& PlayerModel::Counters() const
    {
        return TerraPlayer->Counters;
    }

    // Makes an empty set on first use, so callers need no null test. The result refers to the
    // field itself and shows other buildings after SetBuildings.
    const Ref<PlayerBuildings>& PlayerModel::GetBuildings()
    {
        if (!buildings_)
            buildings_ = MakeRef<PlayerBuildings>();
        return buildings_;
    }

    std::vector<Ref<Building>> PlayerModel::GetBuildings(EBuilding id)
    {
        return GetBuildings()->GetAllBuildingsOfType(id);
    }

    Ref<Building> PlayerModel::Landing()
    {
        return GetBuildings()->Landing;
    }

    // The hero's id is part of the key, so each hero keeps a health of his own. Another form of
    // the key would lose sight of the values already stored.
    std::string PlayerModel::HealthPath() const
    {
        return "Health" + Character->_id;
    }

    int PlayerModel::GetMoney(ECurrency currency) const
    {
        return Player->Currencies.GetMoney(currency);
    }

    int PlayerModel::GetFreeSlotsCount(ESlot type) const
    {
        return TerraPlayer->Slots.GetFreeSlotsCount(type);
    }

    // With a limit of 10 and 7 drones held the answer is 3; it goes below zero when more are held
    // than the limit.
    int PlayerModel::GetDronsToFullLimit() const
    {
        return TerraPlayer->Drons.Limit - GetMoney(ECurrency::Drons);
    }

    bool PlayerModel::CheckPiramidReward(EBonus type) const
    {
        return Player->Pyramida && Player->Pyramida->HasReward(type);
    }

    bool PlayerModel::IsFirstTaskCompleted() const
    {
        // Character is tested first, since QuestProfile() reads through it.
        if (!Character || !QuestProfile())
            return false;
        const auto& tasks = QuestProfile()->TasksList;
        const auto first = std::ranges::find(tasks, 1, &Common::Task::Lvl);
        return first != tasks.end() && (*first)->IsCompleted();
    }

    bool PlayerModel::IsNewNameOk(const std::string& characterName) const
    {
        // An empty name counts as blank too, because nothing is found in it. The comparison after
        // this covers only the player's own heroes and is exact, so "Ann" and "ann" differ.
        const bool isBlank = characterName.find_first_not_of(" \t\r\n") == std::string::npos;
        return !isBlank && std::ranges::find(Player->Characters, characterName, &Common::Character::Name) ==
                               Player->Characters.end();
    }

    bool PlayerModel::TryUseDron(ECurrency dron, int needForm) const
    {
        if (TerraPlayer->Drons.GetDronType(dron).Form >= needForm)
            return true;
        // Forms count from zero in the code and from one on the screen: a needForm of 2 is shown
        // as 3.
        PlayerLinks::ShowReplicaSystem(fmt::format("{0} {1} {2} {3}", TextResource::Требуется,
                                                   TextLocalExt::LoadInfo(dron).Name, needForm + 1,
                                                   TextResource::Формы));
        return false;
    }

    int PlayerModel::GetBattlePotentialDelta(const Ref<BaseEquipment>& item)
    {
        // A null item gives a null cast and goes on as the right hand; the other overload then
        // answers 0.
        const bool isArmor = std::dynamic_pointer_cast<BaseArmor>(item) != nullptr;
        return GetBattlePotentialDelta(item, isArmor ? EEquipmentPlace::Armor : EEquipmentPlace::RightHand);
    }

    // What the hero's combat power would gain. The tried hero and item are copies: putting on changes both.
    int PlayerModel::GetBattlePotentialDelta(const Ref<BaseEquipment>& item, EEquipmentPlace place)
    {
        if (!item || !I->Character || !I->Character->Equipment)
            return 0;
        try
        {
            const auto hero = Serialization::DeepClone(I->Character);
            hero->Equipment->PutOn(Serialization::DeepClone(item), place);
            // Update stands between putting on and reading the power, so that the reading is taken
            // from the refreshed hero. If the power goes from 120 to 135, the answer is 15; a
            // weaker piece gives a negative number.
            hero->Update();
            return hero->GetBaseCP() - I->Character->GetBaseCP();
        }
        catch (const std::exception&)
        {
            // A failure while copying or putting on looks to the caller like an item that changes
            // nothing.
            return 0;
        }
    }

    std::string PlayerModel::DebugString()
    {
        // The allies may be absent and then count as 0, but Counters() below still needs the
        // holding on a terra.
        const auto allies = PlayerLinks::PlayerAllies ? PlayerLinks::PlayerAllies->Allies.size() : 0;
        return fmt::format("League={0}\nBuildings={1}\nAllies={2}/Counters={3}\n", LeagueData::CurrentLeague->Number,
                           GetBuildings()->CountAll(), allies, Counters().ToString());
    }
}
