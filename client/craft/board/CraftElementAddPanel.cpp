/*
 * Opens on a cell and takes one of two ways by the number of kinds in stock. A single kind is
 * summoned at once by a routine that hides its view, plays the animation, then reveals and seals
 * it. Several kinds become offers on seats around the cell, shown after a delay, and the chosen
 * one goes back to the craft controller with the cell. While a choice is open the cell is busy and
 * the board blurred, and DestroyWindow takes both back, so the panel must be closed through it.
 */
#include "client/craft/board/CraftElementAddPanel.h"

#include "base/Records.h"
#include "client/craft/quests/panel/CraftRightPanelController.h"
#include "client/craft/session/CraftController.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "common/texts/TextResource.h"
#include "common/util/Saver.h"

namespace Trelvane::Client
{
    RECORDS(ElementOffer, CraftElementAddPanel)

    namespace
    {
        constexpr float SummonSeconds = 1, PunchSeconds = 1;

        // In cells from the middle, by an element's place in the recipe. The farther ones serve cells at the edge.
        constexpr Vector2 Seats[] = {{0, 1},   {1, 0},   {0, -1}, {-1, 0}, {1, 1}, {1, -1}, {-1, -1}, {-1, 1},
                                     {0, 2},   {2, 0},   {0, -2}, {-2, 0}, {1, 2}, {2, 1},  {2, -1},  {1, -2},
                                     {-1, -2}, {-2, -1}, {-2, 1}, {-1, 2}, {2, 2}, {2, -2}, {-2, -2}, {-2, 2}};

        // Beyond the room of the field lie the side panel, the stock and the edge of the screen.
        std::vector<Vector2> SeatsAround(const BoardField& field, Position cell)
        {
            // Keeps the order of Seats, so nearer places are filled first. The result can be
            // shorter than the table, or even empty, when the cell lies near the edge of the room.
            std::vector<Vector2> seats;
            for (const auto seat : Seats)
                if (field.Room->Contains(field.WorldOf(cell, seat * CellCover::Size)))
                    seats.push_back(seat * CellCover::Size);
            return seats;
        }

        Tween Punch(Component& element)
        {
            return Tweens::PunchScale(element.GetTransform(), {0.2f, 0.2f, 0.2f}, PunchSeconds, 3, 1);
        }
    }

    void ElementOffer::OnPointerClick(const PointerEvent&)
    {
        // A press that has strayed 15% of the way or more, in whatever direction, is no tap. A
        // drag that has already chosen the element is past that mark too, so its release does not
        // choose again.
        constexpr float Trembles = 0.15f;
        if (farthest_ < Trembles)
            OnStartSeal();
    }

    void ElementOffer::OnDrag(const PointerEvent& event)
    {
        auto& panel = GetObject().Parent()->GetTransform();
        const auto way =
            panel.ToLocal({event.Position.X, event.Position.Y, 0}) - panel.ToLocal({event.Start.X, event.Start.Y, 0});
        // The part of the movement that points to the middle, as a share of the whole way. With
        // Home at {105.2, 0}, a pull of 52.6 to the left gives 0.5 and chooses; a pull sideways or
        // outwards gives 0. Home must not be zero, and no seat is.
        const float share = std::clamp(Vector3::Dot(way, -Home) / Home.SqrLength(), 0.0f, 1.0f);
        farthest_ = std::max(farthest_, way.Length() / Home.Length());
        GetTransform().SetLocalPosition(Home * (1 - share));
        // Holds for each further drag event past the half as well; Choose ignores the repeats.
        if (share >= 0.5f)
            OnStartSeal();
    }

    void ElementOffer::OnDragEnd(const PointerEvent&)
    {
        Tweens::MoveLocal(GetTransform(), Home, 0.3f);
    }

    void CraftElementAddPanel::Init(Position cell)
    {
        Cell = cell;
        CellCover::Put(*this, CellCover::LocalOf(cell));
        AudioCollection::PlayUIsound("Craft/summon_element");
        // The stock must hold at least one kind here, because at(0) throws on an empty list.
        const auto ids = CraftController::I->ElementsInStock();
        if (ids.size() > 1)
            OfferMany();
        else
            Run(SummonOne(ids.at(0)));
    }

    Routine CraftElementAddPanel::SummonOne(std::string id)
    {
        auto& craft = *CraftController::I;
        if (const auto element = craft.Summon(Cell, id))
        {
            // The element is on the board already, so its view is hidden until the animation has
            // had its second.
            const Link<ElementCover> view = craft.Field->ViewOf(element.get());
            view->SetActive(false);
            craft
                .CreateAnimationForAtlass(craft.WorldOf(Cell), *UILinks::I->AbilityUnderUI,
                                          "Craft/InCraft/Animation/Actions/AddSoloElementBegin",
                                          {.Speed = 1.3f, .IsDestroyOnEnd = true})
                .FramePerSec = 24;
            co_await Seconds{SummonSeconds};
            view->SetActive(true);
            co_await Punch(*view);
            // The info panel opens only if the sealing succeeds.
            if (craft.SealSummoned(element))
                craft.OpenElemInfoPanel(*element);
        }
        // Reached also when nothing could be summoned, so the panel does not stay open on the
        // cell.
        DestroyWindow();
    }

    void CraftElementAddPanel::OfferMany()
    {
        auto& craft = *CraftController::I;
        // From here on DestroyWindow has something to undo, and isChoosing_ is its mark for that.
        isChoosing_ = craft.IsEnableAddPanel = true;
        craft.SetBusy(Cell, true);
        craft.Blur->SetActive(true);
        for (auto* closes : {&craft.OnClickCell, &craft.OnClickElement})
            closes->Add(this, &CraftElementAddPanel::DestroyWindow);
        ShowHintOnce();

        const std::string sheets = "Craft/Animations/AddingToBoard/select_element_";
        craft.CreateAnimationForAtlass(craft.WorldOf(Cell), GetObject(), sheets + "begin", {})
            .AddAnimationForAtlass(sheets + "looped", {.Speed = 2, .IsLoop = true});

        const auto& listed = craft.Recept->ElementsList;
        const auto seats = SeatsAround(*craft.Field, Cell);
        // With enough seats the whole recipe is laid out, so a kind keeps its seat whatever the
        // stock: if the second of four has run out, its seat stays empty and the third does not
        // move up. With too few seats only kinds in stock compete for them, and those beyond the
        // last seat are left out.
        const auto ids = listed.size() > seats.size() ? craft.ElementsInStock() : listed;
        for (size_t seat = 0; seat < std::min(ids.size(), seats.size()); ++seat)
        {
            const auto& id = ids[seat];
            if (craft.Stock(id) < 1)
                continue;
            auto& offer = *Elements.emplace_back(Clone(OfferPref, {.Parent = &GetObject()}));
            offer.GetObject().Name = "Offer" + id;
            offer.Show(id);
            offer.Quantity->Content = ElementShadow::StockText(craft.Stock(id));
            offer.Home = {seats[seat].X, seats[seat].Y, 0};
            CellCover::Put(offer, offer.Home);
            // The id is captured by copy, since the list it comes from ends with this method.
            offer.OnStartSeal = [this, id] { Choose(id); };
        }
        Delay(SummonSeconds, [this] { ShowElements(); });
    }

    void CraftElementAddPanel::ShowHintOnce()
    {
        if (!Saver::I || Saver::I->Exists(tutorAddElem))
            return;
        Saver::I->SaveString(tutorAddElem, "+");
        constexpr float HalfWidth = 1.3f; // cells
        const auto& field = *CraftController::I->Field;
        auto& place = *tutorText->GetComponent<Rectangle>();
        // A side without room for 1.3 cells pushes the hint one whole cell the other way. With no
        // room on the left, side is -1 and x grows by 105.2.
        for (const float side : {-1.0f, 1.0f})
            if (!field.Room->Contains(field.WorldOf(Cell, {side * HalfWidth * CellCover::Size.X, 0})))
                place.SetPosition(place.Position() - Vector2{side * CellCover::Size.X, 0});
        if (constexpr float lower = 0.75F; !field.Room->Contains(field.WorldOf(Cell, {0, CellCover::Size.Y})))
            place.SetPosition(place.Position() - Vector2{0, lower * CellCover::Size.Y}); // no element stands above it
        tutorText->SetActive(true);
        Tweens::Scale(tutorText->GetTransform(), 1.3f, 1).SetLoops(-1, ELoop::BackAndForth);
    }

    void CraftElementAddPanel::ShowElements()
    {
        for (const auto& offer : Elements)
        {
            offer->SetActive(true);
            Punch(*offer);
        }
        auto& craft = *CraftController::I;
        // The text is noted as seen only if the panel did show it; otherwise the next opening
        // tries again.
        if (craft.Recept->Name == "Quest3_3" && !std::ranges::count(craft.AlreadySeenTyps, "Themorerare") &&
            craft.RightPanel->ShowText(TextResource::Themorerare))
            craft.AlreadySeenTyps.emplace_back("Themorerare");
    }

    void CraftElementAddPanel::Choose(const std::string& id)
    {
        // Only the first choice counts, since DestroyWindow clears the flag.
        if (!isChoosing_)
            return;
        // Closing comes first, so that the cell is no longer busy when the controller receives it.
        DestroyWindow();
        CraftController::I->AnotherOpenElementAddPanel(Cell, id);
    }

    void CraftElementAddPanel::DestroyWindow()
    {
        // The exchange lets the release run once, and only after OfferMany. The way of the single
        // element never took these marks and must not clear them.
        if (std::exchange(isChoosing_, false))
        {
            auto& craft = *CraftController::I;
            craft.IsEnableAddPanel = false;
            craft.SetBusy(Cell, false);
            // The blur stays on while the evil's action still runs.
            craft.Blur->SetActive(craft.Evil.IsAction);
        }
        if (I.Get() == this)
            I = nullptr;
        DestroyObject();
    }
}
