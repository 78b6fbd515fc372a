/*
 * Ties currencies, collections, bonuses, achievements, lootboxes, prizes and shops to their
 * handlers. Stored values are updated in the model first, then the game client and GameEvents are
 * told, often with the difference between old and new, which is why several handlers save the old
 * value before they overwrite it. Things to look at are shown at once where their interface
 * exists; prizes, loot and the win result can also be kept or queued for a later moment.
 */
#include "client/battle/buildings/BonusBoxController.h"
#include "client/battle/spawning/SpawnSystem.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/ServerEvents.h"
#include "client/core/start/LoadingSystem.h"
#include "client/lobby/CharacterCreationController.h"
#include "client/lobby/LobbyController.h"
#include "client/lobby/rewards/LootboxUIController.h"
#include "client/lobby/rewards/WaitingPrizes.h"
#include "client/quests/ProgressTreeBonusOpenController.h"
#include "client/toolkit/GameEvents.h"
#include "client/ui/Attention.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "client/ui/floats/UIImages.h"
#include "client/ui/windows/LootgetController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/Player.h"
#include "common/player/bonuses/PlayerBonusBuildingsData.h"
#include "common/player/goods/AnyItem.h"
#include "common/player/rewards/Lootbox.h"
#include "common/player/rewards/LootboxInfo.h"
#include "common/player/rewards/WinResult.h"
#include "common/player/shop/Market.h"
#include "common/player/shop/PremiumShop.h"
#include "common/protocol/ESubScreen.h"
#include "common/protocol/requests/TerraMusor.h"
#include "common/protocol/results/ListContainer.h"
#include "common/social/SocialReward.h"
#include "platform/input/Input.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Client
{
    using Key = EParameterCode;

    namespace
    {
        constexpr float WinResultDelay = 1; // seconds

        // Sends the signed difference, not the new amount: from 120 to 100 gives -20. An unchanged
        // currency raises nothing.
        void TellChange(ECurrency currency, int was, int is)
        {
            if (is != was)
                GameEvents::OnUpdateCurrency(currency, is - was);
        }

        void TellChanges(const PlayerCurrencies& old, const PlayerCurrencies& now)
        {
            TellChange(ECurrency::Crystal, old.Crystals, now.Crystals);
            TellChange(ECurrency::Gold, old.Gold, now.Gold);
            TellChange(ECurrency::DronYellow, old.DronYellow, now.DronYellow);
            TellChange(ECurrency::DronBlue, old.DronBlue, now.DronBlue);
            TellChange(ECurrency::DronRed, old.DronRed, now.DronRed);
            // Position i stands for the currency numbered SpecialsStart + i. The old list may be
            // shorter, and a missing entry counts as 0: if the old one has two entries and the new
            // one a third of 5, a gain of 5 is told for SpecialsStart + 2.
            for (size_t i = 0; i < now.Specials.size(); ++i)
                TellChange(static_cast<ECurrency>(PlayerCurrencies::SpecialsStart + static_cast<int>(i)),
                           i < old.Specials.size() ? old.Specials[i] : 0, now.Specials[i]);
        }

        // Without UIImages the flight is left out and not made up for later; what the player owns
        // does not depend on it.
        void Fly(const AnyItem& item)
        {
            if (UIImages::I)
                UIImages::I->Fly(item);
        }

        void TakeLootbox(const ServerEvent& e, const LootboxInfo& info)
        {
            // Both counts are in the model before the interface and the game are told, as
            // OnUpdateLootboxes carries no data.
            e.Model.Player->LootboxesOpen = info.CountOpen;
            e.Model.Player->Lootboxes = info.Count;
            if (UIPlayController::I)
                UIPlayController::I->OnLootbox(info);
            e.Game.OnUpdateLootboxes();
        }

        // Who has gone to his menu right after the battle chooses when he is back. Who has left the land finds them
        // among his boxes.
        void TakePrizes(const ServerEvent& e, const Ref<Lootbox>& prizes)
        {
            // Outside the 3D game the prizes are neither shown nor kept here.
            if (!UIController::Game3d)
                return;
            // This is in addition to what follows: prizes of a victory are remembered here and
            // also shown or kept below.
            if (SpawnSystem::I && SpawnSystem::I->ArePrizesOfVictory())
                WaitingPrizes::OfVictory = prizes;
            const auto& world = UIPlayController::I;
            // The interface must both exist and be active for the prizes to come up at once; in
            // any other case they are kept.
            world && world->IsActive() ? e.Game.OnLootbox(prizes) : WaitingPrizes::Keep(prizes);
        }

        // Each one that is taken down makes the next relocator dearer.
        void TakeSavedBuildings(const ServerEvent& e, const Ref<PlayerBonusBuildingsData>& data)
        {
            // Stores the new data and returns the old in one step, for the comparison below. Going
            // from 3 saved buildings to 4 counts one use; going from 4 to 3 counts none. On the
            // first message there is no old data, so buildings that were saved earlier are not
            // taken for new ones.
            const auto before = std::exchange(e.Model.Player->BuildingsData, data);
            if (e.Model.TerraPlayer && before && data->SavedBuildings.size() > before->SavedBuildings.size())
                e.Model.TerraPlayer->Researches.AddUseZRelocator();
            e.Game.OnBuildingsData();
        }

        // He has won by leaving for another land, which the lobby has to wait with until he has seen the prizes.
        void StopInLobby()
        {
            // Both flags are set before the move, so that they already hold when the lobby is
            // entered.
            LoadingSystem::HasTurnedBack = true; // the map that follows is not built yet
            CharacterCreationController::IsNewTerra = false;
            UIController::I->GoToLobby(ESubScreen::LobbyRegistration, 0);
        }

        void TakeWinResult(const ServerEvent& e, const Ref<WinResult>& result)
        {
            // A CurrentTerra that is not empty is the sign that he has left for another land. With
            // an empty one he is not moved to the lobby from here.
            if (!e.Model.Player->CurrentTerra.empty())
                StopInLobby();
            LobbyController::KeepWin(nullptr); // an older one would come up first
            // The callback holds its own reference to the result, since it runs a second after
            // this handler has returned. It keeps the result before it looks for the lobby: if
            // there is no lobby controller by then, the result stays kept and only the showing is
            // skipped.
            FrameLoop::Hub().Delay(WinResultDelay,
                                   [result]
                                   {
                                       LobbyController::KeepWin(result);
                                       if (LobbyController::I)
                                           LobbyController::I->ShowRegistration();
                                   });
            // Goes out at once and does not wait for the delay above.
            GameEvents::OnWinResult(*result);
        }

        void TakeCollection(const ServerEvent& e, const PlayerCollection& collection)
        {
            // The call that applies the collection also gives the change to report, so the model
            // is up to date before anyone hears of it.
            const int change = e.Model.Player->Collections.Change(collection);
            GameEvents::OnUpdateCollection(collection.Id, change);
            e.Game.OnUpdateCollections();
            BonusBoxController::ShowCollections();
        }

        void TakeBonus(const ServerEvent& e, const PlayerBonus& bonus)
        {
            // Works like TakeCollection, except that the game is told before the listeners of
            // GameEvents.
            const int change = e.Model.Player->Bonuses.Change(bonus);
            e.Game.OnUpdateBonuses();
            GameEvents::OnUpdateBonus(bonus.Id, change);
        }

        void TakeAchivement(const ServerEvent& e, const PlayerAchivement& achivement)
        {
            auto& deeds = e.Model.Player->Achivements;
            // Has to be taken before the change. It is built from the count held so far and the
            // same id, so that GetLevel can be asked of both sides in the same way.
            const PlayerAchivement before{deeds.CountAchivement(achivement.Id), achivement.Id};
            deeds.ChangeAchivement(achivement);
            // The result is not used here. The call stands before the level check, so it is also
            // made for changes that stay within a level.
            deeds.GetCountStarCurrency(); // as the server does
            // Progress within a level is stored without a word; only a different level brings the
            // notification and the event.
            if (achivement.GetLevel() == before.GetLevel())
                return;
            UIPlayController::ShowNotification(achivement);
            GameEvents::OnAchivement(achivement);
        }

        // A chest is opened by an answer in a talk, which is read to its end first: also one that comes with it.
        void ShowLoot(const ServerEvent&, const Lootget& loot)
        {
            // Put straight into the waiting list, without a call to Await. The loot is copied into
            // the callback because it is shown later, and the window is asked for only then.
            Attention::Waiting.push_back({EGuest::Found, [loot] { UIObjects::Lootget()->Show(loot); }});
        }

        void ShowProgressTreePack(const ServerEvent&, const ListContainer<AnyItem>& pack)
        {
            // The items fly one by one, while the bonus window, if it is there, receives the pack
            // as a whole.
            for (const auto& item : pack.List)
                Fly(item);
            if (ProgressTreeBonusOpenController::I)
                ProgressTreeBonusOpenController::I->ShowItems(pack.List);
        }

        void FlyFromPointer(const ServerEvent&, const AnyItem& item)
        {
            // The starting point has to be set before the item flies, so that it leaves from where
            // the pointer is now.
            if (UIImages::I)
                UIImages::I->CurrencyFromPosition = Input::PointerPosition();
            Fly(item);
        }
    }

    // With isShown false the model and the game are still updated, but the single gains and losses
    // are not announced through GameEvents. The Currency row passes true.
    void ServerEvents::ChangeCurrency(const ServerEvent& e, const PlayerCurrencies& now, bool isShown)
    {
        // The old amounts are needed twice below, for the differences and for the lifes, so they
        // are taken out as the new ones go in.
        const auto old = std::exchange(e.Model.Player->Currencies, now);
        if (isShown)
            TellChanges(old, now);
        e.Game.OnUpdateCurrency();
        // Lifes are worked out from the currencies and have a refresh of their own, which is
        // called only if the number differs: from 3 to 2 it is, from 3 to 3 it is not.
        if (old.GetLifes() != now.GetLifes())
            e.Game.OnUpdateLifes();
    }

    EventRows ServerEvents::Rewards()
    {
        // clang-format off
        return {
            {EventCode::Currency,         With<PlayerCurrencies>([](auto& e, auto& money) { ChangeCurrency(e, money, true); })},
            {EventCode::CurrencyNds,      With<PlayerCurrenciesNds>([](auto& e, auto& money)
            {
                e.Model.Player->CurrenciesNds = money;
                e.Game.OnCurrencyNds();
            })},
            {EventCode::Collections,      With<PlayerCollections>([](auto& e, auto& collections)
            {
                // Replaces the whole set. Unlike a single Collection, it tells no change through
                // GameEvents.
                e.Model.Player->Collections = collections;
                e.Game.OnUpdateCollections();
                BonusBoxController::ShowCollections();
            })},
            {EventCode::Collection,       With<PlayerCollection>(TakeCollection)},
            {EventCode::Bonuses,          With<PlayerBonuses>([](auto& e, auto& bonuses)
            {
                e.Model.Player->Bonuses = bonuses;
                e.Game.OnUpdateBonuses();
            })},
            {EventCode::Bonus,            With<PlayerBonus>(TakeBonus)},
            {EventCode::BonusDop,         With<ListContainer<PlayerBonusDop>>([](auto& e, auto& bonuses)
            {
                // Replaces only this list and leaves the other bonuses alone, whereas the Bonuses
                // row above replaces the object that holds it.
                e.Model.Player->Bonuses.BonusDop = bonuses.List;
                e.Game.OnUpdateBonusesDop();
            })},
            {EventCode::ActiveBonus,      With<PlayerActiveBonus>([](auto& e, auto& bonus) { e.Model.UpdateMainPlayerBuffs(bonus); })},
            {EventCode::Achivement,       With<PlayerAchivement>(TakeAchivement)},
            {EventCode::VictoryPrizes,    With<Ref<Lootbox>>(TakePrizes, Key::VictoryPrizes)},
            {EventCode::Lootbox,          With<LootboxInfo>(TakeLootbox)},
            {EventCode::LootboxAwardPoints, WithValue<int>([](auto&, int points) { UIObjects::Lootbox()->SetNewAwardPoints(points); })},
            {EventCode::Lootget,          With<Lootget>(ShowLoot)},
            {EventCode::WinResult,        With<Ref<WinResult>>(TakeWinResult)},
            {EventCode::ProgressTreePack, With<ListContainer<AnyItem>>(ShowProgressTreePack)},
            {EventCode::ForFlyIco,        With<AnyItem>(FlyFromPointer)},
            {EventCode::TerraMusor,       With<TerraMusor>([](auto&, auto& found)
            {
                if (UIImages::I)
                    UIImages::I->Fly(found);
            })},
            {EventCode::SocialReward,     Tell(&GameClient::OnSocialReward)},
            {EventCode::Market,           Tell(&GameClient::OnMarket)},
            {EventCode::BuildingsData,    With<Ref<PlayerBonusBuildingsData>>([](auto& e, auto& data)
            {
                TakeSavedBuildings(e, data);
            })},
            {EventCode::PremiumShop,      With<Ref<PremiumShop>>([](auto& e, auto& shop)
            {
                // The model and the game work with the same shop object, which is stored before it
                // is passed on and must not be null.
                e.Model.Player->PremiumShop = shop;
                e.Game.OnPremiumShop(*shop);
            })},
        };
        // clang-format on
    }
}
