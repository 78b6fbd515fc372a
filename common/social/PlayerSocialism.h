#pragma once

#include <string>

#include "base/Enum.h"
#include "base/Fields.h"
#include "base/Ref.h"

namespace Trelvane::Common
{
    struct SocialTests;
    struct TitanPart;

    ENUM(EBrigadMember, int, Member, Sublider, Lider)

    // What the social map means for one player: part of his holding on a terra.
    struct PlayerSocialism
    {
        int TitanBilets = 0; // tickets to the titan
        Ref<SocialTests> SocTests;
        Ref<Common::TitanPart> TitanPart; // the part that he builds
        std::string BrigadName;
        EBrigadMember Role = EBrigadMember::Member;

        FIELDS(TitanBilets, SocTests, TitanPart, BrigadName, Role)

        bool IsTitanBuild() const;
        bool IsTitanBuildOrBilet() const;
    };
}
