#pragma once

namespace Trelvane::Platform
{
    class Transform;
}

namespace Trelvane::Client
{
    // What the hero has been sent to may lie under a panel of the screen when he arrives: the camera then turns, once
    // for each thing, so that it is seen beyond him.
    void BringIntoSight(const Platform::Transform& thing);
    void TurnViewTo(const Platform::Transform& thing); // in any case
}
