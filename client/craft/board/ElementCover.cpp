/*
 * Shows one element of the rules on the board and turns drags into moves. Init subscribes to the
 * element's events, which drive its colour, corrosion, shield, slides and removal, while OnFrame
 * compares state and power with what was last shown and redraws the face and teeth on a
 * difference. A drag runs from OnDragBegin through OnDrag to the controller's TryMove; the view
 * does not change the element's place itself but slides when the element reports a new one. One
 * animated overlay serves the aura, the membrane and the golden cube, so whoever starts an
 * animation there replaces the former one.
 */
#include "client/craft/board/ElementCover.h"

#include "base/Records.h"
#include "client/craft/board/CraftSounds.h"
#include "client/craft/flow/CraftCommon.h"
#include "client/craft/session/CraftController.h"
#include "client/toolkit/Utils.h"

namespace Trelvane::Client
{
    RECORDS(ElementCover)

    using enum EElementState;

    namespace
    {
        const std::string Effects = "Craft/Animations/ElementEffects/";
        constexpr Color GreatCorrosion{1, 0, 0.5f, 1};
        constexpr float SlideSeconds = 0.3f;
        constexpr float DropsAt = 0.5f, SpringsBackAt = 0.9f; // of the way to the next cell
        constexpr int TeethInLevel = 3;

        Ref<Sprite> LoadElementFaces(EElementState state, const std::string& id)
        {
            // Good and evil states have a face for each element and state; all the others share
            // one neutral face.
            const bool hasSide = BoardElement::IsGood(state) || BoardElement::IsEvil(state);
            return Resources::Load<Sprite>("Elements/Faces/" + (hasSide ? id + NameOf(state) : NameOf(NeutralSleep)));
        }
    }

    void ElementCover::Init(Ref<BoardElement> element)
    {
        Element = std::move(element);
        GetObject().Name = Element->Elem->ID;
        Element->ChangecolorDel.Add(this, [this](EElementColor) { ElementChangeColor(); });
        Element->ReplaceElement.Add(this, &ElementCover::MoveStartPosition);
        Element->OnDestroyElement.Add(this, &ElementCover::DestroyElement);
        Element->OnStateEntered.Add(this, &ElementCover::OnStateEntered);
        Element->ChangePowerDel.Add(this, &ElementCover::OnPowerChange);
        Element->OnCorrosionSteps.Add(this, &ElementCover::ShowCorrosionSteps);
        // The shield's animation starts half a second after the alliance changes.
        Element->OnAlliance.Add(this, [this](bool isCrash)
                                { Delay(0.5f, [this, isCrash] { CreateAnimationKogorta(isCrash); }); });
        Element->OnChangeFade.Add(this, [this](int count)
                                  { ElemAnimatedCover->Picture().SetAlpha(count == 1 ? 0.6f : 0.3f); });
        // Sealing is no change of state, so its effects are started by hand. For a corroded
        // element this replays the membrane; the state passed as the former one is not read on
        // that path.
        Element->SealElementDel.Add(this,
                                    [this]
                                    {
                                        if (Element->State() == Corrosion)
                                            OnStateEntered(NeutralSleep);
                                        else if (Element->State() == GoodAwake)
                                            PlayBoardSound("HeartGood");
                                    });

        // A new view is put straight on its cell; only later changes of place slide.
        CellCover::Put(*this, CellCover::LocalOf(Element->Place()));
        ElementChangeColor();
        ShowFace();
        if (!Element->IsGoldCube())
            return;
        // Must follow ShowFace, which sets the face's alpha back to 1.
        HideElement();
        PlayOverlay("Craft/Animations/Elements/LightBox", true);
    }

    // ---- looks ----

    // The body has the colour that counts now, whatever kind the element was bought as.
    void ElementCover::ElementChangeColor()
    {
        const auto& record = *Element->Elem;
        // The golden cube has only its overlay to show, so its hidden pictures need no sprites.
        if (Element->IsGoldCube())
            return;
        ElemImage->Sprite = Resources::Load<Sprite>("Elements/" + NameOf(record.Type) + NameOf(record.ColorType));
        ElemColor->Sprite = Resources::Load<Sprite>("Elements/Colors/" + NameOf(record.ColorType));
        ElemType->Sprite = Resources::Load<Sprite>("Elements/Types/" + NameOf(record.Type));
    }

    void ElementCover::ShowKinds(bool showsColor, bool showsType)
    {
        ElemColor->SetActive(showsColor);
        ElemType->SetActive(showsType);
    }

    void ElementCover::HideElement()
    {
        for (const auto& part : {ElemFace, ElemImage, ElemColor, ElemType})
            part->SetAlpha(0);
    }

    void ElementCover::ShowFace()
    {
        // Remembered so that OnFrame sees no difference until the state changes again.
        shownState_ = Element->State();
        ElemFace->Sprite = LoadElementFaces(shownState_, Element->Elem->ID);
        // The old pulse has to stop before the alpha is restored, or it would go on fading the new
        // face.
        pulse_.Kill();
        ElemFace->SetAlpha(1);
        if (shownState_ == GoodSleep || shownState_ == EvilSleep)
            pulse_ = Tweens::Fade(*ElemFace, 0.5f, 1).SetLoops(-1, ELoop::BackAndForth);
    }

    void ElementCover::PlayOverlay(const std::string& path, bool isLoop)
    {
        // The overlay now belongs to the new animation. Were the flag left set, ShowPower would
        // switch that animation off when the aura's level is lost.
        isAnimCreate_ = false;
        ElemAnimatedCover->SetActive(true);
        // Takes back the red of great corrosion and any alpha left by OnChangeFade.
        ElemAnimatedCover->Picture().Color = Color::White;
        ElemAnimatedCover->NewAnimationForAtlass(path, {.IsLoop = isLoop});
    }

    // Three teeth, and from the second level on an aura that stands for three more.
    void ElementCover::ShowPower()
    {
        const int power = std::abs(shownPower_), level = CraftCommon::GetLevel(static_cast<uint8_t>(power));
        const auto tooth = Resources::Load<Sprite>(shownPower_ > 0 ? "Elements/GoodPowerElementIcon"
                                                                   : "Elements/EvilPowerElementIcon");
        for (int index = 0; index < PowerTooths->ChildCount(); ++index)
        {
            auto& child = *PowerTooths->Child(index);
            // At level 2 the aura replaces three teeth, so a power of 5 there would light 2. At
            // any other level the power itself is the count, and beyond the number of pictures all
            // of them are lit.
            child.SetActive(index < power - (level == 2 ? TeethInLevel : 0));
            child.GetComponent<Image>()->Sprite = tooth;
        }
        if (level >= 2)
        {
            PlayOverlay(Effects + "ElementState/" + (shownPower_ > 0 ? "good_2" : "evil_2"), true);
            // Set after PlayOverlay, which clears it.
            isAnimCreate_ = true;
        }
        else if (std::exchange(isAnimCreate_, false))
            ElemAnimatedCover->SetActive(false);
    }

    void ElementCover::ShowCorrosionSteps()
    {
        for (int index = 0; index < CorrosionSteps->ChildCount(); ++index)
        {
            auto& child = *CorrosionSteps->Child(index);
            child.SetActive(index < Element->corrosionCount);
            child.GetComponent<Image>()->Color = Element->IsGreatCorrosion ? GreatCorrosion : Color::White;
        }
    }

    void ElementCover::OnFrame()
    {
        // There is no element until Init has run.
        if (!Element)
            return;
        // While the animation of an awakening face plays, the old face stays; the new one is set
        // on the first frame after it ends.
        if (Element->State() != shownState_ && !isFaceComing_)
            ShowFace();
        // An element that is not awake counts as 0 and shows no teeth. The exchange stores the new
        // balance and compares the old one with it, so the pictures are rebuilt only on a change.
        if (const int power = Element->IsAwake() ? Element->Balance() : 0; std::exchange(shownPower_, power) != power)
            ShowPower();
    }

    void ElementCover::OnStateEntered(EElementState before)
    {
        const auto state = Element->State();
        if (state == Corrosion)
        {
            PlayOverlay(Effects + "Hg_membrane_in", false);
            // Queued behind the opening animation, and looped until another animation replaces it.
            ElemAnimatedCover->AddAnimationForAtlass(Effects + "Hg_membrane_cycle", {.IsLoop = true});
            // Has to come after PlayOverlay, which resets the colour to white.
            ElemAnimatedCover->Picture().Color = Element->IsGreatCorrosion ? GreatCorrosion : Color::White;
            return ShowCorrosionSteps();
        }
        // The membrane's last animation hides the overlay when it ends.
        if (before == Corrosion)
            ElemAnimatedCover->NewAnimationForAtlass(Effects + "Hg_membrane_out")->OnEnd = [this]
            { ElemAnimatedCover->SetActive(false); };
        // Without a craft controller there is no board to play the awakening on; the face then
        // changes through OnFrame alone.
        if (!Element->IsAwake() || !CraftController::I)
            return;

        PlayBoardSound(Element->IsGood() ? "HeartGood" : "HeartEvil");
        isFaceComing_ = true;
        // For a good element at level 2 the path ends in good_face_2.
        const auto face = fmt::format("{}{}_face_{}", Effects, Element->IsGood() ? "good" : "evil",
                                      CraftCommon::GetLevel(Element->Elem->Power));
        // The animation is placed on the effect layer and not under this view, so its end can come
        // after the view is gone. The guard ties the callback to the view's lifetime.
        CraftController::I->CreateAnimationForAtlass(CraftController::I->WorldOf(Element->Place()),
                                                     *UILinks::I->EffectUI, face, {.Speed = 2, .IsDestroyOnEnd = true},
                                                     Lifetime(this).Guard([this] { isFaceComing_ = false; }));
    }

    void ElementCover::OnPowerChange(uint8_t power)
    {
        const int level = CraftCommon::GetLevel(power);
        // Plays only when the given power and the one in the record fall into different levels; a
        // change within a level shows in the teeth alone.
        if (CraftController::I && Element->IsAwake() && level != CraftCommon::GetLevel(Element->Elem->Power))
            CraftController::I->CreateAnimationForAtlass(
                GetTransform().Position().XY(), *UILinks::I->AbilityUI,
                fmt::format("{}{}_face_{}", Effects, NameOf(Element->State()), level));
    }

    void ElementCover::CreateAnimationKogorta(bool isCrash)
    {
        PlayBoardSound(isCrash ? "shield_disappear" : "shield_appear");
        CraftController::I->CreateAnimationForAtlass(GetTransform().Position().XY(), *UILinks::I->EffectUI,
                                                     isCrash ? "Craft/Animations/Kogorta_crash"
                                                             : "Craft/Animations/Kogorta_start");
    }

    void ElementCover::PlayAnimationHandsOn()
    {
        // The hands are still playing, so repeated tries to drag do not restart them.
        if (ElementHandLeft->IsActive())
            return;
        for (const auto& hand : {ElementHandLeft, ElementHandRight})
        {
            hand->SetActive(true);
            hand->NewAnimationForAtlass("Craft/Animations/ElementHand", {.IsReverse = true})->OnEnd = [hand]
            { hand->SetActive(false); };
        }
    }

    // Its cell is free at once, for the pointer too.
    void ElementCover::DestroyElement()
    {
        constexpr float Lingers = 0.5f, FadeSeconds = 1;
        // Closes a drag that may be under way, so the controller does not keep a dragged element
        // that is disappearing. Without a drag it does nothing.
        OnDragEnd({});
        SetEnabled(false);
        pulse_.Kill();
        // The fading picture would otherwise catch the pointer meant for the cell below.
        ElemImage->TakesTouches = false;
        Utils::Fade(GetObject(), Utils::FromNow, 0, FadeSeconds, Lingers);
        Tweens::Scale(GetTransform(), 0.3f, Lingers + FadeSeconds);
        // The fade waits 0.5 seconds and lasts 1, so the object goes after 1.5, just as fade and
        // shrinking end.
        GetObject().Destroy(Lingers + FadeSeconds);
    }

    // ---- moves ----

    void ElementCover::MoveStartPosition()
    {
        // Two slides at once would pull the view to different places, so the former is stopped. A
        // place of {2, 1} leads to the local point {210.4, 100}.
        slide_.Kill();
        slide_ = Tweens::MoveLocal(GetTransform(), CellCover::LocalOf(Element->Place()), SlideSeconds);
    }

    void ElementCover::MovePlace(Vector3 world)
    {
        // Never set back here: the view refuses drags from now on, and OnDragEnd does not send it
        // home.
        IsBusy = true;
        slide_.Kill();
        slide_ = Tweens::Move(GetTransform(), world, 1);
    }

    void ElementCover::OnPointerClick(const PointerEvent&)
    {
        // The release after a real drag is no click. OnPointerDown clears the mark for the next
        // press.
        if (!CraftController::I || wasDragged_)
            return;
        CraftController::I->ClickOnElement(*this);
        OnClickThisElement(*this);
    }

    void ElementCover::OnDragBegin(const PointerEvent&)
    {
        const auto& craft = CraftController::I;
        if (!craft || IsBusy || !Element->IsSealed() || craft->CurrentGameStatus != GameStatus::InProgress)
            return;
        // An awake element can't be dragged; it shows its hands, and CurState stays at rest, so
        // OnDrag ignores the rest of the gesture.
        if (Element->IsAwake())
            return PlayAnimationHandsOn();
        CurState = CurrentState::IsDrag;
        slide_.Kill();
        GetObject().SetSiblingIndex(GetObject().Parent()->ChildCount());
        craft->DragElement(*this);
    }

    // It follows the pointer along a row or a column, and half way to the next cell it goes there.
    void ElementCover::OnDrag(const PointerEvent& event)
    {
        if (CurState != CurrentState::IsDrag)
            return;
        auto& layer = GetObject().Parent()->GetTransform();
        // Both pointer positions are converted to the layer's own units, so the way compares with
        // the cell's size whatever the layer's scale. The smaller of the two parts is then
        // dropped.
        auto way =
            layer.ToLocal({event.Position.X, event.Position.Y, 0}) - layer.ToLocal({event.Start.X, event.Start.Y, 0});
        (std::abs(way.X) > std::abs(way.Y) ? way.Y : way.X) = 0;
        // One part is 0 by now, so the sum is the share along the remaining axis: -52.6 in x gives
        // 0.5.
        const float share = std::abs(way.X / CellCover::Size.X + way.Y / CellCover::Size.Y);
        const auto from = Element->Place();
        // The signs give a step of -1, 0 or 1 on each axis. The result is empty where there is no
        // such cell.
        const auto to = Board::Beside(from, (way.X > 0) - (way.X < 0), (way.Y > 0) - (way.Y < 0));
        const bool isOpen = to && std::ranges::count(PossibleMoveDirection, *to);
        // A quarter of a cell is enough to count as a drag, and the mark stays even if the pointer
        // returns.
        wasDragged_ |= share > DropsAt / 2;

        // An open cell takes the element at half the way; towards a closed one the drag breaks off
        // at 0.9.
        if (share >= (isOpen ? DropsAt : SpringsBackAt))
        {
            // Ends the drag before the move is tried, so later events of this gesture do nothing.
            // The slide home that it starts is replaced when the element reports its new place.
            OnDragEnd(event);
            AudioCollection::CraftElementMove();
            if (isOpen)
                CraftController::I->TryMove(from, *to);
            return;
        }
        constexpr float GivesWay = 0.3f; // towards a cell that it can't enter
        // Towards a closed cell a pull of 60 moves the view by only 18.
        GetTransform().SetLocalPosition(CellCover::LocalOf(from) + way * (isOpen ? 1 : GivesWay));
    }

    void ElementCover::OnDragEnd(const PointerEvent&)
    {
        // Runs again when the pointer is released after OnDrag has ended the drag itself; the
        // exchange makes the second call do nothing.
        if (std::exchange(CurState, CurrentState::IsRest) == CurrentState::IsRest)
            return;
        CraftController::I->EndDragElement();
        // If something else has begun to move the view meanwhile, that movement is left alone.
        if (!IsBusy)
            MoveStartPosition();
    }
}
