#include "client/ui/floats/ClearOfPanels.h"

#include <ranges>

#include "base/Records.h"
#include "client/battle/units/Person.h"
#include "client/chat/ChatController.h"
#include "client/quests/DaylikTaskInformer.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/tutorial/TutorialHelper.h"
#include "client/tutorial/help/CircleHelperController.h"
#include "client/tutorial/help/CommonHelperController.h"
#include "client/ui/UIObjects.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/Graphic.h"
#include "platform/interface/Interface.h"
#include "platform/interface/Rectangle.h"
#include "platform/physics/Collider.h"
#include "platform/world/Camera.h"
#include "platform/world/WorldPlace.h"

namespace Trelvane::Client
{
    RECORDS(ScreenPanel, ClearOfPanels)

    namespace
    {
        std::vector<const ScreenPanel*> panels;
        std::vector<const ClearOfPanels*> floats;

        constexpr float Gap = 6; // pixels between a panel and what has made way for it

        // Where there is no room for words, they lie over what weighs least.
        enum class EWeight
        {
            Speaker, // may be a building as large as the screen
            Sign,    // what others say, and what is to be tapped
            Hero,
            Panel
        };

        struct Obstacle
        {
            Rect Area;
            EWeight Weight;
        };

        Rect AreaOf(const Rectangle& area)
        {
            const auto corners = area.Corners();
            const auto size = corners[2] - corners[0];
            return {corners[0].X, corners[0].Y, size.X, size.Y};
        }

        Rect AreaOf(const Bounds& box, const Camera& camera)
        {
            Vector2 least{std::numeric_limits<float>::max(), std::numeric_limits<float>::max()}, most = -least;
            for (const auto& corner : box.Corners())
            {
                const auto pixel = camera.ToPixels(corner);
                if (pixel.Z < 0)
                    return {};
                least = {std::min(least.X, pixel.X), std::min(least.Y, pixel.Y)};
                most = {std::max(most.X, pixel.X), std::max(most.Y, pixel.Y)};
            }
            return {least.X, least.Y, most.X - least.X, most.Y - least.Y};
        }

        // A building as it stands there; somebody from his feet to the name over his bar.
        Rect AreaOf(const Person& person, const Camera& camera, float unit)
        {
            constexpr float overHead = 0.5F, breadth = 0.4F; // metres; a part of his height
            constexpr float name = 50;                       // units

            const auto* body = person.GetCollider();
            if (person.Building)
                return body ? AreaOf(body->Box(), camera) : Rect{};
            const float height = body ? body->Box().Size.Y : 2;
            const auto feet = camera.ToPixels(person.Position()),
                       head = camera.ToPixels(person.Position() + Vector3::Up * (height + overHead));
            if (feet.Z < 0 || head.Z < 0)
                return {};
            const float width = (head.Y - feet.Y) * breadth;
            return {feet.X - width / 2, feet.Y, width, head.Y - feet.Y + name * unit};
        }

        // A short way to where nothing lies, rather towards the middle of the screen: above or below them, or sideways
        // where that is not enough. What has made way before rather stays on that side, or words would leap about.
        Vector2 MakeWay(const Rect& widget, const Rect& screen, const std::vector<Obstacle>& taken, bool isNear,
                        Vector2 last = {})
        {
            constexpr float detour = 2; // so much farther he would look there

            const auto isFree = [&](const Rect& place)
            { return std::ranges::none_of(taken, [&](const auto& other) { return place.Overlaps(other.Area); }); };
            const auto isInside = [&](const Rect& place)
            {
                return place.X >= screen.X && place.Right() <= screen.Right() && place.Y >= screen.Y &&
                       place.Top() <= screen.Top();
            };

            std::vector<float> columns{widget.X}, rows{widget.Y};
            for (const auto& [panel, _] : taken)
            {
                columns.insert(columns.end(), {panel.X - widget.Width - Gap, panel.Right() + Gap});
                rows.insert(rows.end(), {panel.Y - widget.Height - Gap, panel.Top() + Gap});
            }
            const bool isAbove = widget.Center().Y > screen.Center().Y;
            const auto isFavoured = [&](Vector2 way)
            { return last == Vector2{} ? (way.Y > 0) != isAbove : Vector2::Dot(way, last) > 0; };
            Vector2 best;
            float least = std::numeric_limits<float>::infinity();
            const auto tryAll = [&](std::span<const float> across)
            {
                for (const float x : across)
                    for (const float y : rows)
                    {
                        const Vector2 way{x - widget.X, y - widget.Y};
                        const float length = way.Length() * (isFavoured(way) ? 1 : detour);
                        const Rect place{x, y, widget.Width, widget.Height};
                        if (length < least && isInside(place) && isFree(place))
                        {
                            least = length;
                            best = way;
                        }
                    }
            };
            if (!isNear && last.X == 0)
                tryAll({columns.data(), 1});
            if (best == Vector2{})
                tryAll(columns);
            return best;
        }

        void AddPanels(std::vector<Obstacle>& taken)
        {
            for (const auto* panel : panels)
                taken.push_back({AreaOf(*panel->GetComponent<Rectangle>()), EWeight::Panel});
        }
    }

    void ScreenPanel::OnEnable()
    {
        panels.push_back(this);
    }

    void ScreenPanel::OnDisable()
    {
        std::erase(panels, this);
    }

    void ClearOfPanels::Keep(Component& widget, Vector2 beside)
    {
        auto& object = widget.GetObject();
        object.GetOrAddComponent<ClearOfPanels>().Beside = beside;
        auto& place = object.GetOrAddComponent<WorldPlace>();
        place.Shift = beside;
        if (const auto* layer = object.Parent())
            place.Within = layer->GetComponent<Rectangle>();
    }

    void ClearOfPanels::OnEnable()
    {
        floats.push_back(this);
    }

    void ClearOfPanels::OnDisable()
    {
        std::erase(floats, this);
    }

    Rect ClearOfPanels::Hero()
    {
        const auto* hero = PlayerLinks::PlayerPerson.Get();
        const auto* camera = Camera::Main();
        return hero && camera ? AreaOf(*hero, *camera, 1) : Rect{};
    }

    std::optional<Rect> ClearOfPanels::FindRoom(Rect widget, const Rect& opener)
    {
        std::vector<Obstacle> taken{{Hero(), EWeight::Hero}, {opener, EWeight::Speaker}};
        AddPanels(taken);
        const auto size = Interface::Current().Size();
        const Rect screen{0, 0, size.X, size.Y};
        const bool isInside =
            widget.X >= 0 && widget.Y >= 0 && widget.Right() <= screen.Right() && widget.Top() <= screen.Top();
        if (isInside && std::ranges::none_of(taken, [&](const auto& other) { return widget.Overlaps(other.Area); }))
            return widget;
        const auto way = MakeWay(widget, screen, taken, false);
        if (way == Vector2{})
            return std::nullopt;
        return Rect{widget.X + way.X, widget.Y + way.Y, widget.Width, widget.Height};
    }

    // Words with answers to tap.
    static bool IsQuestion(const ClearOfPanels& widget)
    {
        const auto* own = widget.GetComponent<Graphic>();
        return widget.IsWords && own && own->TakesTouches;
    }

    static void AddSigns(const ClearOfPanels& widget, float unit, std::vector<Obstacle>& taken)
    {
        constexpr float ring = 40; // units: a hint may surround what is to be tapped

        const auto add = [&taken](const Rect& area) { taken.push_back({area, EWeight::Sign}); };
        // Who speaks later makes way: both would flee from each other.
        for (const auto* other : floats | std::views::take_while([&](const auto* one) { return one != &widget; }))
            if (other->IsWords)
                add(AreaOf(*other->GetComponent<Rectangle>()));
        const bool isQuestion = IsQuestion(widget); // signs that walk about would push it from under a finger
        for (const auto* other : floats)
            if (const auto* graphic = other != &widget && !isQuestion ? other->GetComponent<Graphic>() : nullptr;
                graphic && (graphic->TakesTouches || other->IsBadge))
            {
                const auto area = AreaOf(graphic->Area());
                const float edge = ring * unit;
                add({area.X - edge, area.Y - edge, area.Width + 2 * edge, area.Height + 2 * edge});
            }
        for (const auto& hint : TutorialHelper::Hints<CircleHelperController>())
            if (hint->Line->IsActive())
                add(AreaOf(hint->Line->Area()));
        for (const auto& bubble : TutorialHelper::Hints<CommonHelperController>())
            add(AreaOf(bubble->Fon->Area()));
    }

    // All but the hero, who may walk under a sign.
    static std::vector<Obstacle> Taken(const ClearOfPanels& widget, const Transform* speaker, float unit)
    {
        std::vector<Obstacle> taken;
        if (widget.IsBadge)
            return taken;
        AddPanels(taken);
        if (!widget.IsWords)
            return taken;
        if (UIObjects::IsActive<ChatController>()) // all signs of the land below it would crowd at its edge
            taken.push_back({AreaOf(*UIObjects::Loaded<ChatController>()->BackImage), EWeight::Panel});
        AddSigns(widget, unit, taken);
        // What he is sent to, he will want to tap.
        constexpr float goalSize = 130; // units
        if (const auto* goal = DaylikTaskInformer::ActiveTaskTarget.Get(); goal && goal != speaker)
            if (const auto point = Camera::Main()->ToPixels(goal->Position()); point.Z > 0)
            {
                const float size = goalSize * unit;
                taken.push_back({{point.X - size / 2, point.Y - size / 2, size, size}, EWeight::Sign});
            }
        if (const auto* person = speaker ? speaker->GetComponentAbove<Person>() : nullptr)
            taken.push_back({AreaOf(*person, *Camera::Main(), unit), EWeight::Speaker});
        return taken;
    }

    void ClearOfPanels::OnFrame()
    {
        auto* place = GetComponent<WorldPlace>();
        const auto* camera = Camera::Main();
        const auto& own = *GetComponent<Rectangle>();
        if (!place || !place->Within || !camera || !own.Canvas())
            return;
        place->Shift = Beside;
        const auto point =
            camera->ToPixels((place->Target ? place->Target->Position() : Vector3::Zero) + place->Offset);
        auto screen = AreaOf(*place->Within);
        if (point.Z < 0 || !own.Canvas()->Area().Contains(point.XY()))
            return;
        // Where it would hang without panels, whole on the screen.
        const float unit = own.Canvas()->PixelsInUnit();
        auto area = AreaOf(own);
        screen.Height = std::max(screen.Height, area.Height); // what is higher begins at its lower edge
        const auto toCorner = Vector2{area.X, area.Y} - GetTransform().Position().XY();
        const auto hanging = point.XY() + Beside * unit + toCorner;
        area.X = std::clamp(hanging.X, screen.X, std::max(screen.X, screen.Right() - area.Width));
        area.Y = std::clamp(hanging.Y, screen.Y, std::max(screen.Y, screen.Top() - area.Height));
        auto taken = Taken(*this, place->Target.Get(), unit);
        const auto hero = Hero();
        const auto isUnder = [&area](const Obstacle& other) { return area.Overlaps(other.Area); };
        const auto last = std::exchange(way_, {});
        // The hero may walk under a sign: it would jump away from who is about to tap it.
        if (std::ranges::none_of(taken, isUnder) && !((IsWords || IsBadge) && area.Overlaps(hero)))
            return; // as most are, in every frame
        taken.push_back({hero, EWeight::Hero});
        auto way = MakeWay(area, screen, taken, !IsWords, last);
        // Under a panel nobody can read them, nor answer a question.
        for (const auto lightest : {EWeight::Speaker, EWeight::Sign, EWeight::Hero})
            if (way == Vector2{} && IsWords &&
                std::erase_if(taken, [=](const auto& other) { return other.Weight == lightest; }) > 0)
                way = MakeWay(area, screen, taken, false, last);
        if (IsWords)
            way_ = way;
        if (way != Vector2{})
            place->Shift = Beside + (Vector2{area.X, area.Y} + way - hanging) / unit;
    }
}
