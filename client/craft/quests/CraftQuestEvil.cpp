// The evil character comes, charges and strikes; what that does to the good hero.

#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/craft/quests/QuestScene.h"
#include "client/tutorial/TutorialHelper.h"
#include "common/craft/BaseQuestReciept.h"
#include "common/player/Player.h"
#include "common/player/craft/CraftData.h"
#include "common/player/progress/EHelp.h"
#include "common/protocol/EServerCommand.h"
#include "common/util/Saver.h"

namespace Trelvane::Client
{
    using namespace QuestScene;

    namespace
    {
        constexpr int ChargeWithHammers = 10; // seconds, in place of a quick one: the player may still find a way
        constexpr int HurriedCharge = 2;
        constexpr int Killing = 100;
        constexpr float BetweenStrikes = 2, BeforeDeed = 3;
        constexpr int LightningRate = 12;

        const std::string Sheets = "Craft/Animations/Quest/";

        template <class Test>
        Ref<BaseCraftHero> FirstHero(Test test)
        {
            // The order of the items decides, not price or strength: the first hero who needs no
            // level and passes the test is taken. Null when there is none.
            for (const auto& item : CraftData::Items())
                if (auto hero = std::dynamic_pointer_cast<BaseCraftHero>(item);
                    hero && hero->RequiredLevel < 1 && test(*hero))
                    return hero;
            return nullptr;
        }
    }

    RoutineLink CraftQuestController::EvilTimer(float seconds)
    {
        return Delay(seconds, [this] { ActivateEvil(1, SlowCharge); });
    }

    // Starts the chain EvilAppear, EvilAngry, EvilCharge, EvilSleep. The end of each animation or
    // of the fill leads to the next step, and the steps check EvilState again, as StopEvil may
    // have come between. Refused when the quest is finished, in the first 10 seconds, or while he
    // is not asleep.
    bool CraftQuestController::ActivateEvil(int damage, int speed)
    {
        if (IsFinished() || Lopata < CalmSeconds || Panel().EvilState != EvilActions::EvilSleep)
            return false;
        Hear("Craft/InCraft/Quest/Evil/EvilAngry");
        // The argument counts blows: 1 leaves none to follow, 99 leaves 98. Each takes one point,
        // as Damage is set to 1.
        StrikesToCome = std::max(0, damage - 1);
        Damage = 1;
        // A quick charge of 3 seconds becomes 10 while Steps are left; a slow one of 20 stays as
        // it is.
        Speed = speed == QuickCharge && Quest->Steps > 0 ? ChargeWithHammers : speed;
        IsEvilActive = true;
        Panel().EvilState = EvilActions::EvilAppear;
        Panel().SwitchPanelState(LeftPanelState::FullOpenCoverdown);
        Panel().RefreshEvilPosition();
        GoodHero().PlayAnimation(EGoodAnimState::Fear);
        EvilOne().MyImage->TakesTouches = true;
        EvilOne().PlayAnimation(EEvilAnimState::Appear, nullptr, Lifetime(this).Guard([this] { EvilAngry(); }));
        return true;
    }

    void CraftQuestController::EvilAngry()
    {
        // StopEvil may have sent him away while he was appearing; without this check he would
        // charge all the same.
        if (Panel().EvilState != EvilActions::EvilAppear)
            return;
        Panel().EvilState = EvilActions::EvilAngry;
        EvilOne().ShowCharging(true);
        Charge();
    }

    void CraftQuestController::Charge()
    {
        // Two fills at once would end in two strikes, so the old one is killed first.
        Panel().EvilFillTweener.Kill();
        Panel().EvilFillTweener = Tweens::Fill(*EvilOne().FilledCover, 1, static_cast<float>(Speed))
                                      .SetEase(EEase::Linear)
                                      .OnDone(this, [this] { EvilStrike(); });
    }

    void CraftQuestController::SpeedUpEvil()
    {
        // Nothing to hurry unless the fill is running: before it he is still appearing, after it
        // the strike has begun.
        if (!Panel().EvilFillTweener.IsPlaying())
            return;
        Speed = HurriedCharge;
        Charge();
    }

    void CraftQuestController::EvilStrike()
    {
        auto& evil = EvilOne();
        evil.MyImage->TakesTouches = false;
        evil.ShowCharging(false);
        Panel().StopChooseHero();
        Panel().SwitchPanelState(LeftPanelState::FullOpenCoverdown, nullptr, true);
        Panel().SwitchPanelState(LeftPanelState::Lock, nullptr, true);
        // Marks the strike as under way. Both callbacks below look for this state, so a StopEvil
        // during the attack or the lightning keeps the blow from landing.
        Panel().EvilState = EvilActions::EvilCharge;
        IsEvilActive = false;
        Hear("Craft/InCraft/EvilShot");
        evil.Animation->NewAnimationForAtlass(Sheets + "EvilPinkAttack")->OnEnd = Lifetime(this).Guard(
            [this, &evil]
            {
                if (Panel().EvilState != EvilActions::EvilCharge)
                    return;
                evil.Lighting->SetActive(true);
                evil.Lighting->FramePerSec = LightningRate;
                evil.Lighting->NewAnimationForAtlass(Sheets + "Lighing", {.TimeDelay = 1})->OnEnd =
                    Lifetime(this).Guard([this] { LandStrike(); });
            });
    }

    void CraftQuestController::LandStrike()
    {
        if (Panel().EvilState != EvilActions::EvilCharge)
            return;
        Hear("Craft/InCraft/EvilDissapear");
        // He goes before the damage is counted. The later blows of a row come from strike_ alone
        // and need him no more.
        SendEvilAway();
        GoodHeroTakeDamage();
    }

    void CraftQuestController::SendEvilAway()
    {
        // With the state at EvilSleep, callbacks still to come from his animations find it changed
        // and return; killing the fill keeps it from ending in a strike.
        Panel().EvilState = EvilActions::EvilSleep;
        Panel().EvilFillTweener.Kill();
        Panel().EvilCloud->SetActive(false);
        IsEvilActive = false;
        auto& evil = EvilOne();
        evil.MyImage->TakesTouches = false;
        evil.ShowCharging(false);
        evil.Lighting->SetActive(false);
        evil.PlayAnimation(EEvilAnimState::Dissapear, nullptr, [&evil] { evil.SetActive(false); });
    }

    void CraftQuestController::StopEvil()
    {
        if (Panel().EvilState == EvilActions::EvilSleep)
            return;
        Damage = 1;
        StrikesToCome = 0;
        SendEvilAway();
        Panel().StopChooseHero();
        const auto before = Panel().PrevState;
        // Goes back to the panel state from before he came, unless there was none, it is the
        // present one, or it would leave the panel locked.
        if (before != Panel().CurState && before != LeftPanelState::None && before != LeftPanelState::Lock)
            Panel().SwitchPanelState(before, nullptr, true);
        GoodHero().PlayAnimation(EGoodAnimState::Idle);
    }

    // Deals one blow and plans what follows. Without armour, with health 3 and StrikesToCome 2,
    // blows fall at 0, 2 and 4 seconds: health goes to 2, 1 and 0, and the third leads to Die.
    void CraftQuestController::GoodHeroTakeDamage()
    {
        // A delayed blow may come due after the quest has ended.
        if (IsFinished())
            return;
        auto& state = State();
        if (Damage >= Killing)
        {
            state.ResetHeroHealthLocal(false);
            GoodHero().Armor->SetActive(false);
            state.GoodHeroHealth -= Damage;
            return RecieveDamageResult();
        }
        ++ReceivedDamage;
        if (state.CraftHero)
            StrikeArmor();
        else
        {
            --state.GoodHeroHealth;
            GoodHero().PlayAnimation(EGoodAnimState::Hurt);
        }
        // A point of armour that was spent on magic holds nothing off: the next blow follows.
        if (int& left = StrikesToCome > 0 ? StrikesToCome : state.GoodHeroReservedLives;
            left > 0 && state.GoodHeroHealth >= 0)
        {
            --left;
            strike_ = Delay(BetweenStrikes, [this] { GoodHeroTakeDamage(); });
        }
        else if (state.GoodHeroHealth > 0 || state.GoodHeroArmor > 0)
            strike_ = Delay(BeforeDeed, [this] { AfterStrike(); });
        // Stays last: on death Die stops strike_, and a blow planned after that would still be
        // pending.
        RecieveDamageResult();
    }

    void CraftQuestController::StrikeArmor()
    {
        auto& state = State();
        --state.GoodHeroArmor;
        ServerController::Game->SendAddBonus(EServerCommand::UseCraftArmor);
        // With armour 2 the first blow leaves 1 and ends here; the second leaves 0 and goes on to
        // take the armour off.
        if (state.GoodHeroArmor > 0)
            return GoodHero().PlayAnimation(EGoodAnimState::ArmorHurt);
        GoodHero().PlayAnimation(EGoodAnimState::ArmorHurt, nullptr,
                                 [] { GoodHero().PlayAnimation(EGoodAnimState::Unwear); });
        state.ArmorType = 0;
        // Without a CraftHero the next blow goes to health in GoodHeroTakeDamage, and RestartLevel
        // resets the health.
        state.CraftHero = nullptr;
    }

    void CraftQuestController::RecieveDamageResult()
    {
        Panel().UpdateHealthStats();
        // Either health or armour keeps him standing; he dies when both are used up.
        if (State().GoodHeroHealth <= 0 && State().GoodHeroArmor <= 0)
            return Die();
        Panel().SwitchPanelState(LeftPanelState::FullOpenCoverdown, nullptr, true);
        Hear("Craft/InCraft/GoodHit");
    }

    void CraftQuestController::Die()
    {
        Hear("Craft/InCraft/GoodDie");
        strike_.Stop();
        State().GoodHeroReservedLives = 0; // of an armour that is gone
        // Besides stopping play, this tells RestartLevel that the quest is over, so the life paid
        // below is not charged a second time.
        Field().ChangeGameStatus(GameStatus::IsFinished);
        Panel().DropTyps();
        Panel().ClearDeathReasonsPointers();
        Panel().SwitchPanelState(LeftPanelState::Lock, nullptr, true);
        if (!IsPuzzle()) // a puzzle's loss is counted with the server's answer
        {
            // The life is paid now: who left while the hero falls would keep it.
            CountDefeat();
            ServerController::Game->SendChangeCurrency(-1, ECurrency::Life);
            TellStatistics(-1);
        }
        const auto afterwards = [this]
        {
            if (IsPuzzle())
            {
                // The cast relies on the type Puzzle going with a BasePuzzleReciept. The cleared
                // mark makes Report send the loss.
                static_cast<BasePuzzleReciept&>(*Quest).IsOpenZamok = false;
                return Report();
            }
            Panel().SwitchPanelState(LeftPanelState::FullOpenCoverUp, nullptr, true);
            Panel().SwitchPanelState(LeftPanelState::Lock);
            Panel().ChangePanelCategory(EPanelCategory::Timer);
        };
        GoodHero().PlayAnimation(EGoodAnimState::Death, nullptr, Lifetime(this).Guard(afterwards));
    }

    void CraftQuestController::Revive()
    {
        // Clears what is left of a row and of the idling penalty. Health and game status are not
        // changed here.
        StrikesToCome = 0;
        IsDeadHero = false;
        EndGameTimer = 0;
        GoodHero().PlayAnimation(EGoodAnimState::Idle);
    }

    void CraftQuestController::AfterStrike()
    {
        strike_ = {};
        // The deed must not cut into magic that is still running, so this asks again every second
        // until it is over.
        if (Panel().IsMagicUnderWay()) // it may want the player to pick a cell, too
        {
            strike_ = Delay(1, [this] { AfterStrike(); });
            return;
        }
        // The action is taken out as it is handed over, so one deed is done once even if another
        // blow follows.
        if (AfterStrikeAction && !IsFinished())
            GoodHero().DoMagic(Lifetime(this).Guard(std::exchange(AfterStrikeAction, nullptr)));
    }

    void CraftQuestController::OpenBuyHeroPanelIfNeeded(int damage)
    {
        // Opens the heroes for a blow that would use up everything: damage 2 against health 1 and
        // free armour 1 does, damage 1 does not.
        if (damage < State().GoodHeroHealth + State().FreeArmor())
            return;
        // Whatever tip is shown: he may be gone before it ends.
        Panel().SwitchPanelState(LeftPanelState::FullOpenCoverUp, nullptr, Panel().CurState != LeftPanelState::Lock);
        Panel().ChangePanelCategory(EPanelCategory::Heroes);
        Panel().StopChooseHero();
        if (auto* slot = ChooseSiutableHero(damage))
            Panel().ChooseHeroTween = Pulse(*slot, 1.1f);
    }

    // One that he can pay for at once, else any that would do, but only until hiring was explained.
    Object* CraftQuestController::ChooseSiutableHero(int needValue)
    {
        const int crystals = PlayerModel::I->GetMoney(ECurrency::Crystal);
        const bool wasExplained = Saver::I->Exists(TutorBuyHelp);
        const auto willDo = [=](const BaseCraftHero& hero) { return hero.Health >= needValue; };
        // Hammers come before crystals. For a need of 2 with 3 Steps left, a hero with health 2
        // and a hammer price of 3 is taken. A price of 0 means he is not offered for that
        // currency.
        auto hero = FirstHero([&](auto& h) { return willDo(h) && h.HammerPrice > 0 && h.HammerPrice <= Quest->Steps; });
        if (!hero)
            hero = FirstHero([&](auto& h) { return willDo(h) && h.CrystalPrice > 0 && h.CrystalPrice <= crystals; });
        if (!hero && !wasExplained)
            hero = FirstHero([&](auto& h) { return willDo(h) && h.CrystalPrice > 0; });
        // Set even when nobody was found, so an earlier suggestion does not linger.
        storageHero = hero;
        if (!hero)
            return nullptr;
        if (!wasExplained && !IsPuzzle()) // which may end before the hint comes
        {
            TutorialHelper::ShowHelp(EHelp::CraftBuy, false);
            // From the next call on, a hero the player cannot pay for is no longer suggested.
            Saver::I->SaveString(TutorBuyHelp, "+");
        }
        return Panel().HeroList->Child(hero->Name);
    }

    void CraftQuestController::ForceHammers()
    {
        // Spends a point of armour on hammers, so one must be free. It counts at once as damage
        // received, and the reserved life later brings an extra blow in GoodHeroTakeDamage.
        if (State().FreeArmor() < 1)
            return;
        ++State().GoodHeroReservedLives;
        ++ReceivedDamage;
        Panel().SendHammers(1);
        Panel().UpdateHealthStats();
    }
}
