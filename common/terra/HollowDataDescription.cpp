#include "common/terra/HollowDataDescription.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    HollowDataDescription::HollowDataDescription(const std::string& name)
    {
        NOT_BUILT;
    }

    ETerraType HollowDataDescription::GetHollowType()
    {
        NOT_BUILT_VALUE;
    }

    void HollowDataDescription::SetHollowType()
    {
        NOT_BUILT;
    }

    void HollowDataDescription::Copy(const HollowDataDescription& source)
    {
        NOT_BUILT;
    }

    Ref<HollowDataDescription> HollowDataDescription::CopyFrom(const Ref<HollowDataDescription>& source)
    {
        NOT_BUILT_VALUE;
    }

    std::string HollowDataDescription::ToString() const
    {
        NOT_BUILT_VALUE;
    }

    std::string HollowMapElement::ToString() const
    {
        NOT_BUILT_VALUE;
    }

    GeneratedHollowMapData::GeneratedHollowMapData(int width, int height)
    {
        NOT_BUILT;
    }
}
