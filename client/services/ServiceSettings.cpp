/*
 * Loads the record at the first call of I() and keeps it from then on; if that fails, an empty
 * record serves instead, so callers always get an object.
 */
#include "client/services/ServiceSettings.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(ServiceSettings)

    Result<Ref<ServiceSettings>> ServiceSettings::Load(const ResourceFile& file)
    {
        return LoadRecord<ServiceSettings>(file);
    }

    const ServiceSettings& ServiceSettings::I()
    {
        static const auto settings = []
        {
            const auto loaded = Resources::Load<ServiceSettings>("Services");
            return loaded ? loaded : MakeRef<ServiceSettings>();
        }();
        return *settings;
    }
}
