/*
 * Compares the world matrix of its object with the last one at intervals, and passes a changed one
 * on to the source tag.
 */
#include "client/terrain/navigation/NavMeshDynamicUpdate.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(NavMeshDynamicUpdate)

    void NavMeshDynamicUpdate::OnStart()
    {
        // Taken at the start, so that an object which stays where it is causes no update.
        matrix_ = GetTransform().ToWorld();
        if (!Owner)
            Owner = GetComponent<NavMeshSourceTag>();
    }

    void NavMeshDynamicUpdate::OnFrame()
    {
        if (Times::TimeFromStartup - lastTime_ <= UpdateAfterTime)
            return;
        lastTime_ = Times::TimeFromStartup;
        if (std::exchange(matrix_, GetTransform().ToWorld()) != matrix_ && Owner)
            Owner->UpdateMatrix(matrix_);
    }
}
