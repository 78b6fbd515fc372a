#pragma once

#include <memory>
#include <string>

namespace Trelvane::Platform
{
    // Files of the web. What a server asks to remember in one answer, the next request to it tells again. Blocking:
    // a matter for Workers.
    class WebFiles
    {
    public:
        WebFiles();
        ~WebFiles();

        // Follows redirections. Empty when the file is there, else the reason; then an older file stays as it was.
        std::string Load(const std::string& address, const std::string& path);

    private:
        struct State;
        std::unique_ptr<State> state_;
    };
}
