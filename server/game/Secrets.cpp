#include "game/Secrets.h"

#include <openssl/crypto.h>
#include <openssl/evp.h>
#include <openssl/rand.h>
#include <openssl/sha.h>

#include <algorithm>
#include <array>
#include <semaphore>
#include <stdexcept>
#include <thread>
#include <vector>

namespace server {
namespace {

template <class Bytes>
std::string toHex(const Bytes& bytes)
{
    std::string text;
    for (const unsigned char byte : bytes) {
        text += "0123456789abcdef"[byte >> 4];
        text += "0123456789abcdef"[byte & 15];
    }
    return text;
}

constexpr std::size_t SALT_LENGTH = 32; // hexadecimal digits

std::string hashWith(std::string_view salt, std::string_view password)
{
    // It takes 16 MB and a core for a while: many at once would only hinder each other and all others.
    static std::counting_semaphore<> free(std::max(1u, std::thread::hardware_concurrency()));
    free.acquire();
    struct Release {
        ~Release() { free.release(); }
    } release;
    std::array<unsigned char, 32> hash{};
    const auto* saltBytes = reinterpret_cast<const unsigned char*>(salt.data());
    if (!EVP_PBE_scrypt(password.data(), password.size(), saltBytes, salt.size(), 1 << 14, 8, 1, 0, hash.data(),
                        hash.size()))
        throw std::runtime_error("a password couldn't be hashed");
    return std::string(salt) + toHex(hash);
}

} // namespace

std::string randomHex(int bytes)
{
    std::vector<unsigned char> random(static_cast<std::size_t>(bytes));
    if (RAND_bytes(random.data(), bytes) != 1) throw std::runtime_error("no secure random numbers");
    return toHex(random);
}

std::string sha256(std::string_view text)
{
    std::array<unsigned char, SHA256_DIGEST_LENGTH> hash{};
    SHA256(reinterpret_cast<const unsigned char*>(text.data()), text.size(), hash.data());
    return toHex(hash);
}

std::string hashPassword(std::string_view password) { return hashWith(randomHex(SALT_LENGTH / 2), password); }

bool passwordMatches(std::string_view password, const std::string& hash)
{
    if (hash.size() <= SALT_LENGTH) return false;
    const std::string given = hashWith(std::string_view(hash).substr(0, SALT_LENGTH), password);
    return given.size() == hash.size() && CRYPTO_memcmp(given.data(), hash.data(), hash.size()) == 0;
}

} // namespace server
