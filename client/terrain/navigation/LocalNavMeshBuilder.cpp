/*
 * Builds one navigation mesh from the sources that NavMeshSourceTag collects, and builds it again
 * when they change. Init makes the mesh and fills it before Navigation gets it; from then on
 * OnFrame starts builds in the background, with a pause between them. IsModifyCollection is the
 * shared signal: the tags set it, a build clears it, and a failed build sets it again.
 */
#include "client/terrain/navigation/LocalNavMeshBuilder.h"

#include "base/Records.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/navigation/NavMeshSourceTag.h"
#include "platform/navigation/Navigation.h"

namespace Trelvane::Client
{
    RECORDS(LocalNavMeshBuilder)

    namespace
    {
        constexpr float UpdatePause = 0.5F; // seconds between two builds in the background
        constexpr float RetryPause = 5;     // after one that has failed
    }

    void LocalNavMeshBuilder::OnWake()
    {
        I = this;
    }

    void LocalNavMeshBuilder::OnDestroy()
    {
        // Takes the mesh from Navigation only if it is still this one, so a mesh put there since
        // by someone else stays.
        if (navMesh_ && Navigation::Mesh() == navMesh_)
            Navigation::Use(nullptr);
    }

    void LocalNavMeshBuilder::OnFrame()
    {
        // While a build runs, the next one is put off in each frame, so the pause counts from its
        // end: done at 10.0, the next starts at about 10.5 at the earliest.
        if (operation_ && !operation_->IsDone())
            nextUpdate_ = Clock::Seconds() + UpdatePause;
        else if (operation_ && operation_->HasFailed())
        {
            // If it were kept, this branch would be taken in each frame and the retry would never
            // come due.
            operation_.reset();
            NavMeshSourceTag::IsModifyCollection = true;
            nextUpdate_ = Clock::Seconds() + RetryPause;
        }
        else if (Clock::Seconds() >= nextUpdate_)
            UpdateNavMesh(true);
    }

    void LocalNavMeshBuilder::Init()
    {
        bounds_ = QuantizedBounds();
        navMesh_ = MakeRef<NavMesh>(Settings);
        // Has to come before the build, which returns at once while this is false.
        IsInit = true;
        UpdateNavMesh(false, true);
        Navigation::Use(navMesh_);
    }

    void LocalNavMeshBuilder::Clear()
    {
        IsInit = false;
        NavMeshSourceTag::MeshesKeys.clear();
        operation_.reset();
        // Needs navMesh_ to be still set, as it compares it with the mesh in use.
        OnDestroy();
        navMesh_ = nullptr;
    }

    void LocalNavMeshBuilder::UpdateNavMesh(bool asyncUpdate, bool force)
    {
        if (!IsInit || !(force || NavMeshSourceTag::IsModifyCollection))
            return;
        // Cleared before the build starts, so a change made while it runs in the background sets
        // it again and leads to another build.
        NavMeshSourceTag::IsModifyCollection = false;
        nextUpdate_ = Clock::Seconds() + UpdatePause;
        try
        {
            if (asyncUpdate)
                operation_ = navMesh_->BuildBeside(NavMeshSourceTag::Meshes(), bounds_);
            else
                navMesh_->Build(NavMeshSourceTag::Meshes(), bounds_);
        }
        catch (const std::exception& error)
        {
            NavMeshSourceTag::IsModifyCollection = true; // so that it is tried again
            Log::Error(error);
        }
    }

    bool LocalNavMeshBuilder::IsSettled() const
    {
        return IsInit && !NavMeshSourceTag::IsModifyCollection &&
               (!operation_ || (operation_->IsDone() && !operation_->HasFailed()));
    }

    void LocalNavMeshBuilder::AddToNavmesh(Object& target)
    {
        target.GetOrAddComponent<NavMeshSourceTag>();
    }

    void LocalNavMeshBuilder::RemoveFromNavmesh(Object& target)
    {
        for (auto* source : target.GetComponentsBelow<NavMeshSourceTag>(true))
            source->DestroyNow();
        UpdateNavMesh(true);
    }

    Vector3 LocalNavMeshBuilder::Quantize(Vector3 v, Vector3 quant)
    {
        // Rounds down, also below zero: with a step of 15, 20 becomes 15 and -7 becomes -15.
        return Vector3{std::floor(v.X / quant.X), std::floor(v.Y / quant.Y), std::floor(v.Z / quant.Z)} * quant;
    }

    Bounds LocalNavMeshBuilder::QuantizedBounds()
    {
        constexpr float cell = 30, middleHeight = 10;

        // One cell more than the map has: a Width and Height of 9 give sides of 300, with X at 150
        // - 30 = 120 and Z at 30 - 150 = -120.
        const float width = cell * static_cast<float>(GlobalMapGenerator2::Model->Map.Width + 1);
        const float depth = cell * static_cast<float>(GlobalMapGenerator2::Model->Map.Height + 1);
        return {Quantize({width / 2 - cell, middleHeight, cell - depth / 2}, {cell / 2, cell, cell / 2}),
                {width, cell, depth}};
    }
}
