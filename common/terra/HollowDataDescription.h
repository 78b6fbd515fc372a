#pragma once

#include <string>
#include <vector>

#include "base/Fields.h"
#include "base/Ref.h"
#include "common/terra/ETerraType.h"

namespace Trelvane::Common
{
    // A piece that closes or decorates the edge of a cell in the scene. Its name tells what it is.
    struct HollowDataDescription
    {
        std::string Id;
        int C = 0; // connector of a plug
        std::string SubC;
        int LevelC = 0;           // level of a level plug
        bool Instantiate = false; // the scene has it
        ETerraConnectorRotate R = ETerraConnectorRotate::None;

        HollowDataDescription() = default;
        explicit HollowDataDescription(const std::string& name);

        // Terra for a name that tells nothing.
        ETerraType GetHollowType();
        void SetHollowType();

        void Copy(const HollowDataDescription& source);
        static Ref<HollowDataDescription> CopyFrom(const Ref<HollowDataDescription>& source);

        std::string ToString() const;

    private:
        ETerraType type_ = ETerraType::Terra;
    };

    // The edge pieces of one place of the map.
    struct HollowMapElement
    {
        Ref<HollowDataDescription> upHollow;
        Ref<HollowDataDescription> downHollow;
        Ref<HollowDataDescription> leftHollow;
        Ref<HollowDataDescription> rightHollow;
        std::vector<Ref<HollowDataDescription>> centerHollow;
        int X = 0;
        int Y = 0;

        std::string ToString() const;
    };

    struct GeneratedHollowMapData
    {
        std::vector<std::vector<Ref<HollowMapElement>>> Map; // [x][y]
        int Width = 0;
        int Height = 0;

        GeneratedHollowMapData() = default;
        GeneratedHollowMapData(int width, int height);
    };
}
