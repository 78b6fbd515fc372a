#pragma once

#include "base.h"

#include "base/Enum.h"
#include "base/Event.h"
#include "base/Flags.h"
#include "base/OrderedMap.h"
#include "base/Random.h"
#include "base/Records.h"
#include "base/Ref.h"
#include "base/Result.h"
#include "base/Rounding.h"
