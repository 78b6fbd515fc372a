#pragma once

#include "platform/navigation/Navigation.h"

namespace Trelvane::Platform
{
    // Lets its object walk: it finds a path, keeps to the mesh, turns to where it goes and makes way for others. It
    // moves after the frame calls. Switched off, it stands and forgets its path.
    class NavAgent final : public Component
    {
    public:
        FIELDS_AFTER(Component, Speed, Acceleration, AngularSpeed, Radius, BaseOffset, StoppingDistance, Brakes,
                     Priority, Areas, Moves, Turns)
        OPERATIONS(&NavAgent::ClearPath)

        float Speed = 3.5f;
        float Acceleration = 8;
        float AngularSpeed = 120;
        float Radius = 0.5f;        // in which it wants to be alone
        float BaseOffset = 0;       // of its object above the mesh
        float StoppingDistance = 0; // so far from the end of its path it stops
        bool Brakes = true;         // before the end
        int Priority = 50;          // who has the greater number makes way; with the same number both do
        AreaMask Areas = AllAreas;
        bool Moves = true; // its object follows; else the game does that with NextPosition
        bool Turns = true;

        // Finds the path at once; false, and it stands, when there is none.
        bool SetDestination(Vector3 point);
        Vector3 Destination() const { return destination_; } // its own place while it has no path

        void SetPath(NavPath path);
        const NavPath& Path() const { return path_; }
        bool HasPath() const { return path_.IsFound(); }
        void ClearPath();

        // What is left of its path; infinite when there was none to the place where it should go.
        float RemainingDistance() const;

        bool IsStopped = false; // it keeps its path and goes on later

        Vector3 Velocity() const { return velocity_; }
        void SetVelocity(Vector3 velocity) { velocity_ = velocity; }
        Vector3 NextPosition() const; // of its object: where the agent is by now

        bool IsOnMesh() const;    // and switched on
        bool Warp(Vector3 point); // to the mesh near it; false when there is none
        void Move(Vector3 way);   // by hand, as far as the mesh allows

        void OnEnable() override;
        void OnDisable() override;

    private:
        friend class Navigation;

        void Step(float seconds);
        void FollowMesh();
        void LeaveWall(bool isHeld, float seconds);
        bool IsPathOpen() const;
        bool HasMissedCorner() const;
        Vector3 WantedVelocity(float seconds);
        Vector3 AwayFromOthers(Vector3 wanted) const;
        bool Stand(Vector3 point, float reach);
        void Show(float seconds);

        Link<Navigation> navigation_;
        NavPath path_;
        size_t corner_ = 0; // the next one
        Vector3 destination_;
        Vector3 ground_; // where it stands on the mesh
        Vector3 shown_;  // where it has put its object
        Vector3 velocity_;
        float heldSeconds_ = 0; // by a wall
        int timesHeld_ = 0;     // just before its goal
        int version_ = -1;      // of the mesh that it knows
        bool isOnMesh_ = false;
        bool isLost_ = false;
    };
}
