/*
 * Keeps the view of one figure in step with its model. Init binds the view to the model's events,
 * and from then on the handlers change the frame, hammer, tower, cover and lines as those events
 * arrive. Control goes the other way when the hammer is pressed, which asks the craft controller
 * to seal the figure. Slots have a tower, a timed cover and lines from their linked elements,
 * while other figures get hammer and boost effects. Animations and lines are put on shared layers
 * outside this object, so their cleanup and callbacks can't rely on the view's own lifetime.
 */
#include "client/craft/board/s_Figure.h"

#include "base/Records.h"
#include "client/craft/animation/GlobalTime.h"
#include "client/craft/board/CraftSounds.h"
#include "client/craft/board/s_chooseModuleSystem.h"
#include "client/craft/session/CraftController.h"

namespace Trelvane::Client
{
    RECORDS(s_Figure)

    namespace
    {
        const std::string Effects = "Craft/Animations/FiguresEffects/";
        constexpr auto CoverSheet = "Craft/Animations/Figures/SlotCover";
        constexpr float CoverReturns = 3, CoverGivesWay = 5; // seconds
    }

    // Has to run before any other method, since they read Model without a check. The view is
    // centred between the first and last cells of the list, which is the figure's middle as long
    // as those two lie at opposite ends.
    void s_Figure::Init(Ref<Figure> figure)
    {
        Model = std::move(figure);
        GetObject().Name = fmt::format("Figure_{}:{}:", NameOf(Model->FigureType), NameOf(Model->FigureCompareType));
        const auto& cells = Model->CellList;
        CellCover::Put(*this, (CellCover::LocalOf(Board::PlaceOf(*cells.front())) +
                               CellCover::LocalOf(Board::PlaceOf(*cells.back()))) /
                                  2);
        Model->OnChoose.Add(this, &s_Figure::ShowChoice);
        Model->OnPreSeal.Add(this, &s_Figure::ShowAlone);
        Model->OnBlow.Add(this, &s_Figure::ShowBlow);
        Model->OnConnected.Add(this, &s_Figure::DrawLines);
        Model->OnDestroy.Add(this, &s_Figure::DestroyFigure);
        PlayBoardSound("slot_module_appear");
    }

    // The lift is applied in the view's own space before the conversion to world coordinates, so
    // it follows the view's scale and rotation.
    CustomAnimation& s_Figure::Play(const std::string& name, Object& layer, float lift, bool isReverse)
    {
        return CraftController::I->CreateAnimationForAtlass(GetTransform().ToWorld({0, lift, 0}).XY(), layer,
                                                            Effects + name,
                                                            {.IsDestroyOnEnd = true, .IsReverse = isReverse});
    }

    // ---- the hammer ----

    void s_Figure::Seal()
    {
        auto& craft = *CraftController::I;
        // A press counts only while the figure still has a choice open, is not sealed yet and the
        // game is running; otherwise it is ignored.
        if (Model->IsChoose && Model->FigureCondition != FigureConditions::Seal &&
            craft.CurrentGameStatus == GameStatus::InProgress)
            craft.SealFigure(Model);
    }

    void s_Figure::HideShowButton(bool show)
    {
        SealButton->SetActive(show && Model->IsChoose);
    }

    void s_Figure::ShowChoice()
    {
        // The optional starts empty, and an empty one equals neither true nor false, so the first
        // call goes through. Later calls with an unchanged choice stop here and don't restart the
        // cover's timer.
        if (std::exchange(wasChoosing_, Model->IsChoose) == Model->IsChoose)
            return;
        HideShowButton(true);
        // The picture's number rises as Chanse falls, and is 0 while Chanse still equals Blows.
        SealButton->Image->Sprite =
            Resources::Load<Sprite>(fmt::format("Craft/Figures/hummer/hummer_{}", Figure::Blows - Model->Chanse));
        Frame->Sprite = Resources::Load<Sprite>(Model->IsChoose ? "Craft/Figures/Rival" : "Craft/Figures/Frame");
        // The pending timer belongs to the previous state; left running, it could open or close
        // the cover against the new one.
        cover_.Stop();
        if (Model->IsSlot())
            cover_ = Model->IsChoose ? Delay(CoverGivesWay, [this] { CloseSlotCover(); })
                                     : Delay(CoverReturns, [this] { OpenSlotCover(); });
    }

    void s_Figure::RaiseTower()
    {
        // The sprite doubles as the mark that the tower was raised. It is set at once while the
        // image is shown only after the animation, so a second event in between doesn't play it
        // again.
        if (!Model->IsSlot() || FigureImage->Sprite)
            return;
        FigureImage->Sprite = Resources::Load<Sprite>(Effects + "tower_in_00023");
        // The animation lives on another layer and may outlast this view, hence the guarded
        // callback.
        Play("SlotAppear", *UILinks::I->SlotsEffecUI).ActiveAnimation->OnEnd =
            Lifetime(this).Guard([this] { FigureImage->SetActive(true); });
    }

    void s_Figure::ShowAlone()
    {
        RaiseTower();
        if (!Model->IsSlot())
            Play("HammerBlow", *UILinks::I->EffectUI, -10);
    }

    void s_Figure::ShowBlow(bool seals)
    {
        // Forgetting the last choice makes the next ShowChoice redraw in full, which brings back
        // the hammer hidden here with its new number.
        wasChoosing_.reset();
        HideShowButton(false);
        RaiseTower();
        if (!seals)
        {
            AudioCollection::PlayUIsound("Craft/Hummer");
            Play("HammerBlow", *UILinks::I->EffectUI, -10);
        }
        else if (!Model->IsSlot())
        {
            FigureImage->Sprite =
                Resources::Load<Sprite>("Craft/Animationss/FiguresEffects/BoostCover/processor_cover_00049");
            FigureImage->SetActive(true);
            Play("BoostAppear", *UILinks::I->EffectUI, 8);
            Play("BoostCover", *UILinks::I->EffectUI, 8);
        }
    }

    // ---- a slot ----

    void s_Figure::DrawLines()
    {
        auto& craft = *CraftController::I;
        Lab->Content = Model->IsChoose ? "" : std::to_string(Model->CurrentCasin);
        std::vector<Position> linked;
        for (const auto& element : Model->CurrentElementConnecting)
            linked.push_back({element.X, element.Y});
        // The label above is refreshed even when the links are the same; only the lines are left
        // as they are.
        if (linked == linked_)
            return;
        // Contact is heard when links are gained, not when they are lost or merely replaced.
        if (linked.size() > linked_.size())
            PlayBoardSound("elec_contact");
        linked_ = std::move(linked);
        for (const auto& line : std::exchange(lineList_, {}))
            line->Destroy();

        // The entries must keep the order in which AroundAreaCycle yields the neighbours, because
        // the same index picks both the offset and the angle: side 2 gives {-40, 3} and a turn of
        // 180 degrees.
        constexpr Vector2 Towards[] = {{40, 0}, {3, 40}, {-40, 3}, {-3, -40}}; // the slot, from each of its sides
        for (const auto* cell : Model->CellList)
            for (int side = 0; const auto at : Board::AroundAreaCycle(Board::PlaceOf(*cell)))
            {
                if (at && std::ranges::count(linked_, *at))
                {
                    auto& line = GlobalTime::CreateImage(craft.WorldOf(*at, Towards[side]), *UILinks::I->LentUI,
                                                         "Craft/Figures/Polos/WhiteLent");
                    line.GetTransform().SetLocalAngles({0, 0, 90 * static_cast<float>(side)});
                    line.Color = craft.Field->LineColor(craft.ElementAt(*at)->Elem->ID);
                    lineList_.emplace_back(&line.GetObject());
                }
                // Counted for neighbours without a line and for places off the board too, or the
                // later sides would get the wrong offset and angle.
                ++side;
            }
    }

    void s_Figure::CloseSlotCover()
    {
        if (!SlotCover->IsActive())
            return;
        // Touches stop before the animation starts, so the cover can't be clicked again while it
        // is going away.
        SlotCover->Picture().TakesTouches = false;
        PlayBoardSound("slot_cover_disappear");
        SlotCover->NewAnimationForAtlass(CoverSheet)->OnEnd = [this] { SlotCover->SetActive(false); };
    }

    void s_Figure::OpenSlotCover()
    {
        // The chooser needs the slots uncovered, so a timer that fires while it exists changes
        // nothing.
        if (SlotCover->IsActive() || s_chooseModuleSystem::I)
            return;
        SlotCover->SetActive(true);
        SlotCover->Picture().TakesTouches = false;
        PlayBoardSound("slot_cover_appear");
        // Played backwards, the closing sheet brings the cover in; it accepts touches once it is
        // fully there.
        SlotCover->NewAnimationForAtlass(CoverSheet, {.IsReverse = true})->OnEnd = [this]
        { SlotCover->Picture().TakesTouches = true; };
    }

    void s_Figure::OnClickOpenSlotCover()
    {
        CloseSlotCover();
        // Any earlier timer is replaced, so the cover returns a full three seconds after the
        // latest click.
        cover_.Stop();
        cover_ = Delay(CoverReturns, [this] { OpenSlotCover(); });
    }

    void s_Figure::DestroyFigure()
    {
        PlayBoardSound("slot_disappear");
        if (Model->IsSlot() && Model->FigureCondition != FigureConditions::UnSeal)
            Play("SlotAppear", *UILinks::I->SlotsEffecUI, 0, true);
        // The lines lie on the shared layer and would stay on the board if only this object were
        // destroyed.
        for (const auto& line : std::exchange(lineList_, {}))
            line->Destroy();
        DestroyObject();
    }
}
