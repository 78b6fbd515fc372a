/*
 * Turns the player's wishes into messages to the server, most of them without waiting for or
 * reading an answer. A few requests are first checked against the local state, so that pointless
 * ones are not sent, and some show a note or raise an event at once. SaveHealth is the exception:
 * it writes to the device's preferences and sends nothing.
 */
#include <algorithm>

#include <fmt/format.h>

#include "client/battle/units/HeroHealth.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/ShowInfoExt.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/PlayerLinks.h"
#include "common/equipment/abilities/EAbility.h"
#include "common/equipment/modules/BaseElementType.h"
#include "common/player/heroes/Character.h"
#include "common/player/heroes/HeroTypeData.h"
#include "common/protocol/EServerCommand.h"
#include "common/protocol/Serialization.h"
#include "common/quests/persons/QuestProfile.h"
#include "common/quests/tasks/Task.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/CLog.h"
#include "platform/files/Preferences.h"

namespace Trelvane::Client
{
    namespace
    {
        // The last force at which nothing more is asked for: at 8 IncreaseAllyForce still sends,
        // at 9 it does not.
        constexpr int MostTerraForce = 9;
    }

    void PlayerModel::RequestProfile()
    {
        Log::ShowLog("Request player profile + inventory", true);
        ServerController::Game->SendGetProfile();
        ServerController::Game->SendGetInventory();
    }

    void PlayerModel::CreateCharacter(const std::string& name, EMob hero, EHeroClass characterClass,
                                      EStartHeroBonus bonus)
    {
        Log::ShowLog("Send create character: " + name, true);
        // The race is looked up from the hero type, so a caller cannot pass a pair that disagrees.
        // The current tutorial step goes along with the request.
        const auto race = HeroTypeData::GetHeroType(hero).Race;
        ServerController::Game->SendCreateCharacter(name, race, hero, characterClass, bonus, TutorialStep());
    }

    void PlayerModel::RemoveCharacter(const std::string& name)
    {
        Log::ShowLog("Remove character: " + name, true);
        ServerController::Game->SendRemoveCharacter(name);
    }

    void PlayerModel::GetElementsOrder()
    {
        Log::ShowLog("Request elements orders", true);
        ServerController::Game->SendGetElementsOrder();
    }

    void PlayerModel::BuyElement(const BaseElementType& element, int value)
    {
        Log::ShowLog(fmt::format("Try buy element: {0}; count: {1}", element.ToString(), value), true);
        // The sign picks the direction and the server gets a count without it: 3 buys three, -3
        // sells three.
        if (value < 1)
            ServerController::Game->SendSellElement(element._id, -value, false);
        else
            ServerController::Game->SendBuyElement(element._id, value);
        // Listeners get the value with its sign and are told right after sending, before any
        // answer.
        GameEvents::OnBuySellElement(element, value);
    }

    void PlayerModel::AddAbility(int position, EAbility ability)
    {
        ServerController::Game->SendAddAbilityToCharacter(ability, position);
        // The note over the hero appears as soon as the request is sent, so it does not prove that
        // the server agreed.
        ShowInfoExt::ShowHitInfo(PlayerLinks::PlayerPerson, fmt::format("{0}: {1}", NameOf(ability), position));
    }

    void PlayerModel::RemoveAbility(EAbility ability)
    {
        ServerController::Game->SendRemoveAbilityFromCharacter(ability);
        ShowInfoExt::ShowHitInfo(PlayerLinks::PlayerPerson, "-" + NameOf(ability));
    }

    void PlayerModel::AddClass(EHeroClass classType)
    {
        ServerController::Game->SendAddClassToCharacter(classType);
    }

    // Needs the holding on a terra. The counter is not raised here, only read.
    void PlayerModel::IncreaseAllyForce()
    {
        if (Counters().TerraForce < MostTerraForce)
            ServerController::Game->SendAddTerraForce();
    }

    void PlayerModel::AddCapsulePoint()
    {
        ServerController::Game->SendAddBonus(EServerCommand::CapsulePoint);
    }

    void PlayerModel::SendCreateArmor(const BaseCustomReciept& recipe)
    {
        Log::ShowLog("Send create armor", true);
        ServerController::Game->SendCreateArmor(recipe);
    }

    void PlayerModel::SendTaskCompleteIfExists(ETask type, ETaskStatus status)
    {
        // The quest profile may be missing, but a hero must be selected, since QuestProfile()
        // reads through him.
        if (!QuestProfile())
            return;
        // One unfinished task of this type is enough, and one message goes out however many match.
        // If all of them are completed, nothing is sent.
        if (std::ranges::any_of(QuestProfile()->TasksList,
                                [&](const auto& task) { return task->Type == type && !task->IsCompleted(); }))
            ServerController::Game->SendTaskComplete(type, status);
    }

    void PlayerModel::SaveHealth(const HeroHealth& heroHealth)
    {
        // HealthPath() builds the key from the hero's id, so without a hero there is no place to
        // save to.
        if (!Character)
            return CLog::Error("No hero to SaveHealth: ");
        Preferences::SetText(HealthPath(), Serialization::ToJsonMin(heroHealth));
    }
}
