/*
 * Turns gains and losses into short effects: icons with a count, bursts of animations, labels that
 * rise and fade, and animations that play once. An OnUpdate overload picks picture and style.
 * Counted icons mostly pass through FlyMany and its coroutine, bursts through ShowLootAnimashka,
 * and both end in a Fly overload that clones a flyer with Launch onto the cover canvas. A flight
 * starts at CurrencyFromPosition or, if that is empty, at the pointer.
 */
#include "client/ui/floats/UIImages.h"

#include "base/Rounding.h"
#include "client/core/Dock.h"
#include "client/lobby/rewards/FlyerController.h"
#include "client/quests/TaskMapQuestControllerSingle.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/toolkit/looks/SimpleAnimator.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/goods/AnyItem.h"
#include "common/player/goods/ECurrency.h"
#include "common/player/rewards/Lootbox.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/requests/TerraMusor.h"
#include "common/social/SocialPerson.h"
#include "common/terra/holding/PlayerAlly.h"
#include "platform/files/EngineLog.h"
#include "platform/input/Input.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/Interface.h"
#include "platform/maths/Chance.h"
#include "platform/maths/Maths.h"
#include "platform/objects/Clone.h"
#include "platform/scenes/Templates.h"
#include "platform/time/Tweens.h"
#include "platform/world/Camera.h"

// Gains fly to their counters and losses sink; all of it above every window but a talk.

namespace Trelvane::Client
{
    namespace
    {
        // Used for bursts whose caller names no power and pull of its own.
        constexpr float BurstPower = 500, BurstPull = 500;
        // Negative means downwards; it is in canvas units and becomes pixels only when multiplied
        // by Unit.
        constexpr float Sinking = -200;
        constexpr float ChunkInterval = 0.3f;

        template <class T>
        T& Launch(const T& original, Vector2 position)
        {
            auto& layer = Dock::I->CoverCanvas->GetObject();
            auto& made = *Clone(&original, {.Parent = &layer,
                                            .Position = SceneComponentsExt::ToVector3(position),
                                            .Rotation = UIImages::GetRotation()});
            // Taking the talk's own index puts the clone just before it: with the talk at 3, the
            // clone gets 3 and the talk moves to 4, so it is still drawn on top. A talk on another
            // canvas has no bearing on the order here.
            if (const auto talk = UIObjects::Loaded<TaskMapQuestControllerSingle>(); // whose words are to be read
                talk && talk->GetObject().Parent() == &layer)
                made.GetObject().SetSiblingIndex(talk->GetObject().SiblingIndex());
            return made;
        }

        // How much of a gain one icon stands for, so that a large one needs few of them.
        int ShareOfIcon(int amount)
        {
            // Below 4 the power would be useless: 2 gives 0, by which ShowCurrencyFly couldn't
            // divide, and 1 has a negative base. From there the share grows more slowly than the
            // amount: 10 gives 8 to the power 0.7, about 4.29, so 4, and 100 gives 24.
            return amount < 4 ? 1 : ToIntTruncated(std::pow(amount - 2, static_cast<double>(0.7f)));
        }

        float Unit()
        {
            // Offsets multiplied by this keep their proportion to the interface on screens of
            // different resolution.
            return Dock::I->Canvas->Canvas()->PixelsInUnit();
        }

        // Somewhere in the next step of a circle.
        float Scatter(int angle, int step)
        {
            // Scatter(90, 30) lies between 90 and 120, so neighbours keep to their own slices and
            // the burst still looks uneven.
            return static_cast<float>(angle) + Chance::Source().Between(0.0f, 1.0f) * static_cast<float>(step);
        }
    }

    Vector2 UIImages::LeftCorner()
    {
        // Height is counted from the bottom, so subtracting from it stays near the top. On a 1920
        // by 1080 screen with 2 pixels in a unit this is (200, 680), and RightCorner is (1320,
        // 940).
        return {100 * Unit(), Interface::Current().Size().Y - 200 * Unit()};
    }

    Vector2 UIImages::RightCorner()
    {
        return Interface::Current().Size() - Vector2{300, 70} * Unit();
    }

    Vector2 UIImages::ScreenCentr()
    {
        return Interface::Current().Size() / 2;
    }

    Quaternion UIImages::GetRotation()
    {
        // Clones on the cover canvas have to be turned along with a turned interface, which is why
        // Launch asks for this each time.
        return UIPlayController::IsTurned ? Quaternion::Euler({0, 0, 90}) : Quaternion{};
    }

    Vector2 UIImages::PixelOf(const Component& widget)
    {
        // Holds for widgets, whose position is already in pixels. A thing in the 3D world must go
        // through the camera, as in the overload of Fly for TerraMusor.
        const auto position = widget.GetTransform().Position();
        return {position.X, position.Y};
    }

    // ---- changes that the server sent ----

    void UIImages::NoCurrenciesFor(float seconds)
    {
        // Changes that arrive in the meantime are dropped, not saved up for later.
        noCurrencies = true;
        Delay(seconds, [this] { noCurrencies = false; });
    }

    void UIImages::OnUpdate(ECurrency currency, int add)
    {
        using enum ECurrency;
        // Zero must stop here, since ShowLootAnimashka reports an empty burst as an error.
        if (noCurrencies || add == 0)
            return;
        // Gained gold and crystals burst towards the right corner and drones towards the left.
        // Everything else, each loss included, goes out as counted icons.
        if (add > 0 && (currency == ECurrency::Gold || currency == Crystal))
            ShowCurrencyFly(currency, add);
        else if (add > 0 &&
                 (currency == Drons || currency == DronYellow || currency == DronRed || currency == DronBlue))
            ShowLootAnimashka("Drons", add, LeftCorner());
        else
            FlyMany(ImageExt::GetSprite(currency), add);
    }

    void UIImages::OnUpdate(const Ref<PlayerAlly>& ally, int add)
    {
        if (noCurrencies || add == 0)
            return;
        // A loss shows the picture of this very ally, a gain the animation common to all allies.
        if (add < 0)
            FlyMany(ImageExt::GetSprite(ally->Id), add);
        else
            ShowLootAnimashka("Ally", add, LeftCorner());
    }

    void UIImages::OnUpdate(EAchiverPersons persons, int add)
    {
        if (noCurrencies || add == 0)
            return;
        // A loss goes out as one icon with the whole count and straight from the pointer, whatever
        // CurrencyFromPosition says. The corner is passed but not used, because a loss sinks.
        if (add < 0)
            Fly(ImageExt::GetSprite(persons), add, Input::PointerPosition(), LeftCorner());
        else
            ShowLootAnimashka(NameOf(persons), add, LeftCorner());
    }

    void UIImages::OnUpdate(EBonus bonus, int add)
    {
        // Zero needs no test here: the loop in FlyChunks then has nothing left to send.
        if (!noCurrencies)
            FlyMany(ImageExt::GetSprite(bonus), add);
    }

    void UIImages::OnUpdate(ETrigger element, int add)
    {
        if (!noCurrencies)
            FlyMany(ImageExt::GetSprite(element), add);
    }

    void UIImages::OnUpdate(ECollection collection, int add)
    {
        if (!noCurrencies)
            FlyMany(ImageExt::GetSprite(collection), add);
    }

    void UIImages::OnUpdate(ECollection collection, int add, Vector2 from)
    {
        // Set before the call, because FlyChunks reads its starting place from this field.
        CurrencyFromPosition = from;
        OnUpdate(collection, add);
    }

    void UIImages::ShowCurrencyFly(ECurrency currency, int add)
    {
        // The number of icons, not the amount, is what the burst gets: 3 gives 1 icon, 10 gives 10
        // / 4 = 2, and 100 gives 100 / 24 = 4.
        ShowLootAnimashka(NameOf(currency), add < 4 ? 1 : add / ShareOfIcon(add), RightCorner());
    }

    // ---- icons with a count ----

    void UIImages::FlyMany(const Picture& sprite, int add)
    {
        if (IsActive()) // under a window nobody would see them
            Run(FlyChunks(sprite, add));
    }

    Routine UIImages::FlyChunks(Picture sprite, int add)
    {
        // Copied at the start, because Fly clears the field and other flights may set it while
        // this routine waits.
        const auto from = CurrencyFromPosition;
        const int share = ShareOfIcon(std::abs(add));
        for (int left = std::abs(add); left > 0;)
        {
            // A random part plus half the share, cut to what is left, so the chunks add up to the
            // exact amount. With a share of 4 and a draw of 2 the chunk is 4, or 3 if only 3 are
            // left. With a share of 1 there is no draw, and a gain of 3 flies as three single
            // icons.
            const int chunk = std::min((share > 1 ? Chance::Source().Next(1, share) : 1) + share / 2, left);
            left -= chunk;
            CurrencyFromPosition = from;
            // The loop works with the absolute amount, so the sign is put back here; Fly needs it
            // to tell a loss from a gain.
            Fly(sprite, add < 0 ? -chunk : chunk, LeftCorner());
            co_await RealSeconds{ChunkInterval};
        }
    }

    void UIImages::Fly(const Picture& sprite, int count, Vector2 from, Vector2 to)
    {
        // A missing UIController counts as no screen. The overload that takes a path has no such
        // test, so bursts can play in the lobby too.
        const auto screen = UIController::I ? UIController::I->ActiveUI() : EScreen::None;
        if (screen == EScreen::None || screen == EScreen::LobbyUI)
            return;
        // The place serves this flight only; the next one starts at the pointer unless someone
        // sets it again.
        CurrencyFromPosition.reset();
        auto& flyer = Launch(*FlyerPrefab, from);
        // Losses ignore the target and sink by 200 canvas units from where they start.
        if (count < 0)
            flyer.FlyVertical(sprite, count, Sinking * Unit());
        else
            flyer.Fly(sprite, count, SceneComponentsExt::ToVector3(to));
    }

    void UIImages::Fly(const Picture& sprite, int count, Vector2 to)
    {
        Fly(sprite, count, CurrencyFromPosition.value_or(Input::PointerPosition()), to);
    }

    void UIImages::Fly(const AnyItem& item)
    {
        // Sends the whole count as one icon, without chunks and without asking noCurrencies.
        Fly(ImageExt::GetSprite(item), item.Count, LeftCorner());
    }

    void UIImages::Fly(const TerraMusor& musor)
    {
        const auto place = ClientPositionExt::ToVector3(musor.Pos);
        // Set first, so that a place left from earlier can't be used when there is no camera or
        // the position is the zero vector, which counts as no place.
        CurrencyFromPosition = Input::PointerPosition();
        if (const auto* camera = Camera::Main(); camera && place != Vector3{})
        {
            const auto pixel = camera->ToPixels(place);
            CurrencyFromPosition = {pixel.X, pixel.Y};
        }
        Fly(musor.Prize);
    }

    // ---- bursts ----

    void UIImages::Fly(const std::string& path, Vector2 position, Vector2 to, float rotation, float power,
                       float uskorenie)
    {
        Launch(*FlyerPrefab, position)
            .Fly(path, SceneComponentsExt::ToVector3(to), rotation * RadiansInDegree, power, uskorenie);
    }

    void UIImages::ShowLootAnimashka(const std::string& path, int count, Vector2 to)
    {
        ShowLootAnimashka(CurrencyFromPosition.value_or(Input::PointerPosition()), BurstPower, BurstPull, path, count,
                          to);
    }

    void UIImages::ShowLootAnimashka(Vector2 centr, float power, float uskorenie, const std::string& path, int count,
                                     Vector2 to)
    {
        // Also protects the divisions by count below.
        if (count == 0)
            return EngineLog::Error("ShowLootAnimashka  count == 0 ");
        // The name picks both sound and animation: "Drons" needs "UI/FlyDrons" as well as its
        // animation. The sound plays once for the whole burst.
        AudioCollection::PlayUIsound("UI/Fly" + path);
        // Each flyer has its own slice of the circle: with 4 the slices begin at 90, 180, 270 and
        // 360 degrees. Above 360 flyers the whole-number step is 0 and they all leave at angle 0.
        for (int k = 1; k <= count; ++k)
            Fly(Path + path, centr, to, Scatter(360 / count * k, 360 / count), power, uskorenie);
    }

    void UIImages::ShowLootAnimashka(Vector2 centr, float power, float uskorenie, const Burst& loot)
    {
        int all = 0;
        for (const auto& [name, count] : loot)
            all += count;
        // The step is shared by all kinds, so they fill one circle together: one of the first and
        // two of the second make steps of 120, at 120, 240 and 360. An empty burst would divide by
        // zero without the test.
        const int step = all == 0 ? 0 : 360 / all;
        int angle = 0;
        for (const auto& [name, count] : loot)
            for (int i = 0; i < count; ++i)
                Fly(Path + name, centr, RightCorner(), Scatter(angle += step, step), power, uskorenie);
    }

    void UIImages::ShowLoot(const Lootbox& box, Vector2 centr, float power, float uskorenie, int count)
    {
        // The logarithm keeps a high score from flooding the screen with swords: 0 points add 1 to
        // the count, since ln 3 is about 1.1, and 800 points add 4, since ln 103 is about 4.6.
        ShowLootAnimashka(centr, power, uskorenie,
                          {{"Armor", count + ToNumber(box.Mastery)},
                           {"Molot", count + ToNumber(box.Luck)},
                           {"Box", count + ToNumber(box.Multykill)},
                           {"Sword", count + ToIntTruncated(std::log(box.GetAwardPoints() / 8 + 3))},
                           {"Crystal", count + box.BlackCoins},
                           {"Gold", count + box.GoldCoins + 1}});
    }

    // ---- what rises and fades ----

    FlyerController* UIImages::FlyVertical(const Picture& sprite, int count, Vector2 from, float y)
    {
        // Unlike Fly, this doesn't look at the active screen and leaves CurrencyFromPosition
        // alone.
        auto& flyer = Launch(*FlyerPrefab, from);
        flyer.FlyVertical(sprite, count, y);
        return &flyer;
    }

    void UIImages::FlyVertical(const Picture& sprite, int count, Vector2 from, float y, Color color, float size)
    {
        auto& flyer = *FlyVertical(sprite, count, from, y);
        flyer.Text->Color = color;
        // Multiplies the scale that the flyer already has, so a size of 1 changes nothing.
        flyer.GetTransform().SetScale(flyer.GetTransform().Scale() * size);
    }

    void UIImages::FlyVertical(const std::string& text, Vector2 from, float y)
    {
        constexpr float seconds = 2;
        auto& label = Launch(*TextPrefab, from);
        label.Content = text;
        // The width has to fit the text before the corners are read, or the overhang below would
        // be measured on the wrong box.
        label.Area().SetWidth(label.PreferredSize(0).X);
        const auto corners = label.Area().Corners(); // beside an edge it would lose some letters
        // How far the label sticks out on either side, 0 if it doesn't. A left edge at -30 gives
        // left = 30 and moves the label 30 pixels to the right; 50 beyond the right edge moves it
        // 50 to the left.
        const float left = std::max(-corners[0].X, 0.0f),
                    right = std::max(corners[2].X - Interface::Current().Size().X, 0.0f);
        label.GetTransform().SetPosition(SceneComponentsExt::ToVector3(from + Vector2{left - right, 0}));
        Tweens::Move(label.GetTransform(), EAxis::Y, from.Y + y, seconds);
        Tweens::Fade(label, 0, seconds);
        // The same time as the two tweens, so the label goes just when it has faded out.
        label.GetObject().Destroy(seconds);
    }

    Image* UIImages::ShowFlyImage(const Picture& sprite, Vector2 position, Vector2 to)
    {
        auto& image = Launch(*ImagePrefab, position);
        image.Sprite = sprite;
        if (sprite)
            image.SetNativeSize();
        SceneComponentsExt::DoFlyToTarget(image, SceneComponentsExt::ToVector3(position),
                                          SceneComponentsExt::ToVector3(to), 0);
        image.GetObject().Destroy(3);
        return &image;
    }

    // ---- animations that play once ----

    SimpleAnimator* UIImages::ShowUIFloatUpAnimation(Vector2 position, const std::string& path)
    {
        auto& animator = Launch(Templates::Get<SimpleAnimator>("UI/Floats/Animation"), position);
        // The animation removes itself when it ends, so callers needn't destroy it and mustn't
        // keep the pointer beyond that. Subscribed before SetPath, so that an early end isn't
        // missed.
        animator.OnTotalFinished.Add(&animator, &SimpleAnimator::DestroyObject);
        animator.SetPath(path);
        return &animator;
    }

    SimpleAnimator* UIImages::ShowUIFloatUpTakeAnimation(Vector2 position, Vector3 scale)
    {
        auto* animator = ShowUIFloatUpAnimation(position, "Craft/Animations/screen_middle");
        animator->GetTransform().SetScale(scale);
        AudioCollection::CraftPrize();
        return animator;
    }

    SimpleAnimator* UIImages::ShowUIFloatUpTakeAnimation(const Component& over)
    {
        constexpr Vector2 drawnFor{250, 150};
        // The widget must have a Rectangle, since the result is used without a test.
        const auto& area = *over.GetComponent<Rectangle>();
        const auto corners = area.Corners();
        // The mean of two opposite corners is the true middle wherever the pivot lies, which
        // PixelOf wouldn't give. A widget of 500 by 150 is twice as wide as the picture was drawn
        // for and gets the scale (2, 1).
        return ShowUIFloatUpTakeAnimation((corners[0] + corners[2]) / 2,
                                          {area.Width() / drawnFor.X, area.Height() / drawnFor.Y, 0});
    }

    SimpleAnimator* UIImages::ShowUIFloatUpTakeAnimationForTree(Vector2 position, Vector3 scale)
    {
        auto* animator = ShowUIFloatUpAnimation(position, "UI/InnerUI/skill_tree_cell");
        animator->GetTransform().SetScale(scale);
        AudioCollection::CraftPrize();
        return animator;
    }

    SimpleAnimator* UIImages::ShowUIAnimationGexaedr(Vector2 position)
    {
        AudioCollection::UiTaskDone();
        return ShowUIFloatUpAnimation(position, "UI/Animations/BuySellUnamakeAnimation/particles_out");
    }

    SimpleAnimator* UIImages::ShowUIFloatUpAnimationBlack(Vector2 position)
    {
        // Plays no sound of its own, unlike the variants above that add one; a caller who wants
        // one has to start it.
        return ShowUIFloatUpAnimation(position, "UI/Animations/PickCollection");
    }
}
