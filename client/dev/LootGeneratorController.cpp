/*
 * Turns the numbers typed into the panel into a request for prizes. One button describes a battle
 * result, the other a box for the person chosen in the chat, whose name is looked up again at
 * intervals for the label. Both requests go through ServerController::Game, and nothing is granted
 * here.
 */
#include "client/dev/LootGeneratorController.h"

#include "base/Records.h"
#include "client/chat/ChatMenuController.h"
#include "client/chat/people/ChatUserItemController.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "common/equipment/ERarety.h"
#include "common/player/rewards/BattleResult.h"
#include "common/player/rewards/Lootbox.h"
#include "common/protocol/results/ChatUserResult.h"
#include "common/quests/tasks/ETask.h"
#include "common/util/MathExtensions.h"

namespace Trelvane::Client
{
    RECORDS(LootGeneratorController)

    namespace
    {
        int NumberIn(const TextInput& field)
        {
            return MathExtensions::TryParseToInt(field.Content(), 0);
        }

        ERarety RarityIn(const TextInput& field)
        {
            // Numbers outside the range move to its ends: -3 becomes 0, and one above Legend
            // becomes Legend. The + 0 widens a narrower number to int, since std::clamp takes one
            // type for all three.
            return static_cast<ERarety>(std::clamp(NumberIn(field), 0, ToNumber(ERarety::Legend) + 0));
        }
    }

    void LootGeneratorController::OnWake()
    {
        // Interval is read once here, so a later change does not reach the timer.
        _fs = FrameSkiper(Interval);
        SceneComponentsExt::SetOnClick(*GenerateButton, [this] { LootGenerateClick(); });
        SceneComponentsExt::SetOnClick(*GenerateToButton, [this] { LootGenerateToClick(); });
        SetActive(false);
    }

    void LootGeneratorController::OnFrame()
    {
        if (!_fs.Frame())
            return;
        const auto user = GetUser();
        ToText->Content = "Сгенерировать для: " + (user ? user->Login : "");
    }

    Ref<ChatUserResult> LootGeneratorController::GetUser()
    {
        const auto* menu = ChatMenuController::Exists() ? ChatMenuController::I() : nullptr;
        // The menu, the selected item and its user may each be absent; callers must expect null.
        return menu && menu->SelectedItem ? menu->SelectedItem->User : nullptr;
    }

    void LootGeneratorController::LootGenerateToClick()
    {
        const auto user = GetUser();
        const auto receiver = user ? user->Id : "";
        if (receiver.empty())
            Log::Error("No user to");
        const auto box = MakeRef<Lootbox>();
        box->Mastery = RarityIn(*Mastery);
        box->Luck = RarityIn(*Luck);
        box->Multykill = RarityIn(*Multikill);
        box->FarmedCP = NumberIn(*CP);
        box->GoldCoins = NumberIn(*Gold);
        box->BlackCoins = NumberIn(*Black);
        box->LootSize = NumberIn(*Razmah);
        box->Type = ELootboxType::Special;
        box->Task = ETask::Admin;
        // With nobody chosen, the box is requested for the player himself, after the error in the
        // log.
        ServerController::Game->RequestVictoryPrizes(box, receiver.empty() ? PlayerModel::Id() : receiver,
                                                     Message->Content());
    }

    void LootGeneratorController::LootGenerateClick()
    {
        BattleResult result;
        // The clamp comes before the cast, because a negative number would turn into a huge size:
        // -5 gives no terras, 250 gives 100.
        result.CapturedTerras.resize(static_cast<size_t>(std::clamp(NumberIn(*Razmah), 0, 100)));
        // Here these three stay plain numbers and are not limited to rarities as in the box.
        result.Mastery = NumberIn(*Mastery);
        result.Luck = NumberIn(*Luck);
        result.Multykill = NumberIn(*Multikill);
        result.CollectedCP = NumberIn(*CP);
        result.GoldCoins = NumberIn(*Gold);
        result.BlackCoins = NumberIn(*Black);
        result.Type = EGerb::Goal;
        ServerController::Game->RequestVictoryPrizes(result);
    }
}
