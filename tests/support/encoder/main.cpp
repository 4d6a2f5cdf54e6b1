// Misbehaves as the environment says, or else hands over to the real encoder.

#include <cstdio>
#include <cstdlib>
#include <string>
#include <string_view>

#include <unistd.h>

namespace {

int fail(const char *text)
{
    std::fputs(text, stderr);
    return 1;
}

} // namespace

int main(int argc, char **argv)
{
    const char *wish = std::getenv("ORVANE_STAND_IN_ENCODER");
    const std::string_view behaviour = wish ? wish : "";
    if (behaviour == "blanks")
        return fail(" \n ");
    if (behaviour == "message")
        return fail("  Kein Platz für Frames \n");
    if (behaviour == "odd") {
        // The output's path is the sixth argument.
        std::FILE *file = argc > 6 ? std::fopen(argv[6], "wb") : nullptr;
        return file && std::fputc(0, file) == 0 && std::fclose(file) == 0 ? 0 : fail("no output");
    }
    if (behaviour == "hang")
        sleep(60);
    if (behaviour == "talkative") {
        // More than any pipe holds.
        const std::string chatter(1024 * 1024, '.');
        std::fputs(chatter.c_str(), stdout);
        std::fputs(chatter.c_str(), stderr);
        std::fflush(nullptr);
    }
    execv(ENCODER, argv);
    return fail("no encoder");
}
