/*
 * Moves an armour piece between its card and the board by dragging. The card hands over its data
 * at the start, and the piece notes its parent, place and size as its home. When a drag ends, the
 * CraftController either lays the piece and returns what is kept in Laid, or the piece goes home;
 * dragging a laid piece takes it off. ShowValue runs at each OnCounted and also sends the piece
 * home when the craft no longer lists it.
 */
#include "client/craft/board/ArmorPartElement.h"

#include "base/Records.h"
#include "client/craft/session/CraftController.h"

namespace Trelvane::Client
{
    RECORDS(ArmorPartElement, ArmorPartObject)

    namespace
    {
        // Width and height in cells. For Leg and Hand they must match the cells from FindCell, or
        // the picture would not lie over what it covers.
        Vector2 CellsOf(EPartArmor kind)
        {
            return {kind == EPartArmor::Leg ? 1.0f : 2.0f, kind == EPartArmor::Hand ? 1.0f : 2.0f};
        }
    }

    void ArmorPartObject::OnStart()
    {
        MainStat->Sprite = Resources::Load<Sprite>(s_statInfo::IconPath(elementArmor.CurrentStat));
        UpgadeStat->Sprite = Resources::Load<Sprite>(s_statInfo::IconPath(elementArmor.UpgradeStat));
        DegradeStat->Sprite = Resources::Load<Sprite>(s_statInfo::IconPath(elementArmor.DegradeStat));
        Piece->Init(elementArmor);
    }

    // Takes the nearest cell and grows towards the side on which the point lies. For (3.4, 5.7)
    // the nearest is (3, 6) and the offset (0.4, -0.3), so a Leg gets (3, 6) and (3, 5), and a
    // Hand (3, 6) and (4, 6).
    std::vector<Position> ArmorPartElement::FindCell(EPartArmor kind, Vector2 point)
    {
        const int x = ToIntUp(point.X - 0.5f), y = ToIntUp(point.Y - 0.5f); // half way counts to the lower one
        // Refusing the outermost cells guarantees a neighbour on each side, so beside may
        // dereference its result unchecked.
        if (x < 1 || x > Board::SizeX - 2 || y < 1 || y > Board::SizeY - 2)
            return {};
        const Position nearest{static_cast<uint8_t>(x), static_cast<uint8_t>(y)};
        const auto off = point - Vector2{static_cast<float>(x), static_cast<float>(y)};
        const auto beside = [&](int dx, int dy) { return *Board::Beside(nearest, dx, dy); };
        int dx = off.X < 0 ? -1 : 1, dy = off.Y < 0 ? -1 : 1;
        switch (kind)
        {
        case EPartArmor::Leg: return {nearest, beside(0, dy)};
        case EPartArmor::Hand: return {nearest, beside(dx, 0)};
        case EPartArmor::None: return {nearest};
        default:
            // A point exactly on a middle line, in either direction, makes the square grow towards
            // higher X and Y.
            if (off.X == 0 || off.Y == 0)
                dx = dy = 1;
            // The nearest comes first and the diagonal last: OnDragEnd finds the middle of the
            // piece from these two.
            return {nearest, beside(dx, 0), beside(0, dy), beside(dx, dy)};
        }
    }

    void ArmorPartElement::Init(const BaseElementArmor& piece)
    {
        el = piece;
        // The home is read here, so the piece must still lie on its card.
        card_ = GetObject().Parent();
        startPosition_ = GetComponent<Rectangle>()->Position();
        startSize_ = GetComponent<Rectangle>()->Size();
        if (el.PartType != EPartArmor::None)
            Picture->Sprite = Resources::Load<Sprite>("Base/NoneEquipments/" + NameOf(el.PartType));
        CraftController::I->OnCounted.Add(this, &ArmorPartElement::ShowValue);
        ShowValue();
    }

    void ArmorPartElement::ShowValue()
    {
        if (Laid && !std::ranges::count(CraftController::I->baseElementArmors, Laid)) // time was turned back
        {
            Laid = nullptr;
            GoHome();
        }
        // The bar is full at twice the highest main stat: with a highest of 50, a current 25 fills
        // a quarter.
        const float most = 2 * el.GetMaxMainStat();
        fill->FillAmount = Laid && most > 0 ? Laid->currentStat / most : 0;
        const bool hasNumbers = Laid && CraftController::I->IsEnableStatShow;
        upStatTxt->Content = hasNumbers ? fmt::format("{}", Laid->Up) : "";
        degStatTxt->Content = hasNumbers ? fmt::format("{}", Laid->Degrade) : "";
    }

    void ArmorPartElement::OnDragBegin(const PointerEvent&)
    {
        auto& craft = *CraftController::I;
        if (craft.CurrentGameStatus != GameStatus::InProgress)
            return;
        isDragged_ = true;
        GetObject().SetParent(UILinks::I->EffectUIOn, EPose::KeepLocal);
        // The zoom makes the dragged piece as large as the cells on screen; under LatticeUI it is
        // sized without that factor.
        GetComponent<Rectangle>()->SetSize(CellsOf(el.PartType) * CellCover::Size * craft.Field->Zoom());
        if (!Laid)
            CreateGreenCirles();
    }

    void ArmorPartElement::CreateGreenCirles()
    {
        for (const auto at : Board::AllPlaces())
            if (CraftController::I->FitsArmorPiece(at, el.PartType))
                CreateGreenCircle(at);
    }

    void ArmorPartElement::CreateGreenCircle(Position at)
    {
        auto& circle = *circles_.emplace_back(
            Clone(Templates::Find("UI/Craft/Board/greenCirclePref"), {.Parent = UILinks::I->PopWindows}));
        CellCover::Put(circle.GetTransform(), CellCover::LocalOf(at));
        Tweens::Scale(circle.GetTransform(), 0.7f, 1).SetLoops(-1, ELoop::BackAndForth);
    }

    void ArmorPartElement::OnDrag(const PointerEvent& event)
    {
        if (isDragged_)
            GetTransform().SetPosition({event.Position.X, event.Position.Y, 0});
    }

    void ArmorPartElement::OnDragEnd(const PointerEvent& event)
    {
        if (!std::exchange(isDragged_, false))
            return;
        auto& craft = *CraftController::I;
        for (const auto& circle : std::exchange(circles_, {}))
            circle->Destroy();
        if (Laid)
        {
            // Laid is already null during the removal, so a ShowValue called from within it does
            // not send the piece home as well.
            craft.RemoveArmorPiece(std::exchange(Laid, nullptr));
            return GoHome();
        }

        const auto cells = FindCell(el.PartType, craft.Field->InCells(event.Position));
        // The list is empty after a drop at the edge. The craft has to answer that with null,
        // because front and back are read below.
        Laid = craft.CreateArmorPartOnGrid(cells, el);
        if (!Laid)
            return GoHome();
        GetObject().SetParent(UILinks::I->LatticeUI, EPose::KeepLocal);
        GetComponent<Rectangle>()->SetSize(CellsOf(el.PartType) * CellCover::Size);
        GetTransform().SetLocalPosition((CellCover::LocalOf(cells.front()) + CellCover::LocalOf(cells.back())) / 2);
        ShowValue();
    }

    void ArmorPartElement::GoHome()
    {
        if (!card_)
            return DestroyObject();
        // The parent comes first, since the stored position was measured under the card.
        GetObject().SetParent(card_, EPose::KeepLocal);
        GetComponent<Rectangle>()->SetSize(startSize_);
        GetComponent<Rectangle>()->SetPosition(startPosition_);
    }
}
