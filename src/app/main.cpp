#include "application.h"

#include "netmd/usb.h"

int main(int argc, char **argv)
{
    const std::unique_ptr<Orvane::Usb> usb = Orvane::makeSystemUsb();
    return Orvane::Application(argc, argv, { *usb }).run();
}
