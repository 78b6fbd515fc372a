/*
 * Draws the bar of artefacts and turns taps into requests to remove, combine, buy or give one as
 * loot. Show rebuilds the bar from the player's ArtBonuses on every update from the server, and a
 * place in the bar is also the index that a request names. Taps that would name a place are
 * therefore ignored while a request that shifts places is awaited. OnFrame hides the bar when
 * something covers the world, brings it back afterwards and makes artefacts pulse that can be
 * combined.
 */
#include "client/heroes/world/ArtBonusesController.h"

#include <algorithm>
#include <numeric>

#include "base/Records.h"
#include "client/core/Dock.h"
#include "client/core/Statics.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/RequestCounts.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/ReplyWait.h"
#include "client/ui/UIController.h"
#include "client/ui/floats/UIImages.h"
#include "common/equipment/ERarety.h"
#include "common/player/goods/ECurrency.h"
#include "common/protocol/EServerCommand.h"
#include "common/protocol/OperationCode.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/GameTexts.h"
#include "common/util/Util.h"
#include "platform/interface/LayoutGroup.h"
#include "platform/objects/Clone.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(ArtBonusesController)

    namespace
    {
        ArtBonuses& Held()
        {
            // Taken by reference, so a collection created here stays with the player, and
            // ShowTimer of a single artefact finds it there too.
            auto& held = PlayerModel::I->TerraPlayer->ArtBonuses;
            if (!held)
                held = MakeRef<ArtBonuses>();
            return *held;
        }

        // A request names an artefact by its place, and another one stands there as soon as the server has answered.
        bool IsBarChanging()
        {
            using enum OperationCode;
            return std::ranges::any_of(std::array{ArtBonusRemove, ArtBonusCombine, ArtToLoot},
                                       &RequestCounts::IsAwaited);
        }

        std::vector<ArtBonus> offered; // for the loot, until one of them is chosen, on whatever screen he was meanwhile
    }

    RESETS(Map, offered)

    void ArtBonusesController::OnWake()
    {
        SceneComponentsExt::AddListener(*BuyButton, [this] { Buy(); });
        // The same button folds the bar up and unfolds it, depending on whether the root is
        // active.
        SceneComponentsExt::AddListener(*CloseButton, [this] { BonusesRoot->IsActiveSelf() ? Hide() : Show(); });
    }

    void ArtBonusesController::OnEnable()
    {
        Listen(ServerController::Game->OnUpdateArtBonuses, &ArtBonusesController::Show);
        Listen(GameEvents::OnArtBonusAdd, &ArtBonusesController::OnArtBonusAdd);
        Show();
    }

    void ArtBonusesController::Show()
    {
        const auto& held = Held();
        CloseButton->SetActive(!held.Bonuses.empty());
        // The button's listener holds an index, which may mean another artefact once the bar is
        // redrawn. The selection is dropped for the same reason.
        RemoveRemoveButton();
        Selected = -1;
        int next = 0;
        Bonuses.ShowAll(held.Bonuses, *BonusesPrefab, *BonusesRoot,
                        [&](const ArtBonus& bonus, ArtBonusController& view)
                        {
                            const int index = next++;
                            // With a Limit of 5, places 0 to 4 are in use, and from 5 on an
                            // artefact counts as over the limit and shows its timer.
                            view.Show(bonus, index >= held.Limit);
                            view.Border->Sprite = index >= held.Limit ? BorderOver : BorderOk;
                            SceneComponentsExt::SetOnClick(*view.Button, [this, index] { Select(index); });
                        });
        // A further place is offered once the existing ones are taken, and until the limit reaches
        // Max.
        BuyButton->SetActive(held.Limit < ArtBonuses::Max && std::ssize(held.Bonuses) >= held.Limit);
        BuyButton->GetObject().SetSiblingIndex(held.Limit);
        BuyCost->Content = std::to_string(held.GetBuyCost());
        if (UIController::IsInGame()) // a window that closes brings the bar back before the world, as it was left
            BonusesRoot->SetActive(true);
        // Needs the views drawn above, since the loot buttons are attached to them by index.
        ShowLootButtons();
        MakeRoom();
    }

    void ArtBonusesController::MakeRoom()
    {
        const auto& grid = *BonusesRoot->GetComponent<LayoutGroup>();
        // Remembers the present lift, so that just the difference is applied and repeated calls
        // don't add up. With cells 80 high, a grid of 170 lifts the parts by 90, a second call
        // moves them by 0, and a return to one row brings them down by 90.
        const float before = std::exchange(lift_, std::max(0.0f, grid.PreferredSize(0).Y - grid.CellSize.Y));
        for (const auto& part : Lifted)
            part->MoveTo(part->Position + Vector2{0, lift_ - before});
    }

    void ArtBonusesController::Hide()
    {
        BonusesRoot->SetActive(false);
        RemoveRemoveButton();
    }

    void ArtBonusesController::RemoveRemoveButton()
    {
        // The member is emptied first, so a second call finds nothing to destroy.
        if (const auto button = std::exchange(removeButton_, nullptr))
            button->DestroyObject();
    }

    void ArtBonusesController::RemoveLootButtons()
    {
        SceneComponentsExt::DestroyAndClearGO(lootButtons_);
    }

    void ArtBonusesController::Select(int index)
    {
        if (IsBarChanging())
            return;
        auto& view = *Bonuses.Instances.at(static_cast<size_t>(index));
        const auto info = TextLocalExt::LoadInfo(view.Shown);
        PlayerLinks::ShowReplicaSystem(info.Name + ": " + info.Description);
        RemoveRemoveButton();
        // Gives the place where the equal ones begin, or a negative number. A tap on an artefact
        // that can be combined does so at once and selects nothing.
        if (const int first = Held().IsCanCombine(index); first >= 0)
            return Combine(index, first);

        // A second tap on the same artefact takes the selection back. Its remove button has
        // already gone above.
        Selected = Selected == index ? -1 : index;
        if (Selected < 0)
            return;
        removeButton_ = Clone(RemoveButtonPrefab, {.Parent = &view.GetObject()});
        SceneComponentsExt::AddListener(*removeButton_,
                                        [this, index]
                                        {
                                            // Asked again here, because another request may have
                                            // gone out since the button appeared.
                                            if (IsBarChanging())
                                                return;
                                            ServerController::Game->SendArtBonusRemove(index);
                                            ReplyWait::Begin(*removeButton_, OperationCode::ArtBonusRemove);
                                        });
    }

    void ArtBonusesController::Combine(int index, int first)
    {
        constexpr size_t Equal = 3;
        ServerController::Game->SendArtBonusCombine(index);
        ReplyWait::Begin(*Bonuses.Instances.at(static_cast<size_t>(index))->Button, OperationCode::ArtBonusCombine);
        // The three equal ones stand side by side from first on, while index is the one that was
        // tapped and may be any of them.
        for (size_t i = 0; i < Equal; ++i)
            UIImages::ShowUIFloatUpAnimationBlack(
                UIImages::PixelOf(*Bonuses.Instances.at(static_cast<size_t>(first) + i)));

        // A copy of one of the three, one rarity higher, is what the server is expected to put in
        // the bar. It is made now, as the reply will change the collection.
        auto result = Held().Bonuses.at(static_cast<size_t>(first));
        result.Rarety = static_cast<ERarety>(ToNumber(result.Rarety) + 1);
        Dock::SetDelay(this, 1,
                       [this, result]
                       {
                           // Inactive views may still hold an artefact from an earlier drawing, so
                           // they are passed over. If the result isn't in the bar by now, no
                           // effect plays.
                           const auto found =
                               std::ranges::find_if(Bonuses.Instances, [&](const auto& view)
                                                    { return view->IsActive() && view->Shown.IsEqual(result); });
                           if (found != Bonuses.Instances.end())
                               UIImages::ShowUIFloatUpTakeAnimation(*(*found)->Button);
                       });
    }

    void ArtBonusesController::Buy()
    {
        PlayerModel::I->TryBuy(Held().GetBuyCost(), ECurrency::Crystal,
                               [button = BuyButton]
                               {
                                   ServerController::Game->SendAddBonus(EServerCommand::ArtBonusBuy);
                                   if (button)
                                       ReplyWait::Begin(*button, OperationCode::AddBonus);
                               });
    }

    void ArtBonusesController::OnArtBonusAdd(EBonus bonus)
    {
        // Redrawn first, so that the new artefact has a view to which its picture can fly.
        Show();
        if (!UIImages::I)
            return;
        // There can be more views than artefacts, so the last one is found by the number of
        // Sources and not at the end of Instances.
        const auto& target =
            Bonuses.Sources.empty() ? *CloseButton : *Bonuses.Instances.at(Bonuses.Sources.size() - 1)->Button;
        UIImages::I->Fly(ImageExt::GetSprite(bonus), 1, UIImages::PixelOf(target));
    }

    void ArtBonusesController::ShowToLoot(int count)
    {
        // Emptied before Show, which calls ShowLootButtons and would otherwise put up the buttons
        // of the previous offer.
        offered.clear();
        Show();
        // Draws places at random without repeating one: with five artefacts and a count of 2, the
        // numbers 0 to 4 are shuffled and the first two kept. A negative count offers nothing, and
        // one that is too large offers all.
        std::vector<int> places(Bonuses.Sources.size());
        std::iota(places.begin(), places.end(), 0);
        Util::Shuffle(places);
        places.resize(std::min(places.size(), static_cast<size_t>(std::max(count, 0))));
        // The artefacts are kept, not their places, because they may stand elsewhere at the next
        // drawing.
        for (const int index : places)
            offered.push_back(Bonuses.Sources[static_cast<size_t>(index)]);
        ShowLootButtons();
    }

    // The bar may have been drawn anew since, and the artefacts stand elsewhere.
    void ArtBonusesController::ShowLootButtons()
    {
        RemoveLootButtons();
        // A working copy from which each match is struck out, so that equal artefacts are counted
        // properly. If two of a kind were offered and three are in the bar, the first two get a
        // button.
        auto left = offered;
        for (int index = 0; index < std::ssize(Bonuses.Sources); ++index)
        {
            const auto& held = Bonuses.Sources[static_cast<size_t>(index)];
            const auto found = std::ranges::find_if(left, [&](const auto& one) { return one.IsEqual(held); });
            if (found == left.end())
                continue;
            left.erase(found);
            lootButtons_.push_back(
                Clone(ToLootButtonPrefab, {.Parent = &Bonuses.Instances[static_cast<size_t>(index)]->GetObject()}));
            SceneComponentsExt::AddListener(*lootButtons_.back(),
                                            [this, index]
                                            {
                                                if (lootButtons_.empty() || IsBarChanging())
                                                    return; // the first: a second tap in the same frame
                                                ServerController::Game->SendArtToLoot(index);
                                                // The offer ends with the choice. Were it kept, the
                                                // next Show would bring the buttons back.
                                                offered.clear();
                                                RemoveLootButtons();
                                            });
        }
    }

    void ArtBonusesController::OnFrame()
    {
        if (second_.Frame())
            UIController::IsInGame() ? ComeBack() : Yield();
    }

    // To whatever hides the world.
    void ArtBonusesController::Yield()
    {
        // Notes whether the bar was open before Hide closes it. The old value is kept, since on
        // the next call the root is already inactive. A bar that the player had folded up himself
        // is not noted.
        hasYielded_ = hasYielded_ || BonusesRoot->IsActiveSelf();
        Hide();
    }

    void ArtBonusesController::ComeBack()
    {
        // Clears the note as it reads it, so the bar is redrawn once on return and not at every
        // beat.
        if (std::exchange(hasYielded_, false))
            Show();
        Pulse();
    }

    void ArtBonusesController::Pulse()
    {
        constexpr float Swollen = 1.3f, Seconds = 0.5f;
        // Each beat turns the direction round: pictures grow to 1.3 on one and shrink back to 1 on
        // the next.
        isSwollen_ = !isSwollen_;
        auto& held = Held();
        // The collection may have changed since the bar was drawn, so the loop stops at the
        // shorter of the two.
        for (size_t i = 0; i < std::min(Bonuses.Sources.size(), held.Bonuses.size()); ++i)
        {
            if (held.IsCanCombine(static_cast<int>(i)) >= 0)
                Tweens::Scale(Bonuses.Instances[i]->Bonus->GetTransform(), isSwollen_ ? Swollen : 1, Seconds);
            // Just those over the limit have a running timer, the same ones for which Show wrote a
            // time.
            if (static_cast<int>(i) >= held.Limit)
                Bonuses.Instances[i]->ShowTimer();
        }
    }
}
