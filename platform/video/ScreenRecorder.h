#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Platform
{
    struct Picture;

    // Keeps what is on the screen as files, named by their times; a video can be made of them. They are encoded and
    // written beside the main thread.
    class ScreenRecorder final : public Component
    {
    public:
        FIELDS_AFTER(Component, Folder, FramesApart, Quality)

        std::string Folder; // none: Screenshots in the player's data
        int FramesApart = 5;
        int Quality = 30; // 1 to 100

        // The whole screen, once the present frame is drawn.
        static void Take(const std::string& folder = "", int quality = 30);

        // A picture that is there already.
        static void Save(Picture picture, const std::string& folder = "", int quality = 30);

        void OnEnable() override { wait_ = 0; }
        void OnLateFrame() override;

    private:
        int wait_ = 0; // frames until the next one
    };
}
