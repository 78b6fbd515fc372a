/*
 * Flies stars from the board to the widgets of the stats they raise and plays the arrival there.
 * CreateStar makes and lists a star, InitStar fades it in or leaves it waiting, StartMove sets it
 * off, and OnFrame steers it until DestroyStart takes over at the goal. The list of live stars is
 * shared: it spaces out departures from one place and speeds up stars of the same stat.
 */
#include "client/craft/board/StarController.h"

#include "base/Records.h"
#include "client/craft/animation/GlobalTime.h"
#include "client/craft/session/CraftController.h"
#include "client/toolkit/audio/AudioCollection.h"

namespace Trelvane::Client
{
    RECORDS(Star, StarController)

    namespace
    {
        constexpr float Rise = 70;

        s_statInfo* WidgetOf(EStat stat)
        {
            const auto& widgets = CraftController::I->StatsList;
            const auto found = widgets.find(stat);
            return found == widgets.end() ? nullptr : found->second.Get();
        }

        // Of one of the two templates that show a stat's sign, at a place in the world.
        Image& CreateSign(const char* name, Vector2 at, Object& layer, EStat stat)
        {
            auto& image = *Clone(Templates::Find<Image>(std::string("UI/Craft/Board/") + name), {.Parent = &layer});
            // The place comes in world units, while the sign is positioned within its layer.
            CellCover::Put(image, layer.GetTransform().ToLocal({at.X, at.Y, 0}));
            image.Sprite = Resources::Load<Sprite>(s_statInfo::IconPath(stat));
            return image;
        }
    }

    void Star::InitStar(bool flyUp, float delayStart)
    {
        // With no rise and no delay the star waits here until someone calls StartMove, as
        // ScreenShow does after its hammer animation.
        if (!flyUp && Delay == 0)
            return;
        if (flyUp)
            Tweens::MoveLocal(GetTransform(), EAxis::Y, Rise, 1).ByAmount().SetDelay(Delay);
        Tweens::Fade(*GetComponent<Image>(), 1, flyUp ? 1 : delayStart)
            .SetDelay(Delay)
            .OnDone(this, [this] { StartMove(EndMoveAction); });
    }

    void Star::StartMove(Action afterAction)
    {
        constexpr float Swerve = 300;
        // Makes the star fully opaque, including one that had no fade.
        GetComponent<Image>()->Color = Color::White;
        IsMove = true;
        swerve_ = Chance::Source().Next(2) ? Swerve : -Swerve;
        EndMoveAction = std::move(afterAction);
    }

    void Star::OnFrame()
    {
        constexpr float Arrived = 5, SwerveLoss = 300; // units; units a second in every second
        if (!IsMove)
            return;
        const float seconds = Clock::FrameSeconds();
        // Worked out anew in each frame, so the star follows a widget that moves.
        const auto goal =
            GetObject().Parent()->GetTransform().ToLocal(WidgetOf(StatType)->Icon->GetTransform().Position()).XY();
        auto place = Vector2::MoveTowards(GetTransform().LocalPosition().XY(), goal, MoveSpeed * seconds);
        // Tested before the sideways drift is added, so the drift of this frame cannot hold off
        // the arrival.
        if (Vector2::Distance(place, goal) <= Arrived)
        {
            IsMove = false;
            // Must come before the star is destroyed, because it reads the star's stat and action.
            StarController::I->DestroyStart(*this);
            return DestroyObject();
        }
        place.Y += swerve_ * seconds;
        // The drift dies away in one second without changing sides. In a frame of 0.1 s a drift of
        // 300 moves the star by 30 units and falls to 270; the maximum stops it at zero.
        swerve_ = std::copysign(std::max(std::abs(swerve_) - SwerveLoss * seconds, 0.0f), swerve_);
        GetTransform().SetLocalPosition({place.X, place.Y, 0});
    }

    Star* StarController::CreateStar(Vector2 from, EStat type, float delay, Object* parent, bool noFlyUp,
                                     float startDelay)
    {
        // Without a started craft or an active widget there is nowhere to fly, so callers must
        // expect null.
        const auto* widget = CraftController::I && CraftController::I->Initiated ? WidgetOf(type) : nullptr;
        if (!widget || !widget->IsActive())
            return nullptr;
        auto& star = *CreateSign("StarPref", from, parent ? *parent : *UILinks::I->StartsUI, type).GetComponent<Star>();
        star.StatType = type;
        star.StartPosition = from;
        // The count below reads every entry, so dead ones have to go first.
        RemoveDead(StarsList);
        StarsList.emplace_back(&star);

        // Those of one place leave one after the other.
        const bool isStep = type == EStat::ThreeLine;
        // The new star is already listed and counts itself: the first from a place waits 1 s, the
        // second 2 s while the first is still alive. Places must match exactly.
        star.Delay =
            isStep
                ? delay
                : static_cast<float>(std::ranges::count(StarsList, from, [](auto& one) { return one->StartPosition; }));
        star.InitStar(!noFlyUp && !isStep, startDelay);
        return &star;
    }

    void StarController::DestroyStart(Star& star)
    {
        // Takes out the arriving star and dead links, so the loop below meets only live stars
        // other than this one.
        std::erase_if(StarsList, [&](const auto& one) { return !one || one.Get() == &star; });
        for (const auto& other : StarsList)
            if (other->StatType == star.StatType)
                ++other->MoveSpeed;

        const Link<s_statInfo> widget = WidgetOf(star.StatType);
        const auto at = widget->Icon->GetTransform().Position().XY();
        const bool isStep = star.StatType == EStat::ThreeLine;
        const std::string sheets = "Craft/Animations/StatsUp/";
        const CustomAnimation::How quickly{.Speed = 2, .IsDestroyOnEnd = true};
        AudioCollection::PlayUIsound(isStep ? "Craft/Hummer" : "Craft/LeftPanelStat", 0.7f);
        GlobalTime::CreateAnimationForAtlass(at, *UILinks::I->StartsUI,
                                             sheets + (isStep ? "ColorParticleThreeLine" : "ColorParticle"), quickly);
        widget->ShowCloseStat(false);
        GlobalTime::CreateAnimationForAtlass(at, *UILinks::I->StartsUI, sheets + NameOf(star.StatType), quickly,
                                             [widget, then = star.EndMoveAction]
                                             {
                                                 widget->ShowCloseStat(true);
                                                 if (then)
                                                     then();
                                             });
    }

    void StarController::CreateFadeStat(Vector2 pos, EStat stat, bool add)
    {
        auto& sign = CreateSign("StatMinusPlusPref", pos, *UILinks::I->StartsUI, stat);
        auto& text = *sign.GetComponentBelow<Text>();
        text.Content = add ? "+" : "-";
        text.Color = add ? Color::Green : Color::Red;
        Tweens::Fade(sign, 1, 0.5f);
        // The rise takes 1 s and the fade half of that, so the sign is removed only after it has
        // fully appeared.
        Tweens::MoveLocal(sign.GetTransform(), EAxis::Y, Rise, 1).ByAmount().OnDone([&sign] { sign.DestroyObject(); });
    }
}
