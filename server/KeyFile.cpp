#include "server/KeyFile.h"

#include <filesystem>
#include <fstream>
#include <stdexcept>

#include <fcntl.h>
#include <unistd.h>

namespace Trelvane::Server
{
    namespace
    {
        constexpr mode_t ForTheOwner = 0600, ForEverybody = 0644;

        // A file is there whole or not at all.
        void WriteFile(const std::string& path, const std::string& text, mode_t mode)
        {
            const auto made = path + ".new";
            ::unlink(made.c_str());
            const int file = ::open(made.c_str(), O_WRONLY | O_CREAT | O_EXCL, mode);
            const bool isWritten = file >= 0 && ::write(file, text.data(), text.size()) == std::ssize(text);
            if (file >= 0)
                ::close(file);
            if (!isWritten)
                throw std::runtime_error("cannot write " + path);
            std::filesystem::rename(made, path);
        }
    }

    Network::ServerKeys LoadKeys(const std::string& folder)
    {
        const auto path = folder + "/server.key";
        if (!std::filesystem::exists(path))
        {
            const auto made = Network::ServerKeys::New();
            WriteFile(path, Network::ToText(made.Secret) + "\n" + Network::ToText(made.Public) + "\n", ForTheOwner);
        }
        std::ifstream file(path);
        std::string secretText, publicText;
        file >> secretText >> publicText;
        const auto secretKey = Network::ParseKey(secretText), publicKey = Network::ParseKey(publicText);
        if (!secretKey || !publicKey)
            throw std::runtime_error(path + " holds no keys; without it the server gets new ones");
        WriteFile(path + ".pub", publicText + "\n", ForEverybody);
        return {*publicKey, *secretKey};
    }
}
