#pragma once

#include "base/Enum.h"

namespace Trelvane::Platform
{
    ENUM(EShadows, int, None, Hard, Soft)

    // How much work a picture may be. Changes hold from the next frame on.
    struct Quality
    {
        int Level = 2; // 0 to 2, as SetLevel took it
        EShadows Shadows = EShadows::Soft;
        float ShadowDistance = 60; // metres from the camera
        int SmoothEdges = 4;       // multisampling: samples a pixel; 1 is none
        int Anisotropy = 4;        // anisotropic filtering: samples a texture lookup; 1 is none
        bool HasReflections = true;
        int QueuedFrames = 2; // that the GPU may be behind; 0 waits for each picture

        float Resolution = 1;               // pixels drawn for one of the screen, along each side
        bool IsResolutionAutomatic = false; // as fine as the wanted pace allows, for cameras that take part
        float WantedFrames = 30;            // a second

        static Quality& Current();

        void SetLevel(int level);                           // the other settings follow
        static int VerticalSync() { return verticalSync_; } // frames of the screen between two pictures; 0 is none
        static void SetVerticalSync(int frames);

        int ShadowSize() const; // of the texture with them, in pixels; 0 without shadows

        // The resolution for this frame. Automatic, it changes in steps, a second apart.
        float Fitted(bool isDynamic);

    private:
        static inline int verticalSync_ = 0;

        float fitted_ = 1;
        float changed_ = 0; // in real seconds
    };
}
