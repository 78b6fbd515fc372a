#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    struct Person;

    // A building on the map.
    struct BuildingFrontController : Platform::Component
    {
        Platform::Link<Client::Person> Person;
        bool IsLocal = false; // the server doesn't know it yet

        FIELDS_AFTER(Component, Person)
    };
}
