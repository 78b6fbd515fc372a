/*
 * Sends the requests for allies, drones, melting and battle, and keeps part of the local state in
 * step with them. Besides sending, several methods write a log line or raise a game event so that
 * other client code can react at once. Ally selection, ally experience, kills and wins also touch
 * PlayerModel, which must be filled before those calls. Kills and wins further depend on
 * PlayerLinks::ImmortalEnd, which is compared with Times::Now to decide whether they count
 * locally.
 */
#include <fmt/format.h>

#include "client/battle/units/Person.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/start/Parameters.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/PlayerLinks.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/goods/AnyItem.h"
#include "common/player/goods/PlayerCollection.h"
#include "common/player/heroes/Character.h"
#include "common/player/heroes/PlayerSkill.h"
#include "common/player/rewards/BattleResult.h"
#include "common/player/rewards/Lootbox.h"
#include "common/player/rewards/LootboxInfo.h"
#include "common/protocol/EMeltType.h"
#include "common/protocol/requests/BossComand.h"
#include "common/protocol/requests/PersonKillRequest.h"
#include "common/protocol/requests/UseAbiCommand.h"
#include "common/terra/TerraBoss.h"
#include "common/terra/holding/PlayerAlly.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/EPersonGoup.h"
#include "common/util/EnumsExtensions.h"

namespace Trelvane::Client
{
    // ---- allies, drones, melting orders and collections ----

    void GameClient::SendSelectAlly(EMob ally, int slot)
    {
        // The ally must be added locally first, because SendBuyAlly reads Id, Form and Slot from
        // the returned object. Passing 0 there sends an order with Quantity 0 and raises no buy or
        // sell event, leaving OnSelectAlly as the one event raised here.
        const auto added = PlayerModel::I->TerraPlayer->Allies.AddNewAlly(ally, 0, slot);
        SendBuyAlly(added, 0);
        GameEvents::OnSelectAlly(added);
    }

    void GameClient::SendBuyAlly(const Ref<PlayerAlly>& selectedAlly, int value)
    {
        SendKeyed(Op::OrderAlly, {{Key::Id, Int(selectedAlly->Id)},
                                  {Key::Stars, selectedAlly->Form},
                                  {Key::Position, selectedAlly->Slot},
                                  {Key::Quantity, value}});
        // Zero marks a plain selection, not a trade. A value of 3 or -3 raises the event, while 0
        // skips it; the request has gone out in each case.
        if (value != 0)
            GameEvents::OnBuySellAlly(selectedAlly, value);
        Log::ShowLog(fmt::format("Try buy ally: {0}; count: {1}", selectedAlly->ToString(), value), true);
    }

    void GameClient::SendChangeAllyCount(EMob selectedAlly, int value)
    {
        SendOperation(selectedAlly, value, Op::ChangeAllyCount);
        Log::ShowLog(fmt::format("Try change ally count: {0}; count: {1}", NameOf(selectedAlly), value), true);
    }

    void GameClient::SendAddAlly(EMob selectedAlly, int value)
    {
        SendOperation(selectedAlly, value, Op::AddAlly);
        Log::ShowLog(fmt::format("Try add ally: {0}; count: {1}", NameOf(selectedAlly), value), true);
    }

    void GameClient::SendAllyKilled(EMob allyId, int count)
    {
        SendOperation(allyId, count, Op::AllyKilled);
    }

    // Shared by the three ally count methods above, which differ in operation code and logging.
    // The overload for craft elements takes a string id and an extra flag, so the argument list
    // decides which one is called.
    void GameClient::SendOperation(EMob id, int value, OperationCode operation)
    {
        SendKeyed(operation, {{Key::Id, Int(id)}, {Key::Quantity, value}});
    }

    void GameClient::SendSetAllyExperience(const Ref<PlayerAlly>& ally, int experienceValue)
    {
        // The null test must stay first, since the group lookup reads ally->Id. Quest allies gain
        // no experience: neither the local object nor the server is told.
        if (!ally || EnumsExtensions::GetGroup(ally->Id) == EPersonGoup::Quest)
            return;
        // The local ally gets the experience together with the current block level. The request
        // carries the amount added, not the resulting total.
        ally->AddXp(experienceValue, PlayerModel::I->TerraPlayer->Allies.Block.Lvl);
        SendKeyed(Op::SetAllyExperience, {{Key::Experience, experienceValue}, {Key::Id, Int(ally->Id)}});
    }

    void GameClient::SendAddTerraForce()
    {
        Send(Op::IncreaseMaxAllyForce);
    }

    void GameClient::SendOrderDrons(ECurrency id, int value)
    {
        SendKeyed(Op::OrderDrons, {{Key::Id, Int(id)}, {Key::Quantity, value}});
        Log::ShowLog(fmt::format("Try buy drons: {0}; count: {1}", NameOf(id), value), true);
        GameEvents::OnBuySellDron(id, value);
    }

    // The form number travels under Key::Level. Unlike SendBuyAlly, this raises its event even
    // when count is 0.
    void GameClient::SendOrderMelt(EMeltType type, int id, int count, int form)
    {
        SendKeyed(Op::OrderMelt, {{Key::Type, Int(type)}, {Key::Id, id}, {Key::Level, form}, {Key::Quantity, count}});
        Log::ShowLog(fmt::format("Try melt {0}: {1}, count: {2}", NameOf(type), id, count), true);
        GameEvents::OnMeltCollection(type, id, count, form);
    }

    void GameClient::SendSelectNextForm(EMeltType type, int id, int form)
    {
        SendKeyed(Op::SelectNextForm, {{Key::Type, Int(type)}, {Key::Id, id}, {Key::Level, form}});
        Log::ShowLog(fmt::format("SendSelectNextForm {0}: {1}", NameOf(type), id), true);
    }

    // Announces the trade to local listeners, which SendChangeCollection doesn't do for the same
    // kind of object.
    void GameClient::SendOrderCollection(const PlayerCollection& collection)
    {
        Send(Op::OrderCollection, Pack(collection));
        GameEvents::OnBuySellCollection(collection);
    }

    void GameClient::SendChangeCollection(const PlayerCollection& collection)
    {
        Send(Op::ChangeCollection, Pack(collection));
    }

    // ---- battle, bosses and results ----

    void GameClient::SendUseAbi(const UseAbiCommand& useAbi)
    {
        Send(Op::UseAbi, Pack(useAbi));
    }

    void GameClient::SendUseAbi(ECharacteristic targetLine, int count)
    {
        // Callers of this short form choose just the line and the count; the difficulty and the
        // third argument are fixed. Use the other overload to vary them.
        SendUseAbi(UseAbiCommand{targetLine, EEnemyHard::Hard, 10, count});
    }

    void GameClient::SendPersonKill(const Person& killed, const Person* killer)
    {
        PersonKillRequest request;
        request.Killed = killed.Id;
        request.CP = killed.CP();
        // A kill may have no killer. Killer and XP then keep the values PersonKillRequest starts
        // with.
        if (killer)
        {
            request.Killer = killer->Id;
            request.XP = killer->CalcXp(killed);
        }
        if (request.Killer == EMob::MainPlayer)
        {
            // While the main player is immortal, the kill is reported as Neutral and skips the
            // local OnKill. With ImmortalEnd at 100, a kill at 99 is neutral and one at 100
            // counts. The request is sent either way.
            if (Times::Now < PlayerLinks::ImmortalEnd)
                request.Fraction = EFraction::Neutral;
            else
                PlayerModel::I->Character->OnKill();
        }
        Send(Op::PersonKill, Pack(request));
    }

    // Changes just the local win counter and sends no request. The comparison is strict: with
    // ImmortalEnd at 100, wins at 100 are ignored and those at 101 are added.
    void GameClient::SendAddWins(int count)
    {
        if (PlayerLinks::ImmortalEnd < Times::Now)
            PlayerModel::I->Player->Skill->Wins += count;
    }

    void GameClient::SendSkill(EBattleSkill skill)
    {
        Send(Op::Skill, Int(skill));
    }

    void GameClient::SendAddItem(const AnyItem& item)
    {
        Send(Op::AddItem, Pack(item));
    }

    void GameClient::SendBossCommand(const Ref<TerraBoss>& boss, EBossComand comand)
    {
        Send(Op::BossAction, Pack(BossComand(boss, comand)));
    }

    void GameClient::SendGetQuest(EMob id)
    {
        Send(Op::SessionQuest, Int(id));
    }

    void GameClient::RequestVictoryPrizes(const BattleResult& result)
    {
        Send(Op::RequestVictoryPrizes, Pack(result));
    }

    // Shares its name with the overload above but uses another operation code, and passes a
    // lootbox on with a recipient and a message.
    void GameClient::RequestVictoryPrizes(const Ref<Lootbox>& result, const std::string& to, const std::string& message)
    {
        Send(Op::LootSendTo, Pack(LootSendTo{result, to, message}));
    }

    // The ids go in as a plain vector without Pack, and an empty selection is sent like any other.
    void GameClient::SendSelectVictoryPrizes(const std::vector<int>& ids, int prizeGold)
    {
        SendKeyed(Op::SelectLootbox, {{Key::VictoryIds, ids}, {Key::Money, prizeGold}});
    }

    void GameClient::SendRespawn(ERespawn id)
    {
        Send(Op::Respawn, Int(id));
    }
}
