/*
 * Works out from an object's size and kind what its destruction takes.
 */
#include "common/protocol/requests/DestroyRequest.h"

#include <algorithm>

#include "base/Records.h"
#include "base/Rounding.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Common
{
    RECORDS(DestroyRequest)

    int DestroyRequest::GetDestroyCost() const
    {
        // Size 3.9 costs 3, and 0.4 costs 1 rather than nothing.
        return std::max(1, ToIntTruncated(Size));
    }

    int DestroyRequest::GetDronForm() const
    {
        switch (TerraObject)
        {
        case ETerraObject::RockYellow: return 2;
        case ETerraObject::RockBlue:
        case ETerraObject::Column:
        case ETerraObject::Fort: return 1;
        // Kinds not listed above, None among them, get form 0.
        default: return 0;
        }
    }

    std::string DestroyRequest::ToString() const
    {
        return StringExtensions::ToStringAll(*this);
    }
}
