#include "common/player/DomainConfiguration.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    DomainConfiguration DomainConfiguration::Create()
    {
        NOT_BUILT_VALUE;
    }

    const std::vector<Ref<BaseArmor>>& DomainConfiguration::Armors() const
    {
        NOT_BUILT_VALUE;
    }

    const std::vector<Ref<BaseModule>>& DomainConfiguration::Modules() const
    {
        NOT_BUILT_VALUE;
    }

    std::vector<Ref<BaseModule>> DomainConfiguration::GetModules(const std::vector<EModuleType>& names) const
    {
        NOT_BUILT_VALUE;
    }

    Ref<BaseEquipment> DomainConfiguration::GetEquipmentByName(const std::string& equipment, int prok) const
    {
        NOT_BUILT_VALUE;
    }

    std::span<const BaseElementType> DomainConfiguration::GetElements() const
    {
        NOT_BUILT_VALUE;
    }

    const BaseElementType* DomainConfiguration::GetElementTypeStatic(const std::string& id)
    {
        NOT_BUILT_VALUE;
    }

    bool DomainConfiguration::AddAllyDronExperience(int add, int limit, int& exp, int& lvl, int coef)
    {
        NOT_BUILT_VALUE;
    }
}
