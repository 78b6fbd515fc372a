/*
 * Holds the scene tags as compile-time constants and declares the tests that tell terrain objects
 * apart. Some tests compare the object's tag, others look at its name or its components, so
 * renaming an object in a scene can change its kind without any change of code. ETerraObject and
 * Component are only declared here, which spares those who include this header their full
 * definitions.
 */
#pragma once

namespace Trelvane::Common
{
    // The underlying type lets the enum be passed by value without its list of values. It must
    // stay the same as in the full definition.
    enum class ETerraObject : int;
}

namespace Trelvane::Platform
{
    // Enough for the references below. Code that looks inside a component needs the full class.
    class Component;
}

namespace Trelvane::Client
{
    // The tags of scene objects, and what the names of terrain objects tell about them.
    struct Tags
    {
        static constexpr const char* Front = "Front";
        static constexpr const char* Back = "Back";
        static constexpr const char* LeftLeg = "LeftLeg";
        static constexpr const char* RightLeg = "RightLeg";
        static constexpr const char* RightArm = "RightArm";
        static constexpr const char* LeftArm = "LeftArm";
        static constexpr const char* Bullet = "Bullet";
        static constexpr const char* UpdateNodes = "UpdateNodes";
        static constexpr const char* OtherEnemy = "OtherEnemy";
        static constexpr const char* DoNotDestroyedObjects = "DoNotDestroyedObjects";
        static constexpr const char* IOC = "IOC";
        static constexpr const char* Turret = "Turret";
        static constexpr const char* FPSCanvas = "FPSCanvas";
        static constexpr const char* OtherPlayer = "OtherPlayer";
        static constexpr const char* MainPlayer = "MainPlayer";
        static constexpr const char* ArmorEffect = "ArmorEffect";
        static constexpr const char* Untagged = "Untagged";
        static constexpr const char* Floor = "Floor";
        static constexpr const char* Ground = "Ground";
        static constexpr const char* NotHide = "NotHide";
        static constexpr const char* Hider = "Hider";
        static constexpr const char* Box = "Box";
        static constexpr const char* Click = "Click";
        static constexpr const char* Tree = "Tree";
        static constexpr const char* Destroy = "Destroy";
        // A tag of its own: IsDestroy compares the whole tag, so an object with this one does not
        // pass.
        static constexpr const char* NotHideDestroy = "NotHideDestroy";
        static constexpr const char* NoNavigation = "NoNavigation";
        static constexpr const char* Chest = "Chest";
        static constexpr const char* Terra = "Terra";
        static constexpr const char* GhostBuild = "GhostBuild";
        static constexpr const char* Selector = "Selector";
        static constexpr const char* FenceBuildPoint = "FenceBuildPoint";
        static constexpr const char* FenceGhostBuild = "FenceGhostBuild";
        static constexpr const char* FenceWall = "FenceWall";
        static constexpr const char* Stolb = "Stolb";
        static constexpr const char* Door = "Door";
        static constexpr const char* Simulyant = "Simulyant";
        // This tag and the next begin with a small letter, unlike the others.
        static constexpr const char* missile = "missile";
        static constexpr const char* explosion = "explosion";
        static constexpr const char* InfoTarget = "InfoTarget";
        static constexpr const char* Effect = "Effect";
        // The same text as Untagged, so an object's tag cannot tell the two apart.
        static constexpr const char* Default = Untagged;
        static constexpr const char* Culling = "Culling"; // what is hidden while something stands before it

        static bool IsDestroy(const Component& x);
        static bool IsNoNavigation(const Component& x);
        static bool IsCube(const Component& x);
        static bool IsIce(const Component& x);
        static bool IsFalling(const Component& x);
        static bool IsColonn(const Component& x);
        // Also true for whatever IsSkala accepts, since the word of that test contains the word of
        // this one. IsDestroyOfType therefore asks both for the brown rock.
        static bool IsCrash(const Component& x);
        static bool IsSkala(const Component& x);
        static bool IsDecal(const Component& x);
        // Either of the two words in the name is enough.
        static bool IsHarveCube(const Component& x) { return IsCube(x) || IsColonn(x); }
        static bool IsFort(const Component& x);
        static bool IsDestroyOfType(ETerraObject t, const Component& x);
    };
}
