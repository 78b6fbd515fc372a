/*
 * Runs a card of the bonus shop, from its price to the use of what was bought. OnWake ties the
 * buttons, Init gives the card its bonus, and ShowPlayerBonusInfo brings price, time and count up
 * to date with what the player holds. Init has to come before a refresh or a click, since both
 * read through the Bonus pointer. Using a bonus splits by kind in OnSelectButtonClick: some start
 * something on the land, others are sent to the server at once.
 */
#include "client/lobby/shop/BonusItemController.h"

#include <algorithm>
#include <optional>

#include <fmt/format.h>

#include "base/Records.h"
#include "client/base/chests/BoxController.h"
#include "client/base/landing/CapsuleManager.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/props/TimeSphere.h"
#include "client/terrain/props/Transport.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/LocalText.h"
#include "client/ui/MessageBox.h"
#include "client/ui/ReplyWait.h"
#include "client/ui/floats/UIImages.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/bonuses/EBonusGroup.h"
#include "common/player/bonuses/Loyalists.h"
#include "common/player/bonuses/PlayerBonusDop.h"
#include "common/player/bonuses/PlayerBonuses.h"
#include "common/player/craft/PlayerCraft.h"
#include "common/player/goods/ECollection.h"
#include "common/protocol/OperationCode.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/terra/LandRenewal.h"
#include "common/terra/buildings/EBuilding.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/GameTexts.h"
#include "common/util/EnumsExtensions.h"

namespace Trelvane::Client
{
    RECORDS(BonusItemController)

    namespace
    {
        // With two such persons a scroll can be bought and used, with three neither.
        constexpr size_t MostQuestPersons = 3;

        PlayerBonuses& Held()
        {
            return PlayerModel::I->Player->Bonuses;
        }

        bool HasRoomForPerson()
        {
            return PlayerModel::I->TerraPlayer->Dayliks->QuestPersons.size() < MostQuestPersons;
        }

        // What he could not use is not sold to him.
        bool HasRoom(EBonus bonus)
        {
            return bonus == EBonus::PLoyalistsForce  ? Loyalists::GetRoom(Held()) > 0
                   : bonus == EBonus::B09QuestScroll ? HasRoomForPerson()
                                                     : true;
        }

        // True as long as the active bonus does not stand at the limit; one that is not active
        // counts as 0. With a limit of 1, a Stop of 0 passes and a Stop of 1 does not.
        bool CheckButtonBonus(EBonus bonus, int limit)
        {
            const auto* active = Held().GetActiveBonus(bonus);
            return (active ? active->Stop : 0) != limit;
        }

        // Empty for a bonus that is no tactic building, which sends OnSelectButtonClick on to the
        // groups.
        std::optional<EBuilding> GetTacticBuilding(EBonus bonus)
        {
            switch (bonus)
            {
            case EBonus::B12TacticOutpost: return EBuilding::TacticOutpost;
            case EBonus::B13TacticRadar: return EBuilding::TacticRadar;
            case EBonus::B14TacticHarvester: return EBuilding::TacticHarvester;
            case EBonus::B15TacticPlant: return EBuilding::TacticPlant;
            default: return std::nullopt;
            }
        }

        void StartBuilding(EBuilding building)
        {
            CapsuleManager::I->SetNewCapsule(building);
            if (building != EBuilding::ZRelocator)
                UIImages::I->ShowTerraRewards();
        }

        // Takes a link to the button and not the card, because a purchase may go out later than
        // the click.
        void SendPurchase(const Link<Button>& button, EBonus bonus, bool byCollection)
        {
            ServerController::Game->SendBuyBonus(bonus, byCollection);
            if (button)
                ReplyWait::Begin(*button, OperationCode::BuyBonus);
        }

        // The ray is seen on the land only; without a chest the bonus is kept.
        void PointAtChest()
        {
            constexpr float read = 5;

            // The shop closes only if DoUskor agrees; after the message or a refusal it stays
            // open.
            if (!BoxController::NearestClosed())
                MessageBox::I().Show(LocalText::Get("ShopNoChest"), read);
            else if (UIPlayController::I->DoUskor(EBonus::UskorBox, &BoxController::ShowBoxesNearPlayer, false))
                UIPlayController::I->CloseCurrentUI();
        }

        void Summon(EBonus bonus)
        {
            // Asked for here and not handed over, as time has passed since the click. Without a
            // hero, or for another bonus, nothing happens.
            const auto hero = PlayerLinks::PlayerOriginal;
            if (hero && bonus == EBonus::TimeSphere)
                hero->CreateTimeSphere();
            else if (hero && bonus == EBonus::DroneKing)
                hero->DronKing();
            else if (hero && bonus == EBonus::Chariot)
                hero->DoTransport();
        }
    }

    void BonusItemController::OnWake()
    {
        // The listeners read Bonus at the click, so they can be tied before Init has set it and
        // stay right if it changes.
        SceneComponentsExt::AddListener(*BuyButton, [this] { Buy(); });
        SceneComponentsExt::AddListener(*CollectionButton,
                                        [this] { SendPurchase(CollectionButton, Bonus->Bonus, true); });
        SceneComponentsExt::AddListener(*SelectButton, [this] { OnSelectButtonClick(); });
    }

    void BonusItemController::Init(const BonusType& bonusCost)
    {
        // Keeps the address and no copy, so the description of the bonus has to outlive the card.
        Bonus = &bonusCost;
        Prize = VictoryPrize(bonusCost.Bonus, 1);
        Width = 1;
        Height = 3;
        const auto info = TextLocalExt::LoadInfo(bonusCost.Bonus, 1);
        ItemName->Content = info.Name;
        AboutText->Content = info.Description;
        ItemImage->Sprite = ImageExt::GetSprite(bonusCost.Bonus);
        BackgroundImage->Sprite = ImageExt::GetSpriteBack(bonusCost.Group);
        ItemCount->Content.clear();
    }

    void BonusItemController::ShowPlayerBonusInfo(const PlayerBonus& pb)
    {
        ShowCost(pb);
        ShowTimeLeft();
        // Has to be written before IsPyramidUsed is asked, since CheckCooldown may put the
        // remaining time in its place.
        ItemCount->Content = std::to_string(pb.Count);
        const bool isUsable = Bonus->InShop == EShopShow::IfExist || Bonus->InShop == EShopShow::Button;
        // The count is asked before IsPyramidUsed, so a player with none sees 0 and no cooldown.
        SelectButton->SetActive(isUsable && pb.Count > 0 && IsPyramidUsed(pb));
    }

    void BonusItemController::ShowCost(const PlayerBonus& pb)
    {
        const auto& model = *PlayerModel::I;
        CollectionButton->SetActive(Bonus->Collection != ECollection::None);
        if (Bonus->Collection != ECollection::None)
        {
            // The price can depend on how many of the bonus he already holds. With 3 pieces of 5
            // the text is "3 / 5" and the button cannot be clicked.
            const int need = Bonus->GetCollectionCost(*model.TerraPlayer, pb.Count);
            const int have = model.Player->Collections.GetCollectionCount(Bonus->Collection);
            Price2Text->Content = fmt::format("{0} / {1}", have, need);
            Price2Image->Sprite = ImageExt::GetSprite(Bonus->Collection);
            CollectionButton->SetInteractable(have >= need);
        }

        // Kept for Buy, so that the sum taken is the one on the card.
        cost_ = Bonus->GetGoldCost(PlayerModel::Params, &pb);
        ActivateText->Content = LocalText::Get(EnumsExtensions::IsBuilding(pb.Id) ? "SocialBuild" : "Активировать");
        BuyButton->SetActive(Bonus->ShowBuyButton && cost_ > 0);
        // Looks at room only, not at money: a shortage is left to TryBuy.
        BuyButton->SetInteractable(HasRoom(pb.Id));
        if (cost_ <= 0)
            return;
        PriceText->Content = std::to_string(cost_);
        PriceImage->Sprite = ImageExt::GetSprite(Bonus->Currency);
    }

    void BonusItemController::ShowTimeLeft()
    {
        const auto* active = Held().GetActiveBonus(Bonus->Bonus);
        // For a bonus that is counted, Stop is not read as a time, and the text stays empty.
        ItemSpecText->Content =
            active && !active->IsCount() ? Times::ToTimeStringHMS(Times::GlobalSecondsFromNow(active->Stop)) : "";
    }

    // Despite its name, tells whether the bonus can be used now. It is no mere question: for the
    // three that are summoned it may also change ItemCount through CheckCooldown.
    bool BonusItemController::IsPyramidUsed(const PlayerBonus& pb)
    {
        const auto hero = PlayerLinks::PlayerOriginal;
        switch (pb.Id)
        {
        case EBonus::B01GapResistance: return CheckButtonBonus(pb.Id, 1);
        case EBonus::PLoyalistsForce: return CheckButtonBonus(pb.Id, Loyalists::Most);
        case EBonus::B09QuestScroll: return HasRoomForPerson();
        case EBonus::B04LandUpdateSphere:
            return LandRenewal::IsDue(GlobalMapGenerator2::Model->Map, PlayerModel::I->Player->_id);
        case EBonus::UskorCitizen:
        case EBonus::PAddCitizens:
        {
            const auto& counters = PlayerModel::I->TerraPlayer->Counters;
            return counters.Citizens < counters.GetCitizensMax();
        }
        // Of use only while the timer still runs.
        case EBonus::POpenCraft: return PlayerModel::I->Player->Craft->ArmorTimer > Times::Now;
        // The cooldown is asked only if the hero has no transport yet, so no time is written while
        // he has one. The next two cases work alike.
        case EBonus::Chariot: return !(hero && hero->Transport) && CheckCooldown(pb.Id);
        case EBonus::DroneKing: return !(hero && hero->Dron) && CheckCooldown(pb.Id);
        case EBonus::TimeSphere: return !(hero && hero->TimeSphere) && CheckCooldown(pb.Id);
        default: return true;
        }
    }

    // A bonus without a timer, or with one that has run out, is ready. Otherwise the remaining
    // time replaces the count on the card.
    bool BonusItemController::CheckCooldown(EBonus bonus)
    {
        const auto& timers = Held().BonusDop;
        const auto timer = std::ranges::find(timers, bonus, &PlayerBonusDop::Id);
        if (timer == timers.end() || timer->Time <= Times::Now)
            return true;
        ItemCount->Content = Times::ToTimeStringHM(Times::GlobalSecondsFromNow(timer->Time));
        return false;
    }

    void BonusItemController::Buy()
    {
        // Button and bonus are copied, as the purchase may go through later, when the card shows
        // something else. The sound goes with the sending, not with the server's answer.
        PlayerModel::I->TryBuy(cost_, Bonus->Currency,
                               [button = BuyButton, bonus = Bonus->Bonus]
                               {
                                   SendPurchase(button, bonus, false);
                                   AudioCollection::Cash();
                               });
    }

    void BonusItemController::OnSelectButtonClick()
    {
        const auto bonus = Bonus->Bonus;
        // The special cases come before the groups, so that a bonus named here is not also handled
        // by its group.
        if (bonus == EBonus::UskorBox)
            PointAtChest();
        else if (bonus == EBonus::B10SelfDestruction)
            UIPlayController::I->DoUskor(bonus, [] { PlayerLinks::PlayerOriginal->Respawn(true); }, false);
        else if (const auto tactic = GetTacticBuilding(bonus))
            StartBuilding(*tactic);
        else
        {
            // Build and Super turn the bonus itself into a building. Star closes the window, while
            // the rest is sent with the shop still open.
            if (Bonus->Group == EBonusGroup::Build || Bonus->Group == EBonusGroup::Super)
                StartBuilding(EnumsExtensions::ToBuilding(bonus));
            else if (Bonus->Group == EBonusGroup::Star)
                UsePiramida();
            else
                SendUse();
            // Reached from the groups only; the chest, the self-destruction and the tactic
            // buildings do not report here.
            GameEvents::OnSelectBonus(bonus);
        }
    }

    void BonusItemController::SendUse()
    {
        ServerController::Game->SendUseBonus(Bonus->Bonus, 0);
        // The wait lies on the button of the card, which can carry it because the window stays
        // open.
        ReplyWait::Begin(*SelectButton, OperationCode::UseBonus, {}, "BonusKept");
    }

    void BonusItemController::UsePiramida()
    {
        ServerController::Game->SendUseBonus(Bonus->Bonus, 0);
        const auto hero = PlayerLinks::PlayerOriginal; // the window closes at once
        // Tied to the hero, since the button goes away with the window. The bonus is copied for
        // the same reason.
        ReplyWait::Begin(*hero, OperationCode::UseBonus,
                         [hero, bonus = Bonus->Bonus](bool isDone)
                         {
                             // Summons only after the server has agreed, and then not before the
                             // land is in view again.
                             if (isDone)
                                 Dock::DoWhen3dGame(hero, 1, [bonus] { Summon(bonus); });
                         });
        // Comes last, after everything needed from the card has been read.
        UIPlayController::I->CloseCurrentUI();
    }
}
