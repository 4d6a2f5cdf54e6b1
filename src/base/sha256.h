#pragma once

#include <QString>

#include <memory>
#include <span>

struct evp_md_ctx_st;

namespace Orvane {

// SHA-256 of bytes that come piece by piece, with the processor's own instructions for it: Qt's hash takes
// eight times as long.
class Sha256
{
public:
    Sha256();

    void add(std::span<const char> bytes);
    // 64 lowercase digits. Ends the computation.
    QString hex();

private:
    std::unique_ptr<evp_md_ctx_st, void (*)(evp_md_ctx_st *)> m_context;
};

QString sha256(std::span<const char> bytes);

} // namespace Orvane
