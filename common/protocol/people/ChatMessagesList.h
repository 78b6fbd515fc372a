/*
 * Groups messages under one id; they are held by Ref, so their type need only be declared here.
 */
#pragma once

#include <string>
#include <vector>

#include "base/Fields.h"
#include "base/Ref.h"

namespace Trelvane::Common
{
    struct ChatMessage;

    // The stored messages of one chat.
    struct ChatMessagesList
    {
        std::string UserId;
        std::vector<Ref<ChatMessage>> Messages;

        FIELDS(UserId, Messages)

        std::string ToString() const;
    };
}
