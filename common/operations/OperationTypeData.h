#pragma once

#include "base/OrderedMap.h"
#include "base/Ref.h"
#include "common/operations/OperationType.h"

namespace Trelvane::Common
{
    // The operations there are.
    struct OperationTypeData
    {
        static const OrderedMap<EOperation, Ref<const OperationType>>& Operations();
        static const OperationType* Type(EOperation id); // none, and a line in the log, for an unknown one
    };

    // Their points, all but the starts.
    struct OperationPonitsData
    {
        static const std::vector<OperationPoint>& OperationsPoints();
    };
}
