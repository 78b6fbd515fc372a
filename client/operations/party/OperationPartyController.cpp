/*
 * Shows a party with its leader, stacks, bonuses and spoken line, and sends the player's orders
 * for it. SetOperation has to come before Show, because it stores operation_, which ShowInit and
 * the button handlers read. SetOperation binds the buttons and bonuses; Show draws the leader and
 * the members. While the party is still forming, Show ends in ShowInit, which works out the price_
 * and byPower_ that AskForParty later charges. The cells of members offer more units in the Init
 * state and a way to drop loot after it.
 */
#include "client/operations/party/OperationPartyController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/operations/party/OperationBonusController.h"
#include "client/operations/party/OperationPartyMemberController.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/LocalText.h"
#include "client/ui/ReplyWait.h"
#include "client/ui/widgets/InfoImageController.h"
#include "client/ui/widgets/TwoTextImageController.h"
#include "common/operations/OperationFightHistory.h"
#include "common/operations/OperationPartyMemberType.h"
#include "common/operations/OperationType.h"
#include "common/operations/PlayerOperation.h"
#include "common/operations/PlayerOperations.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/heroes/Character.h"
#include "common/protocol/requests/OperationCommand.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/TextLocalExt.h"
#include "common/util/CLog.h"
#include "platform/interface/LayoutGroup.h"

namespace Trelvane::Client
{
    RECORDS(OperationPartyController)

    namespace
    {
        constexpr int GoldPrice = 99, PowerPrice = 5; // of a new party

        int CountHeld(EBonus bonus)
        {
            return PlayerModel::I->Player->Bonuses.Count(bonus);
        }

        // The player may have changed to that very hero since the party was formed.
        bool IsLiderBusy(const OperationParty& party)
        {
            // A party without a leader, a leader without a Hero and a hero that the player does
            // not have all count as not busy.
            const auto* kind = party.Lider ? party.Lider->Hero.get() : nullptr;
            const auto hero = kind ? PlayerModel::I->Player->GetCharacterByName(kind->HeroName) : nullptr;
            return hero && !hero->IsFree();
        }
    }

    // ---- the operation ----

    void OperationPartyController::SetOperation(const Ref<PlayerOperation>& operation)
    {
        // Stored first, since AskForParty and the handlers for loot and for a failed start read it
        // when they run.
        operation_ = operation;
        const auto& party = operation->Party;
        if (Nothing)
            Nothing->SetActive(!party);
        // Bound with or without a party, because a new one can also be asked for in place of one
        // that is in Init or disabled.
        SceneComponentsExt::SetOnClick(*RandomButton, [this] { AskForParty(); });
        if (party)
        {
            ShowBonuses(party);
            ShowReplica(party->State == EOperationPartyState::Init
                            ? TextResource::МыГотовы
                            : operation->GetMoveTimeReplika(
                                  Times::GlobalSecondsFromNow(PlayerModel::I->Operations->NextRound)));
            // The handler keeps the operation and party it was bound with. Without a party nothing
            // is bound anew, and Show hides the button then.
            SceneComponentsExt::SetOnClick(*StartButton,
                                           [this, operation, party]
                                           {
                                               if (IsLiderBusy(*party))
                                                   return ShowReplica(TextResource::ОдинИзГероевДолженОстатьсяНаБазе);
                                               // Hidden as soon as the order goes out; the callback
                                               // below brings them back if the start fails.
                                               InfoBonus1->SetActive(false);
                                               InfoBonus2->SetActive(false);
                                               ServerController::Game->SendOperationStart(*operation, party, -1);
                                               ReplyWait::Begin(
                                                   *StartButton, OperationCode::OperationCommand,
                                                   [this](bool isDone)
                                                   {
                                                       // Reads operation_ and not the captured party,
                                                       // because another operation may be on show when the
                                                       // reply comes.
                                                       if (!isDone && operation_->Party)
                                                           ShowBonuses(operation_->Party); // it is still at home
                                                   },
                                                   "OperationLeaderAway");
                                           });
        }
        else
        {
            ShowReplica(std::nullopt);
            HideBonuses();
        }
        // The numbers 0 and 1 are positions in party->Bonuses, the same that ShowBonuses gives to
        // these two slots.
        Bonus1->SetButton(0, party, operation->Id);
        Bonus2->SetButton(1, party, operation->Id);
        // Has to come after ShowBonuses, which may have just switched these slots on.
        if (party && (party->State == EOperationPartyState::Victory || party->IsDisable ||
                      !ServerComponentsExt::IsMainPlayer(party.get()))) // his own bonuses help no other party
            HideBonuses();
    }

    // A slot appears in one form at a time: as a description in Init, as a button afterwards. With
    // a single bonus after Init, Bonus1 is shown while Bonus2 and both descriptions are off.
    void OperationPartyController::ShowBonuses(const Ref<OperationParty>& party)
    {
        int number = 0;
        const bool isInit = party->State == EOperationPartyState::Init;
        for (const auto& [info, button] : {std::pair{InfoBonus1, Bonus1}, std::pair{InfoBonus2, Bonus2}})
        {
            const bool isThere = static_cast<size_t>(number) < party->Bonuses.size();
            if (isInit && isThere)
            {
                const auto bonus = party->Bonuses[static_cast<size_t>(number)];
                const auto text = TextLocalExt::LoadInfo(bonus, 1);
                info->Show(ImageExt::GetSprite(bonus), text.Name, std::to_string(CountHeld(bonus)), text.Description);
            }
            info->SetActive(isInit && isThere);
            // Must run before CheckBonus: it sets the button by what the player holds, and
            // CheckBonus can then only take that away.
            ActiveBonusButton(*button, number, *party, !isInit && isThere);
            if (!isInit)
                button->CheckBonus(*party, number);
            ++number;
        }
    }

    void OperationPartyController::HideBonuses()
    {
        Bonus1->SetActive(false);
        Bonus2->SetActive(false);
        InfoBonus1->SetActive(false);
        InfoBonus2->SetActive(false);
    }

    void OperationPartyController::ActiveBonusButton(OperationBonusController& but, int numbBonus,
                                                     const OperationParty& party, bool OnShow)
    {
        // A hidden slot leaves before the lookup, so at() is reached only for a number that
        // ShowBonuses has found in the list.
        but.SetActive(OnShow);
        if (!OnShow)
            return;
        const auto bonus = party.Bonuses.at(static_cast<size_t>(numbBonus));
        const int held = CountHeld(bonus);
        but.Button->SetInteractable(held > 0);
        but.Show(ImageExt::GetSprite(bonus), fmt::format("{}({})", held, party.GetCountBonus(numbBonus)));
    }

    // The price that is shown is the one that is asked for.
    void OperationPartyController::AskForParty()
    {
        // The handler takes its own copy of operation_, so the command goes to the operation whose
        // price was shown even if another is set meanwhile. The button is held by a Link and
        // tested, as it may be gone by then.
        PlayerModel::I->TryBuy(price_, byPower_ ? ECurrency::Power : ECurrency::Gold,
                               [operation = operation_, button = Link(RandomButton.Get())]
                               {
                                   ServerController::Game->SendOperationCommand(*operation,
                                                                                EOperationCommand::RandomParty, 0, -1);
                                   if (button)
                                       ReplyWait::Begin(*button, OperationCode::OperationCommand);
                               });
        Bonus1->SetActive(false);
        Bonus2->SetActive(false);
    }

    // ---- the party ----

    bool OperationPartyController::Show(const Ref<OperationParty>& party, bool showUklon)
    {
        // No party gives RandomButton alone, one in Init gives both buttons, and a disabled one
        // past Init gives RandomButton alone, so that it can be replaced.
        const bool isForming = !party || party->State == EOperationPartyState::Init || party->IsDisable;
        RandomButton->SetActive(isForming);
        StartButton->SetActive(party && party->State == EOperationPartyState::Init);
        CpText->Content = party ? std::to_string(party->GetCp()) : "";
        CpText->SetActive(!showUklon);

        const bool hasLider = party && party->IsHasLider();
        Lider->SetActive(hasLider);
        if (hasLider)
        {
            Lider->Show(party->Lider);
            Lider->ShowParamValue(party->Lider.get(), showUklon, 0, 0);
        }
        // Stacks that have fallen: a StartCount of 5 with 3 members left gives 2, so two of the
        // spare cells are marked and the rest hidden. If there are more members than StartCount it
        // is negative and no cell is marked.
        int lost = party ? party->StartCount - static_cast<int>(party->Members.size()) : 0;
        Members.ShowInExists(
            party ? party->Members : std::vector<Ref<OperationPartyMember>>(), *MembersRoot,
            [&](const auto& member, OperationPartyMemberController& cell)
            { ShowPartyMember(party, member, cell, showUklon); },
            [&lost](OperationPartyMemberController& cell)
            {
                // lost has to be read here before the next line lowers it; with 1 left this cell
                // is shown and marked, and the next one finds 0 and is hidden.
                cell.SetActive(lost > 0);
                if (lost-- > 0)
                    cell.ShowCherep();
            });
        // Comes after the members are drawn, because ShowInit goes through their active cells.
        if (isForming)
            ShowInit();
        return isForming;
    }

    void OperationPartyController::ShowInit()
    {
        const auto lider = operation_->Type().Lider;
        const auto [liders, byPower] =
            OperationParty::GetPartyLiders(lider, *PlayerModel::I->Player, *PlayerModel::I->TerraPlayer);
        const auto name = TextLocalExt::GetText(lider);
        // Both fields are kept for AskForParty, and the picture and text of the cost come from the
        // same values: 5 in power, or 99 in gold.
        byPower_ = byPower;
        price_ = byPower ? PowerPrice : GoldPrice;
        RandomButton->SetInteractable(!liders.empty());
        // The order of the cases matters: power wins even when the list of leaders is empty.
        // Otherwise a leader at hand allows a party, and without one the text tells a missing hero
        // from any other missing kind.
        RandomText->Content = byPower           ? LocalText::Get("OperationFreeEntry", name)
                              : !liders.empty() ? TextResource::СформироватьОтряд
                              : lider == EOperationMember::Hero
                                  ? TextResource::ОдинИзГероевДолженОстатьсяНаБазе
                                  : fmt::format("{}:\n{}", TextResource::НетПодходящегоЛидера, name);
        // The pool may hold empty places and hidden cells, so only those on screen with a member
        // are refreshed.
        for (const auto& cell : Members.Instances)
            if (cell && cell->IsActive() && cell->Member())
                cell->ShowInitCount();
        RandomCostImage->Sprite = byPower ? ImageExt::GetSprite(ECurrency::Power) : Sprites::Get(&Sprites::Gold);
        RandomCostText->Content = std::to_string(price_);
    }

    void OperationPartyController::ShowPartyMember(const Ref<OperationParty>& party, const Ref<OperationPartyMember>& m,
                                                   OperationPartyMemberController& v, bool showUklon)
    {
        v.Show(m);
        // An empty stack gets no values. The last argument depends on the unit: the nano count for
        // those that are IsDron, the rage count for the others.
        if (m->Count > 0)
            v.ShowParamValue(m.get(), showUklon, party->CountStealthCurrent,
                             m->IsDron() ? party->CountNanoCurrent : party->CountRageCurrent);
        const bool isInit = party->State == EOperationPartyState::Init;
        v.AddButton->SetActive(isInit);
        v.MaxButton->SetActive(isInit);
        if (!isInit)
        {
            // Loot can be dropped only from a stack that carries an item, and only in the main
            // player's party.
            v.DropButton->SetActive(m->Item && ServerComponentsExt::IsMainPlayer(party.get()));
            // The command names the stack by its position, so the third one sends 2. m must be an
            // entry of party->Members, or the position would be the size of the list.
            const auto place = std::ranges::find(party->Members, m) - party->Members.begin();
            return SceneComponentsExt::SetOnClick(*v.DropButton,
                                                  [this, &v, place]
                                                  {
                                                      // The item vanishes at the click, before any answer
                                                      // to the command.
                                                      v.Item->SetActive(false);
                                                      ServerController::Game->SendOperationCommand(
                                                          *operation_, EOperationCommand::DropLoot,
                                                          static_cast<int>(place), -1);
                                                  });
        }
        // Cells are reused, so the loot button and the moved mark of an earlier showing are
        // cleared here.
        v.DropButton->SetActive(false);
        v.MovedImage->SetActive(false);
        const auto& player = *PlayerModel::I->Player;
        const auto& holding = *PlayerModel::I->TerraPlayer;
        // Reckoned once for both buttons: with a limit of 7 AddButton adds 1 and MaxButton adds 7,
        // and with 0 both are disabled.
        const int limit = party->AddLimit(*m, player, holding);
        const auto bind = [&](Button& button, int add)
        {
            button.SetInteractable(limit > 0);
            SceneComponentsExt::SetOnClick(button,
                                           [this, party, m, add]
                                           {
                                               party->AddCount(*m, add, *PlayerModel::I->Player,
                                                               *PlayerModel::I->TerraPlayer);
                                               // Drawing the whole party again brings every member
                                               // back through ShowPartyMember, which reckons the
                                               // limits anew. Without it MaxButton would still add
                                               // the old amount.
                                               Show(party, false);
                                           });
        };
        bind(*v.AddButton, 1);
        bind(*v.MaxButton, limit);
    }

    // Only nullopt hides the frame; an empty string would show it without words.
    void OperationPartyController::ShowReplica(const std::optional<std::string>& replica)
    {
        ReplicaFon->SetActive(replica.has_value());
        if (!replica)
            return;
        ReplicaText->Content = *replica;
        // Follows the change of text, so that the layout is made for the new words.
        LayoutGroup::Rebuild(ReplicaFon->GetObject());
    }

    void OperationPartyController::ShowMovers(bool show)
    {
        Lider->MovedImage->SetActive(show);
        for (const auto& cell : Members.Instances)
            if (cell && cell->IsActive())
                cell->MovedImage->SetActive(show);
    }

    OperationPartyMemberController& OperationPartyController::GetMember(int pos)
    {
        if (pos == OperationFightHistoryMember::LiderPos)
            return *Lider;
        if (pos >= 0 && static_cast<size_t>(pos) < Members.Instances.size())
            return *Members.Instances[static_cast<size_t>(pos)];
        // A reference has to be returned, so a position outside the pool is logged and answered
        // with the leader's cell.
        CLog::Error(fmt::format("GetMember: {0}/{1} {2}", pos, Members.Instances.size(), "there is no such cell"));
        return *Lider;
    }
}
