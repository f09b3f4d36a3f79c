/*
 * Keeps all items in memory and writes the whole map as one enciphered file at each change. The
 * constructor deciphers that file once, and reads are then answered from memory alone. Changes are
 * made on a copy of the map, which save writes and only then puts in place of the old one, so
 * memory doesn't run ahead of the disk.
 */
#include "runtime/files/EncryptedStore.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include <algorithm>
#include <memory>

namespace rt {
namespace {

// The file: mark, nonce, tag, then the enciphered items, each a 4-byte length and key, a
// 4-byte length and value.
constexpr std::string_view MARK = "STORE1";
constexpr std::size_t KEY_SIZE = 32, NONCE_SIZE = 12, TAG_SIZE = 16;
// 6 + 12 + 16 = 34 bytes. A file of just this size is a valid store without items.
constexpr std::size_t HEADER_SIZE = MARK.size() + NONCE_SIZE + TAG_SIZE;

using Cipher = std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)>;

// Enciphers or deciphers `in` with AES-256-GCM; the tag is written or checked. The mark is
// authenticated too. False when anything is wrong.
bool crypt(bool encrypt, const Bytes& key, const std::uint8_t* nonce, std::uint8_t* tag, BytesView in, Bytes& out)
{
    Cipher cipher(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    out.resize(in.size());
    int size = 0;
    std::uint8_t none = 0;
    const auto inSize = static_cast<int>(in.size());
    const auto tagControl = [&](int control) {
        return EVP_CIPHER_CTX_ctrl(cipher.get(), control, static_cast<int>(TAG_SIZE), tag) == 1;
    };
    // The order matters. The expected tag is set before the final step, which checks it, while a
    // new tag can be read only after that step. The mark goes in with a null output, which is how
    // OpenSSL takes data that is authenticated but not enciphered. Empty input is skipped because
    // its output pointer may be null and would mean the same. When deciphering, `out` is filled
    // before the tag is checked, so it counts only if this returns true.
    return cipher && EVP_CipherInit_ex(cipher.get(), EVP_aes_256_gcm(), nullptr, key.data(), nonce, encrypt) == 1 &&
           (encrypt || tagControl(EVP_CTRL_GCM_SET_TAG)) &&
           EVP_CipherUpdate(cipher.get(), nullptr, &size, asBytes(MARK).data(), static_cast<int>(MARK.size())) == 1 &&
           (in.empty() || EVP_CipherUpdate(cipher.get(), out.data(), &size, in.data(), inSize) == 1) &&
           EVP_CipherFinal_ex(cipher.get(), &none, &size) == 1 && (!encrypt || tagControl(EVP_CTRL_GCM_GET_TAG));
}

void appendPart(Bytes& out, BytesView part)
{
    // Highest byte first: a part of 258 bytes starts with 0, 0, 1, 2.
    for (int shift = 24; shift >= 0; shift -= 8) out.push_back(static_cast<std::uint8_t>(part.size() >> shift));
    out.insert(out.end(), part.begin(), part.end());
}

// Moves `in` past the part it returns. The result is a view of the same bytes, so they must
// outlive it.
std::optional<BytesView> takePart(BytesView& in)
{
    if (in.size() < 4) return std::nullopt;
    std::size_t size = 0;
    for (int i = 0; i < 4; ++i) size = size << 8 | in[i];
    in = in.subspan(4);
    // Compared after the length itself is taken off: a length of 5 with 4 bytes left is refused.
    if (size > in.size()) return std::nullopt;
    const BytesView part = in.first(size);
    in = in.subspan(size);
    return part;
}

// Takes the file by value because crypt wants a writable tag, even where it only checks it.
std::optional<std::map<std::string, Bytes>> decrypted(Bytes file, const std::optional<Bytes>& key)
{
    if (!key || key->size() != KEY_SIZE || file.size() < HEADER_SIZE || !asText(file).starts_with(MARK))
        return std::nullopt;
    std::uint8_t* nonce = file.data() + MARK.size();
    Bytes plain;
    if (!crypt(false, *key, nonce, nonce + NONCE_SIZE, BytesView(file).subspan(HEADER_SIZE), plain))
        return std::nullopt;
    std::map<std::string, Bytes> items;
    for (BytesView rest = plain; !rest.empty();) {
        // Declarators are initialized from left to right, so the name is taken before its value.
        const auto name = takePart(rest), value = takePart(rest);
        if (!name || !value) return std::nullopt;
        items.emplace(asText(*name), Bytes(value->begin(), value->end()));
    }
    return items;
}

} // namespace

EncryptedStore::EncryptedStore(Path folder) : mFolder(std::move(folder))
{
    const Path file = mFolder / "items";
    std::error_code error;
    if (!std::filesystem::exists(file, error)) return;
    // A file that can't be read counts as empty, which is shorter than the header, and so is set
    // aside like a damaged one.
    auto items = decrypted(readFile(file).value_or(Bytes()), readFile(mFolder / "key"));
    if (items)
        mItems = std::move(*items);
    else
        setAside(file, "can't be decrypted with the key beside it");
}

std::optional<Bytes> EncryptedStore::getItem(const std::string& key) const
{
    const auto found = mItems.find(key);
    return found == mItems.end() ? std::nullopt : std::optional(found->second);
}

std::vector<std::string> EncryptedStore::keys() const
{
    std::vector<std::string> keys;
    for (const auto& [key, value] : mItems) keys.push_back(key);
    return keys;
}

bool EncryptedStore::setItem(const std::string& key, BytesView value)
{
    Items items = mItems;
    items[key] = Bytes(value.begin(), value.end());
    return save(std::move(items));
}

bool EncryptedStore::removeItem(const std::string& key)
{
    Items items = mItems;
    // A key that isn't there is a success and writes nothing.
    return items.erase(key) == 0 || save(std::move(items));
}

// Leaves a valid file without items rather than no file.
bool EncryptedStore::reset() { return save({}); }

bool EncryptedStore::save(Items items)
{
    auto key = readFile(mFolder / "key");
    if (!key || key->size() != KEY_SIZE) {
        key = Bytes(KEY_SIZE);
        // The key must be on the disk before anything is enciphered with it.
        if (RAND_bytes(key->data(), KEY_SIZE) != 1 || !replaceFile(mFolder / "key", *key, {.ownerOnly = true}))
            return false;
    }
    Bytes plain, secret, file = toBytes(MARK);
    for (const auto& [name, value] : items) {
        appendPart(plain, asBytes(name));
        appendPart(plain, value);
    }
    file.resize(HEADER_SIZE);
    std::uint8_t* nonce = file.data() + MARK.size();
    // GCM must not meet the same nonce twice under one key, so each write draws a new one. The tag
    // lands right behind it in `file`, which may grow only afterwards, as growing can move the
    // bytes that `nonce` points to.
    if (RAND_bytes(nonce, NONCE_SIZE) != 1 || !crypt(true, *key, nonce, nonce + NONCE_SIZE, plain, secret))
        return false;
    file.insert(file.end(), secret.begin(), secret.end());
    if (!replaceFile(mFolder / "items", file, {.ownerOnly = true})) return false;
    mItems = std::move(items);
    return true;
}

} // namespace rt
