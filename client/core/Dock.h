#pragma once

#include <functional>
#include <optional>

#include "common/util/FrameSkiper.h"
#include "platform/interface/Image.h"
#include "platform/interface/Rectangle.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The heartbeat of the game outside the network: feeds the rules' clock and timers, keeps the canvases that
    // outlive the scenes, and runs delays that must do so as well.
    struct Dock : Platform::Component
    {
        static constexpr const char* LifeTimePath = "LifeTime"; // the preference that holds the play time
        static constexpr int Sec15 = 15;                        // seconds between two savings of it

        static inline Platform::Link<Dock> I;

        Platform::Link<Platform::Rectangle> Canvas;      // the root
        Platform::Link<Platform::Rectangle> MainCanvas;  // windows that outlive a screen
        Platform::Link<Platform::Rectangle> CoverCanvas; // above everything
        Platform::Link<Platform::Rectangle> AdminCanvas; // for developers
        Platform::Link<Platform::Image> Blocker;         // takes every touch while it is shown
        Platform::Link<Platform::Object> FullInfo;       // templates that screens copy: the stats of a piece,
        Platform::Link<Platform::Object> FullInfoText;   // one line of them,
        Platform::Link<Platform::Object> Aura;           // rays that turn behind a prize
        bool ShowCliks = false;
        int LifeTimeStart = 0; // seconds played before this run

        FIELDS_AFTER(Component, Canvas, MainCanvas, CoverCanvas, AdminCanvas, Blocker, FullInfo, FullInfoText, Aura,
                     ShowCliks)

        int LifeTime() const; // seconds played on this device
        bool BlockAll() const;
        void SetBlockAll(bool isBlocked);

        // Calls that scene changes do not stop. A condition is asked once a frame.
        using Action = std::function<void()>;
        using Condition = std::function<bool()>;
        static void SetDelay(float time, Action action); // 0: in the next frame
        static void DoWhen(float time, Condition isEnd); // the condition does the work, until it says true
        static void DoWhen(Condition isEnd) { DoWhen(0, std::move(isEnd)); }
        static void DoWhen(Condition isEnd, Action action, std::optional<Platform::Seconds> interval = std::nullopt);
        static void DoWaitUntil(Condition doWait, Action action);
        static void DoOnOpened(Platform::Link<Platform::Object> target, Action onOpened, float delayAfterSeconds = 0);
        static void DoAfterCloseUI(Action action); // a second after the world screen takes touches again
        static void DoWhen3dGame(float time, Action action);

        void OnWake() override;
        void OnStart() override;
        void OnFrame() override;
        void OnDisable() override;

    private:
        void OnSecond();

        Common::FrameSkiper second_;
        Common::FrameSkiper fifteenSeconds_;
    };
}
