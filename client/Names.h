#pragma once

// The client says `Link`, `Image` and `EMob` without their namespaces. Its own names hide those of the two libraries;
// a name that both have (`Font`, `Task`), or that a field bears too (`Player`), is written in full.
// The build gives this header to every file of the client and of its tests.
namespace Trelvane::Common
{
}

namespace Trelvane::Platform
{
    class Templates;
    class Text;
}

namespace Trelvane::Client
{
    using namespace Common;
    using namespace Platform;

    using Platform::Templates;
    using Platform::Text;
}
