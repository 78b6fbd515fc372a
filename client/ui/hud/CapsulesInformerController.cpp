/*
 * Runs a strip of informers for the player's capsules and the reverse attacks aimed at his places.
 * Once a second Show joins both lists into rows, one for a capsule and one for an attacked place
 * without a capsule, and fills a view from each row by Init and then UpdateInfo. A view keeps its
 * row's capsule, attack and place, so that its clicks act on what it shows at that moment.
 */
#include "client/ui/hud/CapsulesInformerController.h"

#include "base/Records.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/reverse/ReverseAttackActive.h"
#include "client/battle/reverse/ReverseAttackSystem.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/Times.h"
#include "common/protocol/ESubScreen.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/terra/holding/PlayerCounters.h"
#include "common/terra/holding/PlayerReverseAttacks.h"
#include "common/terra/holding/ReverseAttack.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(CapsuleInformerController, CapsulesInformerController)

    std::vector<CapsuleInformer> CapsuleInformer::GetInformers(const std::vector<Ref<Common::Building>>& buildings,
                                                               const std::vector<Ref<ReverseAttack>>& attacks)
    {
        std::vector<CapsuleInformer> informers;
        for (const auto& building : buildings)
            informers.push_back({nullptr, building, building->GetMapPos()});
        for (const auto& attack : attacks)
        {
            // The search covers rows added for earlier attacks too, so several attacks on one
            // place without a capsule share a row.
            const auto known = std::ranges::find_if(informers, [&attack](const auto& one)
                                                    { return one.Terra.IsEqual(attack->Target); });
            // The attack with the smallest Time stays: 50, 30 and 40 for one place leave 30. At
            // equal times the later in the list wins, which favours the running attacks that Show
            // puts at the end.
            if (known == informers.end())
                informers.push_back({attack, nullptr, attack->Target});
            else if (!known->Attack || known->Attack->Time >= attack->Time)
                known->Attack = attack;
        }
        return informers;
    }

    // ---- one informer ----

    void CapsuleInformerController::OnWake()
    {
        TimerSpeedUpButton->OnClick.Add(this,
                                        [this]
                                        {
                                            // The button goes at once, so that a second click
                                            // cannot follow; the next refresh decides whether it
                                            // comes back.
                                            TimerSpeedUpButton->SetActive(false);
                                            ReverseAttackSystem::I->CallSooner(Attack);
                                        });
    }

    void CapsuleInformerController::Init(const CapsuleInformer& informer)
    {
        // Views are used again for other rows, so all three are set even when empty.
        Capsule = informer.Building;
        Attack = informer.Attack;
        Terra = informer.Terra;
        CapsuleImage->Sprite = CapsuleProgressImage->Sprite =
            Capsule ? ImageExt::GetSprite64(Capsule->Id) : CapsulesInformerController::I->TerraIco;
        ReverseTimeText->Color = Attack && Attack->IsBig() ? Color::Red : Color::White;
    }

    void CapsuleInformerController::UpdateInfo()
    {
        // The fill shows what is lost, not what is left: HP of 0.75 fills a quarter.
        if (Capsule)
            CapsuleProgressImage->FillAmount = 1 - Capsule->HP;
        else
            CapsuleProgressImage->SetActive(false);
        CapsuleEffectivityText->Content =
            Capsule ? fmt::format("{0:.0f}%", Capsule->GetSynergyMainEffectivity() * 100) : "";
        ReverseTimeText->SetActive(Attack != nullptr);
        ReversePowerImage->SetActive(Attack != nullptr);
        // The order matters, as ShowAttack reads the attack without asking whether there is one.
        // It is also more than a question: it writes the time and the picture of the attack's
        // power.
        TimerSpeedUpButton->SetActive(Attack && ShowAttack());
    }

    // Answers whether it is worth hurrying.
    bool CapsuleInformerController::ShowAttack()
    {
        // Both ends count: 6 and 899 seconds answer true, 5 and 900 false.
        constexpr int soonest = 6, latest = 899;

        ReversePowerImage->Sprite = ImageExt::GetSpriteCherep(*Attack);
        const auto left = ReverseAttackSystem::ShownSeconds(*Attack);
        // This case must leave early: an empty optional compares as less than any number, and
        // would pass below for an attack whose time has come.
        if (!left)
        {
            ReverseTimeText->Content.clear();
            return true;
        }
        // Once less than a second is left, the number of the current wave stands in place of the
        // time, as in 3X.
        ReverseTimeText->Content = left < 1 ? fmt::format("{0}X", Attack->WavesCurrent) : Times::ToTimeStringHS(*left);
        if (left < 1)
        {
            auto& place = ReverseTimeText->GetTransform();
            // The two halves last a second together, as long as the pause between refreshes, so
            // the text keeps pulsing.
            Sequence().Append(Tweens::Scale(place, 1.3f, 0.5f)).Append(Tweens::Scale(place, 1.0f, 0.5f));
        }
        return left >= soonest && left <= latest;
    }

    void CapsuleInformerController::OnClickCapsule()
    {
        // The attack comes first, so a click on a capsule under attack leads the hero to the front
        // and not to the capsule.
        const auto aim = Attack    ? ServerComponentsExt::GetPositionNearFront(*Attack)
                         : Capsule ? ServerComponentsExt::GetPosition(*Capsule)
                                   : ClientPositionExt::GetCentrPos(Terra);
        PlayerLinks::PlayerOriginal->SetMovementTarget(aim, EMoveState::ToClick);
    }

    // ---- the strip ----

    std::vector<Ref<Building>> CapsulesInformerController::GetCapsules()
    {
        return PlayerModel::I->GetBuildings()->GetCapsules();
    }

    void CapsulesInformerController::OnWake()
    {
        // The views' Init takes the picture for places without a capsule through this link, so it
        // has to be set before the strip is filled.
        I = this;
        AddCapsuleInformer->OnClick.Add(this,
                                        [] { UIPlayController::I->ShowShopWithCategory(ESubScreen::ShopCapsules); });
        Tweens::Scale(AddCapsuleInformer->GetTransform(), 1.3f, 0.2f).SetLoops(-1, ELoop::BackAndForth);
    }

    void CapsulesInformerController::OnEnable()
    {
        // Switching on builds the rows from nothing; the refreshes after it keep the views and
        // just fill them again.
        Show(true);
        Repeat(1, 1, [this] { Show(false); });
    }

    void CapsulesInformerController::Show(bool reinit)
    {
        // Clearing comes before the test for a map, so a strip switched on without one stays empty
        // instead of showing old rows.
        if (reinit)
            Informers.Clear();
        if (!HasMap() || !ReverseAttackSystem::I)
            return;
        // This is a copy, so adding the running attacks does not change the system's own list.
        auto attacks = ReverseAttackSystem::AttackList().Attacks;
        for (const auto& running : ReverseAttackSystem::I->ActiveAttacks)
            if (running)
                attacks.push_back(running->Attack);
        Informers.ShowAll(CapsuleInformer::GetInformers(GetCapsules(), attacks), *InformerPrefab, GetObject(),
                          [](const CapsuleInformer& informer, CapsuleInformerController& view)
                          {
                              view.Init(informer);
                              view.UpdateInfo();
                          });
        AddCapsuleInformer->SetActive(PlayerModel::I->Counters().AdditionCapsulesPoints > 0);
        // Rows may just have been added, so the button is moved behind them to stay last in the
        // strip.
        AddCapsuleInformer->GetObject().SetSiblingIndex(GetObject().ChildCount());
    }
}
