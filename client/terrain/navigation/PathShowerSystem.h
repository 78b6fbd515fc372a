/*
 * Holds the state of the path lines and the helpers that fill them. The component finds paths for
 * an agent and keeps the lines up to date, while PathShowerSystemExt writes the points. Its
 * overload that takes only a path clones PathLine through I, so the component must have woken
 * before.
 */
#pragma once

#include <vector>

#include "platform/maths/Gradient.h"
#include "platform/maths/Vector3.h"
#include "platform/objects/Component.h"

namespace Trelvane::Platform
{
    class LineRenderer;
    class NavAgent;
}

namespace Trelvane::Client
{
    // Two lines on the ground: where the hero goes, and the path to his target.
    struct PathShowerSystem final : Component
    {
        static inline Link<PathShowerSystem> I;

        bool ShowPath = false;
        Required<LineRenderer> PathLine;
        Required<LineRenderer> TargetLine;
        Link<NavAgent> Agent;
        // Compared with a squared distance: 4 would let a corner count as passed within 2 units.
        float SimplifyStep = 1;
        Gradient WarGradient{{{0, Color::Red}, {1, Color::Red}}, {}};
        Gradient TaskGradient{{{0, Color::Green}, {1, Color::Green}}, {}};

        FIELDS_AFTER(Component, PathLine, TargetLine, SimplifyStep, WarGradient, TaskGradient)

        void SetPath(NavAgent& agent);
        // False if the agent is off or no path is found; the line then keeps its old points.
        bool SetPath(NavAgent& agent, Vector3 target, LineRenderer& line);
        void SetPath(const std::vector<Vector3>& path);
        void UpdateLine();
        void ClearAndHide();

        void OnWake() override;
        void OnFrame() override;

    private:
        void ShowTargetLine();

        Vector3 prevPos_ = Vector3::Nowhere;
        float distanceOldToNextPosition_ = 0;
    };

    struct PathShowerSystemExt
    {
        static void ShowPath(const std::vector<Vector3>& path, LineRenderer& line); // from its end to its start
        static void ShowPath(const NavAgent& agent);
        static void ShowPath(const std::vector<Vector3>& path); // in a line of its own
    };
}
