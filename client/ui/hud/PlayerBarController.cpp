/*
 * Runs the player's main HUD bar: it switches between a war and a peace group, opens and folds
 * lists, and shows counters, hero and vitality. Values arrive in two ways: Follow redraws
 * counters, medal and hero on their events, while OnFrame repeats Show, MakeRoom and the vitality
 * gauge. The panels compete for one area, so ShowFull and ShowOnly fold the other lists and close
 * the fan, and the fan folds the lists as it opens. IsShowFull, isOpened_ and the active states of
 * Timers and Capsules hold what is open.
 */
#include "client/ui/hud/PlayerBarController.h"

#include "base/Records.h"
#include "client/battle/units/Person.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/LockExt.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/toolkit/options/PlayerOptionsExt.h"
#include "client/ui/LocalText.h"
#include "client/ui/abilities/ActionsPanelController.h"
#include "client/ui/abilities/UsePanelController.h"
#include "client/ui/hud/ArmorHealthController.h"
#include "client/ui/hud/CapsulesInformerController.h"
#include "client/ui/hud/CharacteristicsBar.h"
#include "client/ui/hud/TargetMedalController.h"
#include "client/ui/hud/TimersController.h"
#include "client/ui/map/MicroMapController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/equipment/abilities/CharacteristicsGroup.h"
#include "common/equipment/combat/PersonEnergy.h"
#include "common/player/Player.h"
#include "common/player/PlayerOptions.h"
#include "common/player/heroes/Character.h"
#include "common/player/progress/TutorialOptoinsExt.h"
#include "common/quests/goals/PlayerTargets.h"
#include "common/terra/Location.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/TextResource.h"
#include "platform/interface/Canvas.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(PlayerBarController)

    namespace
    {
        constexpr float FillTime = 1;
        constexpr float FanTime = 0.5f, InfoTime = 0.25f;
        constexpr float FanStep = 80; // by so much more each bar moves out
        constexpr int VitalityCells = 6;

        bool IsWayToNeighboursOpen()
        {
            return PlayerModel::I->SocialMap && CameraSystem::I && !CameraSystem::I->IsSocialMapBlock;
        }
    }

    void PlayerBarController::OnWake()
    {
        ShowPeaceGroup();
        // The rest positions are taken before the fan first opens. Both animations look them up by
        // index, so the list of bars must keep its length and order from here on.
        for (const auto& bar : CharacteristicsBars)
            characteristicsDefaultPos_.push_back(bar->GetComponent<Rectangle>()->Position());
        const auto showWords = [this] { VitalityText->Content = TextResource::Выносливость; };
        showWords();
        PlayerOptionsExt::OnLanguage.Add(this, showWords);
        BindButtons();
    }

    void PlayerBarController::BindButtons()
    {
        const auto bind = [](const Required<Button>& button, std::function<void()> action)
        { SceneComponentsExt::SetOnClick(*button, std::move(action)); };
        bind(SwitchToArmorButton, [this] { ShowWarGroup(); });
        bind(SwitchToResourcesButton, [this] { ShowPeaceGroup(); });
        bind(ShowFullButton, [this] { ShowFull(); });
        bind(ShowTimersButton, [this] { ShowOnly(*Timers); });
        bind(LevelupButton, [] { UIPlayController::I->OnSwowChatArmor(); });
        bind(ArmorButton, [] { UIPlayController::I->OnSwowChatArmor(); });
        bind(ReverseTimerButton, [] { ActionsPanelController::I->ReverseAttack(); });
        bind(AllySpawnButton, [] { ActionsPanelController::I->NoAllies(); });
        bind(LifeButton, [] { UIPlayController::I->OnLifeClick(); });
        bind(MapButton,
             []
             {
                 if (!IsWayToNeighboursOpen())
                     PlayerLinks::ShowReplicaSystem(
                         LocalText::Get(PlayerModel::I->SocialMap ? "HudSocialLater" : "HudNoSocial"));
                 else if (PlayerLinks::IsBattle)
                     PlayerLinks::ShowReplicaSystem(TextResource::Врагирядом);
                 else
                 {
                     if (CameraSystem::I->ViewMode() == ECameraMode::AutoRunMode) // it would keep the view on him
                         UIPlayController::I->LeaveAutoRun();
                     CameraSystem::I->GotoSocial();
                 }
             });
    }

    void PlayerBarController::OnEnable()
    {
        auto& game = *ServerController::Game;
        Follow(&PlayerBarController::UpdateCounters, game.OnUpdateCounters);
        Follow(&PlayerBarController::SetMedalActive, game.OnDayReport);
        Follow(&PlayerBarController::ShowHero, PlayerModel::I->OnUpdateCharacter);
        Show();
    }

    void PlayerBarController::OnFrame()
    {
        if (second_.Frame())
            Show();
        // Checked on every frame, since lists are opened from several places and the heights of
        // Ship and Bosses are simply read, with no event to follow.
        MakeRoom();
        if (BattleAbilities->IsActive())
            UpdateAbilityPanel();
    }

    // ---- what is shown ----

    void PlayerBarController::ShowGroup(bool war)
    {
        // Set before the rest because Show, called last, reads it to decide whether to fill the
        // characteristics.
        IsShowWarGroup = war;
        WarGroup->SetActive(war);
        PeaceGroup->SetActive(!war);
        ShowResources(!war);
        LifeButton->SetActive(war);
        LevelImage->SetActive(!war);
        Show();
    }

    void PlayerBarController::ShowWarGroup()
    {
        CloseFan();
        ShowGroup(true);
    }

    void PlayerBarController::ShowPeaceGroup()
    {
        CloseFan();
        ShowGroup(false);
    }

    void PlayerBarController::ShowResources(bool show)
    {
        Resources->SetActive(show);
        Armor->SetActive(!show);
        // The object can be active while its component is disabled, so showing the armor also
        // turns the component on, and logs that it had to.
        if (!show && !Armor->IsEnabled())
        {
            Log::Error("ShowResources: force enable Armor");
            Armor->SetEnabled(true);
        }
        ShowResourcesArrow->GetTransform().SetScale({1, show ? -1.0f : 1.0f, 1});
    }

    void PlayerBarController::ShowFull()
    {
        ShowFull(!IsShowFull);
    }

    void PlayerBarController::ShowFull(bool show)
    {
        if (show && !IsShowFull) // by itself, too: when the last ally has gone
        {
            FoldLists();
            CloseFan();
        }
        // Must come after the folding: FoldLists calls ShowFull(false), which would otherwise set
        // the flag and the panel back to closed.
        IsShowFull = show;
        Full->SetActive(show);
        ShowFullButton->SetSelected(show);
        Show();
    }

    void PlayerBarController::FoldPanels()
    {
        ShowFull(false);
        Timers->SetActive(false);
    }

    // There is room for one of them above the abilities, and for none under the open fan.
    void PlayerBarController::FoldLists()
    {
        FoldPanels();
        Capsules->SetActive(false);
    }

    // Bonuses, ship, lists and bosses hang in one column. Below it are the abilities, upright the stick.
    void PlayerBarController::MakeRoom()
    {
        const bool isListOpen = IsShowFull || Timers->IsActive() || Capsules->IsActive();
        // A height of 0 means an empty panel. With a list open and only the ship shown, others is
        // 1: that leaves room in the horizontal layout, where the bound is 2, and none in the
        // upright one.
        const int others = (Ship->Height() > 0) + (Bosses->Height() > 0);
        const bool hasRoom = others < (UIPlayController::IsHorisontal ? 2 : 1);
        Running->SetActive(!isListOpen || hasRoom);
    }

    void PlayerBarController::ShowOnly(Component& list)
    {
        // Read before FoldLists, which hides this list too; afterwards it would look closed and a
        // second tap could never close it.
        const bool show = !list.IsActive();
        FoldLists();
        CloseFan();
        list.SetActive(show);
    }

    void PlayerBarController::OnClickShowCapsules()
    {
        ShowOnly(*Capsules);
    }

    // ---- values ----

    void PlayerBarController::Show()
    {
        if (!PlayerLinks::IsPlayer)
            return;
        LifeCountText->Content = PlayerModel::I->Player->Currencies.LifeString();
        LockExt::ShowLock(MapButton->GetObject(), !IsWayToNeighboursOpen()); // a tap tells why
        // Bars of the hidden group are not refreshed; ShowGroup calls Show after switching, so
        // they are filled when the group appears.
        if (IsShowWarGroup)
            for (const auto& bar : CharacteristicsBars)
                bar->Show(PlayerModel::I->Character->Characteristics->GetCharacteristic(bar->Kind));
    }

    void PlayerBarController::ShowHero()
    {
        const auto& hero = *PlayerModel::I->Character;
        HeroName->Content = hero.Name;
        Portrait->Sprite = ImageExt::GetSprite(hero.HeroType);
        ShowLevelupButton(*LevelupButton);
    }

    void PlayerBarController::ShowLevelupButton(Button& button)
    {
        const bool hasPoints = PlayerModel::I->Character->IsNeedLevelup();
        button.SetActive(hasPoints);
        if (hasPoints)
            SceneComponentsExt::DOScaleAnimationSaveScale(button.GetTransform(), -1, 1.1f, 0.5f);
    }

    void PlayerBarController::UpdateCounters()
    {
        const auto& counters = PlayerModel::I->Counters();
        const int most = PlayerModel::Location().MaxCapturedTerra, room = counters.GetCitizensMax();
        MaxAllyCount->Content = std::to_string(counters.TerraCount);
        CitizensProgressText->Content = fmt::format("{0}/{1}", counters.Citizens, room);
        // The texts change at once while the bars glide over FillTime. Citizens, loyalists and
        // officers are all divided by room, so their fills can be compared: 30 of 120 gives 0.25,
        // and a room of 0 gives 0.
        Tweens::Fill(*ProgressImage, Share(counters.TerraCount, most), FillTime);
        Tweens::Fill(*AllCitizensProgressImage, Share(counters.Citizens, room), FillTime);
        Tweens::Fill(*CitizensProgressImage, Share(counters.Citizens, room), FillTime);
        Tweens::Fill(*LoyalistProgressImage, Share(counters.Loyalists, room), FillTime);
        Tweens::Fill(*OfficersProgressImage, Share(counters.Officers, room), FillTime);
    }

    void PlayerBarController::SetMedalActive()
    {
        // The last target day still counts: with TargetDays 10, day 10 passes and day 11 does not.
        // A completed target shows the medal whatever the day or tutorial step.
        const bool isInTime = PlayerModel::Location().TargetDays >= PlayerModel::I->Player->Rating.Days.Value;
        TargetMedal->SetActive(PlayerModel::I->TerraPlayer->Targets->IsTargetCompleted() ||
                               (isInTime && TutorialOptoinsExt::IsShowTaskButton(PlayerModel::TutorialStep())));
    }

    void PlayerBarController::UpdateAbilityPanel()
    {
        SceneComponentsExt::SetActive(Abilitys, AbilityCount);
        const auto* hero = PlayerLinks::PlayerPerson.Get();
        if (AbilityCount < 1 || !hero || !hero->Vitality)
            return;
        // The segments together span six cells however many there are. With AbilityCount 3 and
        // AbilityWidth 10 a segment is 20 wide; if GetProcentToView gives 0.5, left starts at 30
        // and the segments take 20, 10 and 0.
        const float cells = VitalityCells / static_cast<float>(AbilityCount), width = AbilityWidth * cells;
        float left = hero->Vitality->GetProcentToView() * AbilityWidth * VitalityCells;
        for (int i = 0; i < AbilityCount; ++i)
        {
            const float progress = std::clamp(left, 0.0f, width);
            Abilitys.at(static_cast<size_t>(i))
                ->SetSize(width, AbilityPositionWidth * cells * static_cast<float>(i), progress);
            left -= progress;
        }
    }

    // ---- the row of characteristics swings down into a list ----

    void PlayerBarController::OnGroupClick()
    {
        // The flag flips as the animation starts and not when it ends, so a tap in mid-swing
        // begins the reverse turn.
        isOpened_ = !isOpened_;
        isOpened_ ? ShowOpenAnimation() : ShowCloseAnimation();
    }

    void PlayerBarController::CloseFan()
    {
        if (isOpened_)
            OnGroupClick();
    }

    void PlayerBarController::TurnFan(float angle, float delay, std::function<void()> then)
    {
        // The items would tilt with GroupsRoot, so they are given the bar's own rotation on each
        // step and once more at the end.
        const auto keepUpright = [this]
        {
            for (const auto& item : Characteristics)
                item->GetTransform().SetRotation(GetTransform().Rotation());
        };
        // Opening and closing turn the same transform; an earlier turn is dropped so that the two
        // do not fight over the angle.
        Tweens::Kill(GroupsRoot->GetTransform());
        Tweens::RotateLocal(GroupsRoot->GetTransform(), {0, 0, angle}, FanTime)
            .SetDelay(delay)
            .OnStep(this, keepUpright)
            .OnDone(this,
                    [keepUpright, then = std::move(then)]
                    {
                        keepUpright();
                        then();
                    });
    }

    void PlayerBarController::ShowOpenAnimation()
    {
        // This does not close the fan being opened: FoldLists reaches ShowFull only with false,
        // and there CloseFan is called only for true.
        FoldLists();
        if (UsePanelController::I)
            UsePanelController::I->Hide();
        GroupsRoot->GetComponent<Canvas>()->SetEnabled(true); // it hangs over the panels below while it is open
        TurnFan(-90, 0,
                [this]
                {
                    for (const auto& bar : CharacteristicsBars)
                        bar->FadeInfo(1, InfoTime);
                });
        for (size_t i = 0; const auto& bar : CharacteristicsBars)
        {
            bar->FadeBars(0, FanTime);
            Tweens::Kill(bar->GetTransform());
            // Targets come from the saved rest positions, not the current ones, so an interrupted
            // swing adds no drift. The bars move out by 0, 80, 160 and so on along X, which the
            // turn by -90 makes the way down.
            Tweens::Move(*bar->GetComponent<Rectangle>(), EAxis::X,
                         characteristicsDefaultPos_[i].X + FanStep * static_cast<float>(i), FanTime);
            ++i;
        }
    }

    void PlayerBarController::ShowCloseAnimation()
    {
        // The turn waits InfoTime for the figures to fade and then takes FanTime, so the canvas is
        // switched off and the use panel returns after 0.25 + 0.5 = 0.75.
        TurnFan(0, InfoTime,
                [this]
                {
                    GroupsRoot->GetComponent<Canvas>()->SetEnabled(false);
                    if (UsePanelController::I)
                        UsePanelController::I->Show();
                });
        for (size_t i = 0; const auto& bar : CharacteristicsBars)
        {
            bar->FadeBars(1, FanTime);
            bar->FadeInfo(0, InfoTime);
            Tweens::Kill(bar->GetTransform());
            // The same delay as the turn's keeps bars and root in step. The whole rest position is
            // restored, not just X.
            Tweens::Move(*bar->GetComponent<Rectangle>(), characteristicsDefaultPos_[i++], FanTime).SetDelay(InfoTime);
        }
    }
}
