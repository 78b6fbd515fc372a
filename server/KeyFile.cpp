/*
 * Keeps the server's key pair in a folder and publishes the public half, with the port, for
 * clients. LoadKeys makes the pair when there is none, reads it from server.key and brings
 * server.key.pub into line with it. TellPort adds the port to that public file and takes the key
 * from there, so it has to run after LoadKeys. Both write through WriteFile, which replaces a file
 * in one step.
 */
#include "server/KeyFile.h"

#include <cerrno>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <stdexcept>

#include <fcntl.h>
#include <unistd.h>

#include <fmt/format.h>

#include "server/storage/Database.h"

namespace Trelvane::Server
{
    namespace
    {
        constexpr mode_t ForTheOwner = 0600, ForEverybody = 0644;

        bool HasAccounts(const std::string& file)
        {
            if (!std::filesystem::exists(file))
                return false;
            Database database(file);
            // The schema is asked first, because selecting from a table that does not exist is an
            // error in SQLite.
            return database.Select("SELECT 1 FROM sqlite_schema WHERE name = 'accounts'").Next() &&
                   database.Select("SELECT 1 FROM accounts").Next();
        }

        std::string PublicKeyIn(const std::string& file)
        {
            std::string key;
            std::ifstream(file) >> key;
            return key;
        }

        // A file is there whole or not at all.
        void WriteFile(const std::string& path, const std::string& text, mode_t mode)
        {
            const auto made = path + ".new";
            ::unlink(made.c_str());
            // The mode counts only when open creates the file, so a leftover is unlinked before
            // and O_EXCL insists on a new one.
            const int file = ::open(made.c_str(), O_WRONLY | O_CREAT | O_EXCL, mode);
            const bool isWritten =
                file >= 0 && ::write(file, text.data(), text.size()) == std::ssize(text) && ::fsync(file) == 0;
            if (file >= 0)
                ::close(file);
            if (!isWritten)
                throw std::runtime_error("cannot write " + path + ": " + std::strerror(errno));
            // The text is synced by now, so a crash leaves either the old file or the complete new
            // one.
            std::filesystem::rename(made, path);
            if (const int folder = ::open(std::filesystem::path(path).parent_path().c_str(), O_RDONLY); folder >= 0)
            {
                ::fsync(folder);
                ::close(folder);
            }
        }
    }

    Network::ServerKeys LoadKeys(const std::string& folder)
    {
        const auto path = folder + "/server.key";
        if (!std::filesystem::exists(path))
        {
            if (HasAccounts(folder + "/server.db"))
                throw std::runtime_error(path + " is missing, though there are accounts: clients would not know a new "
                                                "key. Bring it back, or remove server.db to begin anew");
            const auto made = Network::ServerKeys::New();
            WriteFile(path, Network::ToText(made.Secret) + "\n" + Network::ToText(made.Public) + "\n", ForTheOwner);
        }
        std::ifstream file(path);
        if (!file)
            throw std::runtime_error("cannot read " + path + ": " + std::strerror(errno));
        std::string secretText, publicText;
        file >> secretText >> publicText;
        const auto secretKey = Network::ParseKey(secretText), publicKey = Network::ParseKey(publicText);
        if (!secretKey || !publicKey)
            throw std::runtime_error(path + " holds no keys");
        // Only the first word is compared, so a port on the second line survives a restart with
        // the same key.
        if (PublicKeyIn(path + ".pub") != publicText) // a full disk does not keep a server from starting again
            WriteFile(path + ".pub", publicText + "\n", ForEverybody);
        return {*publicKey, *secretKey};
    }

    void TellPort(const std::string& folder, int port)
    {
        const auto path = folder + "/server.key.pub";
        std::string key;
        // Stays 0 when the file holds no port yet, so that any real port differs and is written.
        int known = 0;
        std::ifstream(path) >> key >> known;
        if (known != port)
            WriteFile(path, fmt::format("{}\n{}\n", key, port), ForEverybody);
    }
}
