#pragma once

#include "common.h"

#include "common/player/Player.h"
#include "common/player/heroes/Character.h"
#include "common/protocol/Serialization.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/holding/TerraPlayer.h"
