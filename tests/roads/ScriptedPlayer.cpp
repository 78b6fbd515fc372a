/*
 * Drives a running game from within its process: input events are queued, frames are run by hand,
 * and the objects on the screen are searched for what to read or press. Waiting for a condition
 * goes through RunUntil, which takes turns between hearing the server's answers while game time
 * stands still and running a frame. A tap goes from a widget's name to a pixel and then through
 * Press, which remembers place and time so that the next tap is not taken for a double one.
 * Looking keeps a numbered picture and checks the texts shown; waiting in vain keeps one too, and
 * throws.
 */
#include "roads/ScriptedPlayer.h"

#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <stdexcept>
#include <thread>

#include <gtest/gtest.h>

#include "ErrorWatch.h"
#include "ServerProcess.h"
#include "base/Utf8.h"
#include "client/battle/hits/HitInfoElementController.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/lobby/rewards/FlyerController.h"
#include "client/socialmap/map/MapPlace.h"
#include "platform/interface/Button.h"
#include "platform/interface/Mask.h"
#include "platform/interface/TextInput.h"
#include "platform/network/Traffic.h"
#include "platform/world/WorldPlace.h"
#include "roads/Legibility.h"

namespace Trelvane::Roads
{
    using namespace Platform;
    using EKind = InputEvent::EKind;

    namespace
    {
        // Game time of one frame: a second of the game is twenty frames, however long they take on
        // the real clock.
        constexpr float FrameSeconds = 0.05f;
        constexpr auto AnswerPatience =
            std::chrono::seconds(12);                        // where eight games share the machine one may take five
        constexpr auto Patience = std::chrono::seconds(150); // of real time: a dead server is noticed late

        // All that is active on the screen.
        template <class T>
        std::vector<T*> Shown()
        {
            // Only a canvas that is its own outermost one is searched, since what lies in nested
            // canvases is found from there; starting from the inner ones too would list it twice.
            std::vector<T*> all;
            for (const auto* canvas : Canvas::Shown())
                if (&canvas->Outer() == canvas)
                    std::ranges::copy(canvas->GetComponentsBelow<T>(), std::back_inserter(all));
            return all;
        }

        Vector2 MiddleOf(const Rectangle& area)
        {
            const auto corners = area.Corners();
            return (corners[0] + corners[2]) / 2;
        }

        bool IsOnScreen(Vector2 pixel)
        {
            // A pixel of slack on every side: at a width of 1280, X may run from -1 to 1281.
            const auto size = Interface::Current().Size();
            return pixel.X >= -1 && pixel.Y >= -1 && pixel.X <= size.X + 1 && pixel.Y <= size.Y + 1;
        }

        bool IsReadable(const Text& text)
        {
            // Only the middle has to be on the screen, and a text faded to a quarter or less
            // counts as unseen. CheckText is stricter and asks for all corners.
            return text.IsEnabled() && text.Alpha() > 0.25f && IsOnScreen(MiddleOf(text.Area()));
        }

        // Without the icons and blanks around them.
        std::string WordsOf(const Text& text)
        {
            const auto isNoWord = [](char32_t sign) { return sign == ' ' || sign == '\n' || (sign >> 12) == 0xE; };
            auto signs = FromUtf8(text.Content);
            signs.erase(signs.begin(), std::ranges::find_if_not(signs, isNoWord));
            return ToUtf8(signs);
        }

        bool IsCyrillic(char32_t sign)
        {
            return sign >= U'Ѐ' && sign <= U'ӿ';
        }
    }

    ScriptedPlayer::ScriptedPlayer(const Client::RunOptions& options, std::string pictures)
        : language_(options.Language), pictures_(std::move(pictures))
    {
        auto opened = Client::Application::Open(options, FrameSeconds);
        if (!opened)
            throw std::runtime_error(opened.Error());
        game_ = std::move(*opened);
        game_->Interface.IsDrawing = false; // only what he looks at
        EngineLog::SetMost(ELogLevel::Error);
        AllowError("PlayerOptions == NULL"); // of everybody who has not changed any
        game_->StartGame();
    }

    ScriptedPlayer::~ScriptedPlayer()
    {
        game_.reset(); // what goes wrong while the game ends counts too
    }

    ScriptedPlayer::Gaps::Gaps() : hear_(this, &Gaps::Hear)
    {
        // gaps_ is declared before game_, so this handler is in place while the game opens and is
        // taken away only after the game has ended.
        EngineLog::OnLine.Add(hear_);
    }

    ScriptedPlayer::Gaps::~Gaps()
    {
        EngineLog::OnLine.Remove(hear_);
        EXPECT_EQ("", found_) << "is missing";
    }

    void ScriptedPlayer::Gaps::Hear(ELogLevel, const std::string& line)
    {
        static constexpr std::array signs{"stand-in",         "stands in",        "it is absent",
                                          "there is no clip", "the theme has no", "the mixer has no"};
        const auto tellsOf = [&](const char* sign) { return line.find(sign) != line.npos; };
        const std::lock_guard guard(lock_);
        if (std::ranges::any_of(signs, tellsOf))
            found_ += line + "\n";
    }

    // ---- waiting ----

    void ScriptedPlayer::Frame()
    {
        game_->Loop.RunFrame();
    }

    // Game time stands still while an answer is on its way, so a road goes the same way on a busy machine. A server
    // that is held or gone is not waited for again until it has answered.
    void ScriptedPlayer::HearAnswers()
    {
        // The deadline is in real time, since game time does not move here: the frames run with 0
        // seconds, only to let arrived answers be taken in.
        const auto end = std::chrono::steady_clock::now() + AnswerPatience;
        while (Network::CountUnanswered() > 0 && !isServerSilent_ && !ServerProcess::IsOneHeld)
        {
            isServerSilent_ = std::chrono::steady_clock::now() > end;
            std::this_thread::sleep_for(std::chrono::milliseconds(2));
            game_->Loop.RunFrame(0);
        }
        // Judged anew on each call: while requests stay unanswered the flag holds and the loop
        // above is skipped, and the first call that finds none open clears it. A held server sets
        // it too, without any waiting.
        isServerSilent_ = Network::CountUnanswered() > 0;
    }

    void ScriptedPlayer::Wait(float seconds)
    {
        // Half a frame as the bound absorbs the rounding of repeated subtraction: Wait(1) runs 20
        // frames and not one more for a tiny remainder, while a wait of 0.02 seconds runs none.
        for (float left = seconds; left > FrameSeconds / 2; left -= FrameSeconds)
        {
            HearAnswers();
            Frame();
        }
    }

    // What has not come in a minute of game time comes by the server's clock: then he waits at its pace.
    void ScriptedPlayer::RunUntil(const std::string& what, const std::function<bool()>& test, float frameSeconds)
    {
        // 1200 frames of 0.05 seconds make the minute of game time. Beyond it each frame sleeps 50
        // milliseconds, so game and real time go at about the same pace.
        constexpr int FreeFrames = 1200;
        const auto end = std::chrono::steady_clock::now() + Patience;
        for (int frames = 0; !test(); ++frames)
        {
            if (std::chrono::steady_clock::now() > end)
            {
                Keep("Stuck");
                throw std::runtime_error("waited in vain for " + what);
            }
            HearAnswers();
            const auto& connection = Client::ServerController::Game;
            const bool isCutOff = isServerSilent_ || (connection && !connection->IsConnected());
            // Sleeping is needed where frames alone bring nothing nearer: the server is cut off,
            // or game time stands still. At first 5 milliseconds keep the reaction quick; after
            // 400 frames it is 50.
            if (frames > FreeFrames || isCutOff || frameSeconds == 0)
                std::this_thread::sleep_for(std::chrono::milliseconds(frames > FreeFrames / 3 ? 50 : 5));
            game_->Loop.RunFrame(frameSeconds);
        }
    }

    void ScriptedPlayer::Await(const std::string& what, const std::function<bool()>& test)
    {
        RunUntil(what, test, FrameSeconds);
    }

    void ScriptedPlayer::AwaitServer(const std::function<bool()>& test)
    {
        // Frames of 0 seconds keep the game running without letting its time pass; Patience, in
        // real time, is what bounds the wait.
        RunUntil("the server", test, 0);
    }

    void ScriptedPlayer::Await(const std::string& words)
    {
        Await(words, [&] { return Sees(words); });
    }

    void ScriptedPlayer::AwaitGone(const std::string& words)
    {
        Await("the end of " + words, [&] { return !Sees(words); });
    }

    // ---- finding ----

    bool ScriptedPlayer::Sees(const std::string& words) const
    {
        // With a '#' any active object of that name is enough, readable or not. Words may be any
        // part of a text here, while Find compares with the whole of it.
        if (words.starts_with('#'))
            return !Find(words).empty();
        return std::ranges::any_of(Shown<Text>(), [&](const Text* text)
                                   { return text->Content.find(words) != words.npos && IsReadable(*text); });
    }

    // "Row/Buy" is a "Buy" anywhere below a "Row".
    static bool IsNamed(const Object& object, std::string_view path)
    {
        // The last name must be the object's own, and what stands before the slash is then asked
        // of each ancestor in turn: for an object Row/Cell/Buy and the path "Row/Buy", Cell fails
        // and Row passes.
        const auto slash = path.rfind('/');
        if (slash == path.npos || object.Name != path.substr(slash + 1))
            return object.Name == path;
        for (const auto* above = object.Parent(); above; above = above->Parent())
            if (IsNamed(*above, path.substr(0, slash)))
                return true;
        return false;
    }

    std::vector<Object*> ScriptedPlayer::Find(const std::string& widget) const
    {
        // Rectangles are gone through because objects without a text have to be found too. By
        // words the result is the object of the text and not the button around it; PlaceToTap
        // climbs to the control from there.
        std::vector<Object*> found;
        for (auto* area : Shown<Rectangle>())
        {
            const auto* text = area->GetComponent<Text>();
            if (widget.starts_with('#') ? IsNamed(area->GetObject(), std::string_view(widget).substr(1))
                                        : text && WordsOf(*text) == widget && IsReadable(*text))
                found.push_back(&area->GetObject());
        }
        return found;
    }

    std::optional<Vector2> ScriptedPlayer::PlaceToTap(const std::string& widget) const
    {
        for (const auto* object : Find(widget))
            if (const auto place = PlaceToTap(*object))
                return place;
        return std::nullopt;
    }

    std::optional<Vector2> ScriptedPlayer::PlaceToTap(const Object& object) const
    {
        const auto* control = object.GetComponentAbove<Control>();
        const auto* button = dynamic_cast<const Button*>(control);
        if (!control || !control->CanPress() || (button && !button->TakesClicks()))
            return std::nullopt;
        // The middle of the object itself is aimed at. What the interface finds at that pixel has
        // to belong to the same control, so a window or another button lying over it leaves no
        // place to tap.
        const auto place = MiddleOf(*object.GetComponent<Rectangle>());
        const auto* touched = IsOnScreen(place) ? game_->Interface.At(place) : nullptr;
        return touched && touched->GetComponentAbove<Control>() == control ? std::optional(place) : std::nullopt;
    }

    std::vector<ScriptedPlayer::Target> ScriptedPlayer::Targets() const
    {
        std::vector<Target> targets;
        for (const auto* control : Shown<Control>())
            if (const auto place = PlaceToTap(control->GetObject()))
            {
                // A Buy in a Card in a Grid becomes "Grid/Card/Buy"; an object nearer to the root
                // gets fewer names.
                const auto* object = &control->GetObject();
                auto name = object->Name;
                for (int above = 0; above < 2 && (object = object->Parent()); ++above)
                    name = object->Name + "/" + name;
                targets.push_back({name, *place});
            }
        return targets;
    }

    bool ScriptedPlayer::CanTap(const std::string& widget) const
    {
        return PlaceToTap(widget).has_value();
    }

    // ---- pointer and keys ----

    void ScriptedPlayer::AwaitNewTap(Vector2 place)
    {
        constexpr float far = 5; // times the room of a tap
        // A tap would be a second one when it is close to the last in both place and time. The
        // added frame keeps the new tap clear of the limit.
        const auto isSecond = [&]
        {
            const auto* now = game_->Interface.At(place);
            const bool isLand = now && now == tappedOn_ && !now->GetComponentAbove<Button>(); // always means the same
            return !isLand && Vector2::Distance(place, tapped_) < far * Input::TapRoom() &&
                   Clock::UnscaledSeconds() - tappedAt_ < Input::DoubleTap + FrameSeconds;
        };
        while (!IsHasty && isSecond())
            Wait(FrameSeconds);
        tappedOn_ = game_->Interface.At(place);
    }

    void ScriptedPlayer::Press(Vector2 place)
    {
        // The events are only queued here and the caller runs the frame that takes them in;
        // TapTwice uses this to get two presses into one frame.
        AwaitNewTap(place);
        for (const auto kind : {EKind::PointerDown, EKind::PointerUp})
            game_->Input.Add({.Kind = kind, .Position = place});
        tapped_ = place;
        tappedAt_ = Clock::UnscaledSeconds();
    }

    // He aims at what stands still.
    void ScriptedPlayer::Tap(const std::string& widget)
    {
        std::optional<Vector2> place;
        Await("a way to tap " + widget,
              [&]
              {
                  // exchange hands back the place of the check before, so the widget has to be
                  // pressable in two checks in a row and have moved less than a pixel between
                  // them. A button sliding in at 10 pixels a frame is not tapped until it stops.
                  const auto before = std::exchange(place, PlaceToTap(widget));
                  return place && before && (*place - *before).Length() < 1;
              });
        Press(*place);
        Frame();
    }

    bool ScriptedPlayer::TapNow(const std::string& widget)
    {
        const auto place = PlaceToTap(widget);
        if (!place)
            return false;
        Press(*place);
        Frame();
        return true;
    }

    // The second tap follows before any answer of the server can have been heard.
    void ScriptedPlayer::TapTwice(const std::string& widget)
    {
        Await("a way to tap " + widget, [&] { return CanTap(widget); });
        Wait(1);
        const auto place = PlaceToTap(widget).value();
        Press(place);
        // Haste switches off the wait in AwaitNewTap, so down, up, down, up all lie in the queue
        // before the one frame. The former value is put back, as the player may have been hasty
        // already.
        const bool wasHasty = std::exchange(IsHasty, true);
        Press(place);
        IsHasty = wasHasty;
        Frame();
    }

    void ScriptedPlayer::Drag(const std::string& object, Vector2 way)
    {
        Drag(MiddleOf(*Find(object).at(0)->GetComponent<Rectangle>()), way);
    }

    void ScriptedPlayer::Hold(Vector2 place, float seconds)
    {
        AwaitNewTap(place);
        game_->Input.Add({.Kind = EKind::PointerDown, .Position = place});
        Frame();
        Wait(seconds);
        game_->Input.Add({.Kind = EKind::PointerUp, .Position = place});
        tapped_ = place;
        tappedAt_ = Clock::UnscaledSeconds();
        Frame();
    }

    void ScriptedPlayer::TurnWheel(float steps)
    {
        game_->Input.Add({.Kind = EKind::Wheel, .Amount = steps});
        Frame();
        Frame();
    }

    void ScriptedPlayer::Drag(Vector2 from, Vector2 way)
    {
        AwaitNewTap(from);
        // Every event gets a frame, so the game sees the pointer travel: a way of 100 pixels is
        // seen at 0, 50 and 100 before it is let go.
        for (const auto& [kind, place] : {std::pair{EKind::PointerDown, from},
                                          {EKind::PointerMove, from + way / 2},
                                          {EKind::PointerMove, from + way},
                                          {EKind::PointerUp, from + way}})
        {
            game_->Input.Add({.Kind = kind, .Position = place});
            Frame();
        }
    }

    void ScriptedPlayer::Key(EKey key, bool isDown)
    {
        game_->Input.Add({.Kind = isDown ? EKind::KeyDown : EKind::KeyUp, .Key = key});
        Frame();
    }

    void ScriptedPlayer::Write(const std::string& field, const std::string& text)
    {
        // The tap gives the field the cursor. Control is then held over A, which marks the whole
        // content, and over Backspace, which removes it before the new text is typed.
        Tap(field);
        Key(EKey::Control, true);
        for (const auto key : {EKey::A, EKey::Backspace})
            for (const bool isDown : {true, false})
                Key(key, isDown);
        Key(EKey::Control, false);
        Type(text);
    }

    void ScriptedPlayer::Type(const std::string& text)
    {
        for (const auto sign : FromUtf8(text))
            game_->Input.Add({.Kind = EKind::Text, .Text = ToUtf8({&sign, 1})});
        Frame();
    }

    void ScriptedPlayer::Strike(EKey key)
    {
        Key(key, true);
        Key(key, false);
    }

    std::string ScriptedPlayer::Written(const std::string& field) const
    {
        return Find(field).at(0)->GetComponent<TextInput>()->Content();
    }

    // ---- looking ----

    void ScriptedPlayer::Look(const std::string& name, float rest)
    {
        game_->Input.Add({.Kind = EKind::PointerMove}); // out of the way: it would light a button up
        Wait(rest);
        Keep(name);
        for (const auto* text : Shown<Text>())
            if (!text->Content.empty() && text->Alpha() > 0)
                CheckText(*text, name);
        if (const char* list = std::getenv("TRELVANE_LEGIBILITY"))
            ListWhatIsHardToRead(name, list);
    }

    void ScriptedPlayer::CheckText(const Text& text, const std::string& page) const
    {
        const auto* holder = text.GetObject().Parent();
        SCOPED_TRACE(fmt::format("{0}: {1} ({2}/{3})", page, text.Content, holder ? holder->Name : "", text.Name()));
        if (text.GetComponentAbove<TextInput>() && !text.HasTags) // what he wrote himself
            return;
        const auto room = text.Area().Size(), size = text.Layout().Size();
        EXPECT_LE(size.X, room.X + 1) << "wider than its box";
        EXPECT_LE(size.Y, room.Y + 1) << "higher than its box";
        if (!text.GetComponentAbove<Mask>() && !text.GetComponentAbove<WorldPlace>() &&
            !text.GetComponentAbove<Client::HitInfoElementController>() &&
            !text.GetComponentAbove<Client::FlyerController>() &&
            !text.GetComponentAbove<Client::MapPlace>()) // else it may be out of sight
            EXPECT_TRUE(std::ranges::all_of(text.Area().Corners(), &IsOnScreen)) << "not on the screen";
        if (language_ == "En")
            EXPECT_TRUE(std::ranges::none_of(FromUtf8(text.Content), &IsCyrillic)) << "not in English";
    }

    // For whoever makes screens: what has too little contrast or too small letters, one a line.
    void ScriptedPlayer::ListWhatIsHardToRead(const std::string& page, const std::string& list)
    {
        constexpr float EnoughContrast = 4.5f, LeastLetters = 20, LargestSign = 200;
        std::vector<Link<Text>> texts;
        for (auto* text : Shown<Text>())
            if (!text->Content.empty() && IsReadable(*text))
                texts.emplace_back(text);
        std::vector<Link<Image>> signs;
        for (auto* image : Shown<Image>())
            if (image->IsEnabled() && image->Sprite && image->Sprite->Frame.Left == 0 && image->Alpha() > 0.25f &&
                image->Area().Width() < LargestSign && IsOnScreen(MiddleOf(image->Area())))
                signs.emplace_back(image);
        std::ofstream file(list, std::ios::app);
        for (const auto& [what, contrast, size] : Legibility::Measure([this] { return Draw(); }, texts, signs))
        {
            // A contrast of 0 is not held against an entry, so then its size alone decides; half a
            // unit of slack lets 19.5 pass for 20.
            if ((contrast >= EnoughContrast || contrast == 0) && size >= LeastLetters - 0.5f)
                continue;
            std::string place;
            for (const auto* object = &what->GetObject(); object; object = object->Parent())
                place = object->Name + "/" + place;
            const auto* text = dynamic_cast<const Text*>(what.Get());
            std::string words = text ? text->Content : "= " + dynamic_cast<const Image*>(what.Get())->Sprite->Name;
            std::ranges::replace(words, '\n', ' ');
            // picturesKept_ still stands at the picture that Look has just kept, so the row names
            // it: "En-1280x720-First-03-Gold" for the third.
            file << fmt::format("{:4.1f}\t{:4.1f}\t{}-{:02}-{}\t{}\t{}\n", contrast, size,
                                std::filesystem::path(pictures_).filename().string(), picturesKept_, page, place,
                                words);
        }
    }

    void ScriptedPlayer::Keep(const std::string& name)
    {
        // The number is raised first, so pictures count from 01 and sort in the order of the road:
        // "shots/En-1280x720-First-01-Gold.png".
        const auto path = fmt::format("{}-{:02}-{}.png", pictures_, ++picturesKept_, name);
        EXPECT_TRUE(Draw().SavePng(path));
    }

    Picture ScriptedPlayer::Draw()
    {
        Picture picture;
        // Both frames run with 0 seconds, so a picture costs no game time. The handler is added
        // after the first of them, so the window is read from the second; it is removed before
        // returning because it writes into a local.
        const Event<>::Handler keep([&] { picture = game_->Window->Read(); });
        game_->Interface.IsDrawing = true;
        game_->Loop.RunFrame(0); // cameras of windows learn their size
        game_->Interface.OnDrawn.Add(keep);
        game_->Loop.RunFrame(0);
        game_->Interface.OnDrawn.Remove(keep);
        game_->Interface.IsDrawing = false;
        return picture;
    }
}
