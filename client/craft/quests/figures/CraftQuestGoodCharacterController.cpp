/*
 * Moves the good hero, or the hired hero in his place, and times his magic. PlayAnimation is the
 * hub: it restarts the idle clock, picks the player and the sheet, and keeps one end action in
 * pending_ for the present movement. OnFrame comes back to it when nothing has been asked for a
 * while. The hired hero's body is a still picture, so most of his states end in nothing or in a
 * blink, while blows to his armour play on a player of their own.
 */
#include "base/Records.h"
#include "client/craft/quests/QuestScene.h"
#include "common/equipment/BaseItem.h"

namespace Trelvane::Client
{
    RECORDS(CraftQuestGoodCharacterController)

    using namespace QuestScene;

    namespace
    {
        const std::string Sheets = "Craft/Animations/Quest/GoodHero/";
        constexpr float IdleAfter = 8; // seconds
        constexpr int ImpactFrame = 16;
        constexpr float EntranceDelay = 5; // ticks

        // His armour with so many points left; each hero's has as many sheets as it has points.
        std::string ArmorSheet(int points)
        {
            // ArmorType names the folder and is also the highest sheet number: with type 3, 5
            // points give sheet 3 and -1 gives sheet 0.
            return fmt::format("{}Armor/{}/{}", Sheets, State().ArmorType, std::clamp(points, 0, State().ArmorType));
        }
    }

    void CraftQuestGoodCharacterController::OnWake()
    {
        I = this;
    }

    void CraftQuestGoodCharacterController::OnFrame()
    {
        AnimationTimer += Clock::FrameSeconds();
        // The fallen hero stays down, and Fear and Win hold until another state is asked for.
        // PlayAnimation sets the timer back to 0, so this runs once in each IdleAfter, not on each
        // later frame.
        if (AnimationTimer >= IdleAfter && State().GoodHeroHealth > 0 && CurrentAnimState != AnimState::Fear &&
            CurrentAnimState != AnimState::Win)
            PlayAnimation(AnimState::Idle);
    }

    void CraftQuestGoodCharacterController::PlayAnimation(AnimState state, Action startAction, Action endAction,
                                                          std::function<void(int)> onFrame)
    {
        using enum EGoodAnimState;
        AnimationTimer = 0;
        // Leaves before CurrentAnimState and pending_ are touched, so an armour movement in
        // progress still finds its own end action.
        if (State().CraftHero && (state == Idle || state == Fear || state == Hurt || state == Talk || state == Win))
        {
            if (state == Idle)
                Blink();
            return;
        }
        // What waits for the movement that this one cuts short must not wait for ever.
        const auto cutShort = std::exchange(pending_, std::move(endAction));
        CurrentAnimState = state;
        if (state == Death || state == Unwear || state == Wear)
            Armor->SetActive(false);
        // Wear is the Unwear sheet played backwards, so both share one set of pictures.
        const bool isDelayed = state == Appear || state == Wear;
        const auto sheet = state == ArmorHurt ? ArmorSheet(State().GoodHeroArmor)
                                              : Sheets + (state == Unwear ? "Wear" : NameOf(state));
        auto& player = state == ArmorHurt ? *Armor : *Animation;
        player.SetActive(true);
        if (state != Idle) // the board may be fading
            player.Picture().SetAlpha(1);
        auto& played = *player.NewAnimationForAtlass(
            sheet, {.TimeDelay = isDelayed ? EntranceDelay : 0, .IsReverse = state == Wear});
        played.OnFrame = std::move(onFrame);
        played.OnEnd = [this, state]
        {
            if (state == Wear)
                ShowArmor();
            // Armour and body have separate players, so an Attack may end while ArmorHurt is
            // already the present state. Its own action has then run as cutShort, and without this
            // test it would take the action of the newer movement.
            if (const auto action = state == CurrentAnimState ? std::exchange(pending_, nullptr) : nullptr)
                action();
        };
        if (state == ArmorHurt)
            Blink();
        // Called last, when the new state and pending_ are in place, since an action may itself
        // ask for the next movement.
        for (const auto& action : {startAction, cutShort})
            if (action)
                action();
    }

    void CraftQuestGoodCharacterController::Blink()
    {
        ShowBody(MainArmorBodyNoEye);
        Eye->SetActive(true);
        Eye->NewAnimationForAtlass(Sheets + "ArmorEye")->OnEnd = [this]
        {
            Eye->SetActive(false);
            ShowBody(MainArmorBodyWithEye);
        };
    }

    void CraftQuestGoodCharacterController::ShowBody(const Ref<Sprite>& body)
    {
        if (State().CraftHero)
            Animation->Picture().Sprite = body;
    }

    void CraftQuestGoodCharacterController::ShowArmor()
    {
        ShowBody(MainArmorBodyWithEye);
        Armor->SetActive(true);
        // Standing armour shows the sheet that a blow would play next: with 3 points it is sheet
        // 2, the one ArmorHurt takes when 2 are left.
        Armor->NewAnimationForAtlass(ArmorSheet(State().GoodHeroArmor - 1), {.TimeDelay = CustomAnimation::Idle});
        Armor->Picture().SetAlpha(0);
        Armor->GetTransform().SetScale(1.2f);
        Tweens::Scale(Armor->GetTransform(), 1, 1);
        Tweens::Fade(Armor->Picture(), 1, 1);
    }

    void CraftQuestGoodCharacterController::DoMagic(Action onEnd)
    {
        ++Field().Help;
        Hear("Craft/InCraft/GoodHummers");
        if (State().CraftHero)
        {
            Hand->SetActive(true);
            Hand->NewAnimationForAtlass(Sheets + "WeaponLight")->OnEnd = [this] { Hand->SetActive(false); };
        }
        else
            PlayAnimation(AnimState::Attack);
        // By the clock, since it is paid for: another movement may take the place of this one.
        Delay(static_cast<float>(ImpactFrame) / CustomAnimation::UsualRate,
              [onEnd]
              {
                  // The quest may have ended during the delay; the help is then dropped.
                  SetStatus(GameStatus::InProgress);
                  if (!IsFinished())
                      onEnd();
              });
        Panel().SwitchPanelState(LeftPanelState::FullOpenCoverdown, nullptr, true);
    }
}
