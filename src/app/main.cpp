#include "application.h"

int main(int argc, char **argv)
{
    return Orvane::Application(argc, argv).run();
}
