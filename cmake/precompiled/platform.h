#pragma once

#include "base.h"

#include "base/Enum.h"
#include "base/Event.h"
#include "base/Records.h"
#include "base/Ref.h"
#include "base/Result.h"
#include "platform/objects/Component.h"
