#pragma once

#include <functional>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

#include "client/core/start/Application.h"
#include "platform/files/EngineLog.h"

namespace Trelvane::Platform
{
    class Object;
    class Text;
}

namespace Trelvane::Roads
{
    // Somebody who plays the real game: he reads what is on the screen, and answers with the pointer and the keys. Game
    // time runs as fast as the machine can. What he waits for in vain ends the road with a picture of where he stands.
    //
    // He finds a widget by the words on it; by "#Name" of its object where it has none.
    class ScriptedPlayer
    {
    public:
        // The beginning of the paths of his pictures: "shots/En-1280x720-First".
        ScriptedPlayer(const Client::RunOptions& options, std::string pictures);
        ~ScriptedPlayer();

        bool Sees(const std::string& words) const; // now
        void Await(const std::string& words);
        void AwaitGone(const std::string& words);
        void Await(const std::string& what, const std::function<bool()>& test);
        // Game time stands still meanwhile: the game's patience must not end because the machine is busy.
        void AwaitServer(const std::function<bool()>& test);
        void Wait(float seconds);

        // Else he leaves the time between two taps at one place that makes the second a new one.
        bool IsHasty = false;

        // As soon as it can be pressed, and nothing lies over it.
        void Tap(const std::string& widget);
        void TapTwice(const std::string& widget); // as a nervous finger does
        bool CanTap(const std::string& widget) const;
        bool TapNow(const std::string& widget); // false when it cannot be pressed at this moment

        struct Target
        {
            std::string Name; // with those of the two objects above it
            Platform::Vector2 Place;
        };
        std::vector<Target> Targets() const; // all that a finger could press now
        void Drag(const std::string& object, Platform::Vector2 way);

        // At pixels of the screen, whatever lies there.
        void Press(Platform::Vector2 place);
        void Hold(Platform::Vector2 place, float seconds);
        void Drag(Platform::Vector2 from, Platform::Vector2 way);
        void TurnWheel(float steps); // positive is away from him

        void Write(const std::string& field, const std::string& text); // in place of what stands there
        void Type(const std::string& text);                            // where the cursor is
        void Strike(Platform::EKey key);
        std::string Written(const std::string& field) const;

        // Lets things come to rest and keeps a picture. Every text has to be inside its box and the screen, and in the
        // language of the run.
        void Look(const std::string& name, float rest = 1);

        // Otherwise frames are drawn only when he looks.
        void SetDrawing(bool isOn) { game_->Interface.IsDrawing = isOn; }

    private:
        void Frame();
        void HearAnswers();
        void RunUntil(const std::string& what, const std::function<bool()>& test, float frameSeconds);
        std::vector<Platform::Object*> Find(const std::string& widget) const;
        std::optional<Platform::Vector2> PlaceToTap(const std::string& widget) const;
        std::optional<Platform::Vector2> PlaceToTap(const Platform::Object& object) const;
        void AwaitNewTap(Platform::Vector2 place);
        void Key(Platform::EKey key, bool isDown);
        void CheckText(const Platform::Text& text, const std::string& page) const;
        void ListWhatIsHardToRead(const std::string& page, const std::string& list);
        void Keep(const std::string& name);
        Platform::Picture Draw();

        // What the engine makes do without: a template, a picture, a clip...
        class Gaps
        {
        public:
            Gaps();
            ~Gaps(); // there must be none

        private:
            void Hear(Platform::ELogLevel level, const std::string& line);

            Event<Platform::ELogLevel, const std::string&>::Handler hear_;
            std::mutex lock_; // any thread may write a line
            std::string found_;
        };

        Gaps gaps_;
        std::unique_ptr<Client::Application> game_;
        std::string language_;
        std::string pictures_;
        int picturesKept_ = 0;
        bool isServerSilent_ = false;
        Platform::Vector2 tapped_; // the last place
        Platform::Link<Platform::Graphic> tappedOn_;
        float tappedAt_ = -1;
    };
}
