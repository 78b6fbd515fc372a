#pragma once

#include <string>

#include "platform/drawing/Picture.h"
#include "platform/objects/Component.h"
#include "platform/time/Routine.h"

namespace Trelvane::Platform
{
    class Camera;
}

// Two ways for developers to keep the game as pictures, of which a film can be made. They lie in "Screens" among the
// data, named by their times.
namespace Trelvane::Client
{
    // The world alone at half the screen's size, every fifth frame.
    class VideoRecord
    {
    public:
        static VideoRecord& I();
        static std::string Folder();

        bool IsRecord = false;

        void StartRecord();
        void StopRecord() { IsRecord = false; }
        void CaptureScreenShoot(); // without its camera it only looks for the main one
        void Save(const Picture& screen) const;

    private:
        Routine Capture();

        Link<Camera> camera_;
        RoutineLink capture_;
    };

    // The whole screen, every sixth frame.
    struct VideoRecordController : Component
    {
        bool IsRecord = false;
        bool IsSaveThread = false; // pictures are encoded and written beside the main thread

        FIELDS_AFTER(Component, IsRecord, IsSaveThread)

        void OnEnable() override;
        void OnDisable() override;

    private:
        static constexpr int SkipMax = 5;

        void OnDrawn();

        int skip_ = 0; // frames until the next picture
    };
}
