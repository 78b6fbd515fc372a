/*
 * Draws the state of a location's war on the map and passes taps on with that state. OnWake starts
 * with all signs of battle hidden, OnStart ties the buttons, and Show then brings in each new
 * LocationWar. The state is kept in war_, which both the border's colour and the choice of the
 * location read, so it has to be stored before either is used.
 */
#include "client/socialmap/center/LocationWarController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/socialmap/center/LocationWarBossController.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/widgets/InfoImageController.h"
#include "common/player/Times.h"
#include "common/protocol/people/SocialInvite.h"
#include "common/terra/Location.h"
#include "common/texts/TextLocalExt.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(LocationWarController)

    void LocationWarController::OnWake()
    {
        SubLocationButtonController::OnWake();
        Image->Sprite = ImageExt::GetSprite(*Location);
        State->SetActive(false);
        BattleGroup->SetActive(false);
        Message->SetActive(false);
        ShowInvites();
    }

    void LocationWarController::OnStart()
    {
        for (auto* part : {BorderButton.Get(), Button.Get()})
            SceneComponentsExt::SetOnClick(*part, [this] { Choose(); });
        BonusButton->Image->Sprite = ImageExt::GetSprite(Location->CaptureBonus);
        // This button only explains the bonus for holding the place; it does not choose the
        // location.
        SceneComponentsExt::SetOnClick(
            *BonusButton,
            [this]
            {
                Message->ShowMessage(
                    true, fmt::format("{} {}", TextLocalExt::Name(Location->CaptureBonus), TextResource::ЗаУдержание));
            });
    }

    void LocationWarController::Choose()
    {
        OnClick(war_);
        Message->ShowMessage(false, "");
    }

    void LocationWarController::Show(const LocationWar& w)
    {
        war_ = w.State;
        const bool isBattle = w.State == EWarState::Battle;
        State->SetActive(isBattle);
        auto& border = *BorderButton->Image;
        // ShowBorder sets the alpha anew, so the present one is kept and put back while the border
        // is still being animated. Otherwise it would jump to its final strength.
        const float alpha = border.Alpha();
        ShowBorder();
        if (Tweens::IsMoving(border)) // all of the map is still to come in
            border.SetAlpha(alpha);
        BorderButton->SetInteractable(isBattle);
        BattleGroup->SetActive(isBattle);
        Info->Content = "";
        Message->ShowMessage(isBattle, TextResource::ЗонаКонфликтаОткрыта);
        // The time and the flags are read only during a battle; in other states Info stays empty,
        // as cleared above.
        if (isBattle)
            ShowBattle(w);
        ShowInvites();
    }

    void LocationWarController::ShowBorder(float share)
    {
        const auto color = GetBorderColor(war_);
        BorderButton->Image->Color = color;
        // Set after the colour, which brings its own alpha. The share scales that alpha: a decided
        // war at a share of 0.5 gets 0.21 * 0.5 = 0.105.
        BorderButton->Image->SetAlpha(color.A * share);
    }

    void LocationWarController::ShowBattle(const LocationWar& w)
    {
        // The bar shrinks as the war goes on: a progress of 0.25 leaves a width of 0.75.
        State->GetTransform().SetScale({1 - w.GetProgress(), 1, 0});
        // A war may come without a boss. His view is then not refreshed, but the flags of both
        // sides are still written.
        if (w.Boss)
            Boss->Show(*w.Boss);
        Boss->Info->Content = std::to_string(w.BossesFlags);
        PlayersText->Content = std::to_string(w.PlayersFlags);
        Info->Content = Times::ToTimeStringD(Times::GlobalSecondsFromNow(w.FinishTime));
    }

    Color LocationWarController::GetBorderColor(EWarState state)
    {
        constexpr float decided = 0.21F;
        switch (state)
        {
        case EWarState::PlayersWin: return {0, 1, 0, decided};
        case EWarState::BossWin: return {1, 0, 0, decided};
        default: return Color::White;
        }
    }

    // The mark shows if at least one invite leads to a place that lies in the given location, so
    // an invite to a smaller place also marks the larger one around it. With no invites it is
    // hidden.
    void LocationWarController::ShowInvites(ELocation id, Text& invites)
    {
        const auto& all = PlayerModel::I->Friends.Invites;
        invites.SetActive(std::ranges::any_of(all, [id](const auto& invite)
                                              { return LocationTypeData::Type(invite->Location)->IsInLocation(id); }));
        invites.Content = "";
    }
}
