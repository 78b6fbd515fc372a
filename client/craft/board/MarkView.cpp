/*
 * Draws one quest mark on its cell and follows it through the mark's own events until it is
 * removed. A charging mark shows a fill that shines when full, a block mark appears and disappears
 * with the state of its cell, and a corroding one gets a looping mist. Create clones the template
 * and Init makes the subscriptions, so a view is tied to one mark for life.
 */
#include "client/craft/board/MarkView.h"

#include "base/Records.h"
#include "client/craft/quests/panel/CraftRightPanelController.h"
#include "client/craft/session/CraftController.h"

namespace Trelvane::Client
{
    RECORDS(MarkView)

    namespace
    {
        const std::string Marks = "Craft/Quests/Marks/Mark";
    }

    void MarkView::Create(const Ref<CraftQuestMark>& mark)
    {
        Clone(Templates::Find<MarkView>("UI/Craft/Board/QuestMarkPref"), {.Parent = UILinks::I->MarkUI})->Init(mark);
    }

    void MarkView::Init(Ref<CraftQuestMark> mark)
    {
        auto& craft = *CraftController::I;
        mark_ = std::move(mark);
        GetObject().Name = NameOf(mark_->Type);
        CellCover::Put(*this, CellCover::LocalOf(mark_->BindPlace));
        // The order matters: a move mark takes "Move" even if it also charges, and only the rest
        // are named after their type.
        Sign->Sprite = Resources::Load<Sprite>(Marks + (mark_->IsMove()       ? "Move"
                                                        : mark_->IsCharging() ? "Add"
                                                                              : NameOf(mark_->Type)));
        mark_->OnRemoved.Add(this, [this] { DestroyObject(); });

        Filled->SetActive(mark_->IsCharging());
        if (mark_->IsCharging())
        {
            mark_->OnCharge.Add(this, &MarkView::ShowCharge);
            // OnCharge reports later changes only, so the present charge is drawn at once.
            ShowCharge();
        }
        if (mark_->Type == CraftQuestMarkTypes::Block)
        {
            // The sign stays hidden until ShowBlock finds the cell blocked.
            Sign->SetActive(false);
            craft.OnCounted.Add(this, &MarkView::ShowBlock);
        }
        if (!mark_->Corrodes())
            return;
        auto& mist = craft.CreateAnimationForAtlass(GetTransform().Position().XY(), GetObject(),
                                                    std::string("Craft/Animations/ElementEffects/") +
                                                        (mark_->IsMove() ? "Hg_romb" : "Hg_plus"),
                                                    {.IsLoop = true});
        if (mark_->CorrodesGreatly())
            mist.Picture().Color = {1, 0, 0.5f, 1};
    }

    void MarkView::ShowCharge()
    {
        Filled->FillAmount = static_cast<float>(mark_->PowerCapacity) / CraftQuestMark::MaxPowerCapacity;
        mark_->IsFull() ? StartShine() : StopShine();
    }

    void MarkView::StopShine()
    {
        // The fade may stop anywhere between full and half alpha, so the alpha is put back by
        // hand.
        shineSequence_.Kill();
        Filled->SetAlpha(1);
        Filled->Sprite = Resources::Load<Sprite>(Marks + "PowerUpCover");
    }

    void MarkView::StartShine()
    {
        // ShowCharge may find the mark full again; a running shine is then left as it is.
        if (shineSequence_.IsActive())
            return;
        Filled->Sprite = Resources::Load<Sprite>(Marks + "PowerUpBright");
        shineSequence_ = Tweens::Fade(*Filled, 0.5f, 1).SetLoops(-1, ELoop::BackAndForth);
        if (const auto& craft = CraftController::I; craft->Recept->Name == "Quest2" && craft->RightPanel)
            craft->RightPanel->ForceShowTyps("Quest2_Stage2_FivePowerUp", false);
    }

    // An empty cell closes when the steps have run out.
    void MarkView::ShowBlock()
    {
        auto& craft = *CraftController::I;
        const bool blocks = craft.Recept->Steps < 1 && !craft.CellAt(mark_->BindPlace).Cell;
        // OnCounted may come without a change for this cell, and then nothing is replayed.
        if (std::exchange(isBlocking_, blocks) == blocks)
            return;
        Sign->SetActive(false);
        craft.CreateAnimationForAtlass(GetTransform().Position().XY(), *UILinks::I->EffectUI,
                                       "Craft/Animations/Quest/BlockAppear",
                                       {.IsDestroyOnEnd = true, .IsReverse = !blocks},
                                       Lifetime(this).Guard([this] { Sign->SetActive(isBlocking_); }));
    }
}
