#pragma once

#include <functional>
#include <optional>

#include "common/timers/FrameSkiper.h"
#include "platform/interface/Image.h"
#include "platform/interface/Rectangle.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The heartbeat of the game outside the network: feeds the rules' clock and timers, keeps the canvases that
    // outlive the scenes, and runs delays that must do so as well.
    struct Dock : Component
    {
        static constexpr const char* LifeTimePath = "LifeTime"; // the preference that holds the play time
        static constexpr int Sec15 = 15;                        // seconds between two savings of it

        static inline Link<Dock> I;

        Link<Rectangle> Canvas;      // the root
        Link<Rectangle> MainCanvas;  // windows that outlive a screen
        Link<Rectangle> CoverCanvas; // above everything
        Link<Rectangle> AdminCanvas; // for developers
        Link<Image> Blocker;         // takes every touch while it is shown
        Link<Object> FullInfo;       // templates that screens copy: the stats of a piece,
        Link<Object> FullInfoText;   // one line of them,
        Link<Object> Aura;           // rays that turn behind a prize
        bool ShowCliks = false;
        int LifeTimeStart = 0; // seconds played before this run

        FIELDS_AFTER(Component, Canvas, MainCanvas, CoverCanvas, AdminCanvas, Blocker, FullInfo, FullInfoText, Aura,
                     ShowCliks)

        int LifeTime() const; // seconds played on this device
        bool BlockAll() const;
        void SetBlockAll(bool isBlocked);

        // Calls that neither a scene change nor the switch of an object stops. They end with their owner: `this`, a
        // link, or `Ownerless`. A condition is asked once a frame.
        using Action = std::function<void()>;
        using Condition = std::function<bool()>;
        static void SetDelay(const Lifetime& owner, float time, Action action); // 0: in the next frame
        static void DoWhen(const Lifetime& owner, float time, Condition isEnd); // it works until it says true
        static void DoWhen(const Lifetime& owner, Condition isEnd) { DoWhen(owner, 0, std::move(isEnd)); }
        static void DoWhen(const Lifetime& owner, Condition isEnd, Action action, std::optional<Seconds> interval = {});
        static void DoWaitUntil(const Lifetime& owner, Condition doWait, Action action);
        static void DoOnOpened(const Lifetime& owner, Link<Object> target, Action onOpened,
                               float delayAfterSeconds = 0);
        static void DoAfterCloseUI(const Lifetime& owner,
                                   Action action); // a second after the world takes touches again
        static void DoWhen3dGame(const Lifetime& owner, float time, Action action);

        void OnWake() override;
        void OnStart() override;
        void OnFrame() override;
        void OnDisable() override;

    private:
        void OnSecond();

        FrameSkiper second_;
        FrameSkiper fifteenSeconds_;
    };
}
