/*
 * Reaches USB devices through libusb. start() makes the context that listing, opening and the
 * handles then work with, so it comes first, and the handles must be gone before the SystemUsb
 * that owns the context. Results are libusb's codes: negative for an error, which errorName() can
 * name, and otherwise 0 or, for control transfers, a number of bytes. Bulk transfers can be
 * stopped while they run; control transfers block until they end or time out.
 */
#include "usb.h"

#include <libusb.h>

#include <algorithm>
#include <mutex>
#include <thread>

namespace Orvane {

namespace {

// Owns the open handle and closes it, but only borrows the context.
class SystemUsbHandle : public UsbHandle
{
public:
    SystemUsbHandle(libusb_context *context, libusb_device_handle *handle)
        : m_context(context)
        , m_handle(handle)
    {
        // Lets libusb detach the kernel's driver when an interface is claimed and attach it again
        // on release. Where the platform doesn't support that, claiming goes on without it, so the
        // result isn't looked at.
        libusb_set_auto_detach_kernel_driver(m_handle, 1);
    }
    ~SystemUsbHandle() override { libusb_close(m_handle); }

    int readConfiguration(int &configuration) override
    {
        return libusb_get_configuration(m_handle, &configuration);
    }
    int setConfiguration(int configuration) override
    {
        return libusb_set_configuration(m_handle, configuration);
    }
    int claimInterface(int number) override { return libusb_claim_interface(m_handle, number); }
    int releaseInterface(int number) override { return libusb_release_interface(m_handle, number); }

    QByteArray stringDescriptor(quint8 index) override
    {
        QByteArray text(256, '\0');
        const int length = libusb_get_string_descriptor_ascii(
            m_handle, index, reinterpret_cast<uchar *>(text.data()), int(text.size()));
        // The length is negative on an error, and then the text is empty; 7 keeps the first 7 of
        // the 256 bytes. Index 0, which in USB means that there is no such text, also ends up
        // empty.
        return text.first(std::max(length, 0));
    }

    int controlWrite(quint8 requestType, quint8 request, const QByteArray &data,
        std::chrono::milliseconds timeout) override
    {
        // libusb only reads what it sends.
        auto *bytes = const_cast<uchar *>(reinterpret_cast<const uchar *>(data.data()));
        // The request's value and index are both 0. Its length has 16 bits, so the data may hold
        // at most 65535 bytes. A timeout of 0 means no limit to libusb.
        return libusb_control_transfer(
            m_handle, requestType, request, 0, 0, bytes, quint16(data.size()), uint(timeout.count()));
    }

    int controlRead(quint8 requestType, quint8 request, std::span<quint8> data,
        std::chrono::milliseconds timeout) override
    {
        // The top bit of the request type sets the direction, so it has to be set here and clear
        // in controlWrite().
        return libusb_control_transfer(
            m_handle, requestType, request, 0, 0, data.data(), quint16(data.size()), uint(timeout.count()));
    }

    int bulkWrite(quint8 endpoint, QByteArrayView data, int &sent, std::chrono::milliseconds timeout,
        const std::stop_token &stop) override
    {
        // libusb only reads what it sends.
        auto *bytes = const_cast<uchar *>(reinterpret_cast<const uchar *>(data.data()));
        return bulkTransfer(endpoint, { bytes, size_t(data.size()) }, sent, timeout, stop);
    }

    int bulkRead(quint8 endpoint, std::span<quint8> data, int &received, std::chrono::milliseconds timeout,
        const std::stop_token &stop) override
    {
        return bulkTransfer(endpoint, data, received, timeout, stop);
    }

private:
    // Serves both directions, since the endpoint's top bit tells them apart. It submits the
    // transfer and handles events itself until the callback reports the end.
    int bulkTransfer(quint8 endpoint, std::span<uchar> data, int &moved, std::chrono::milliseconds timeout,
        const std::stop_token &stop)
    {
        // Stays 0 if the transfer can't be allocated or submitted.
        moved = 0;
        const std::unique_ptr<libusb_transfer, decltype(&libusb_free_transfer)> transfer(
            libusb_alloc_transfer(0), libusb_free_transfer);
        if (!transfer)
            return LIBUSB_ERROR_NO_MEM;
        // Lies on this function's stack and is written by the callback, so the function must not
        // return between a successful submission and that call.
        int isCompleted = 0;
        const auto complete
            = [](libusb_transfer *completed) { *static_cast<int *>(completed->user_data) = 1; };
        libusb_fill_bulk_transfer(transfer.get(), m_handle, endpoint, data.data(), int(data.size()), complete,
            &isCompleted, uint(timeout.count()));
        // The callback doesn't come for a transfer that was refused, so waiting for it would never
        // end.
        if (const int status = libusb_submit_transfer(transfer.get()); status != 0)
            return status;

        // The plain bulk call can't be stopped, and a slow recorder may hold it for two minutes. The transfer
        // must have ended, whatever happens, before its memory may go.
        while (!isCompleted) {
            // Waits at most 100 ms at a time, which is about how late a stop may be noticed.
            timeval slice { 0, 100'000 };
            // Another thread that handles events on this context may complete the transfer. With
            // the flag at hand, libusb notices that and doesn't wait for an event that has already
            // passed.
            const int status = libusb_handle_events_timeout_completed(m_context, &slice, &isCompleted);
            // An interrupted wait is no failure of the transfer, so the loop just goes round
            // again.
            const bool hasFailed = status < 0 && status != LIBUSB_ERROR_INTERRUPTED;
            // Cancelling is only a request: the loop goes on until the callback confirms the end,
            // and the transfer may even complete normally in between.
            if (!isCompleted && (hasFailed || stop.stop_requested()))
                libusb_cancel_transfer(transfer.get());
        }
        // Some bytes may have moved before a timeout or a stop, so the count matters beside a bad
        // status too.
        moved = transfer->actual_length;
        return statusOf(transfer->status);
    }

    static int statusOf(libusb_transfer_status status)
    {
        switch (status) {
        case LIBUSB_TRANSFER_COMPLETED:
            return LIBUSB_SUCCESS;
        case LIBUSB_TRANSFER_TIMED_OUT:
            return LIBUSB_ERROR_TIMEOUT;
        // Callers see a stop as "interrupted", and also a cancellation after event handling
        // failed.
        case LIBUSB_TRANSFER_CANCELLED:
            return LIBUSB_ERROR_INTERRUPTED;
        case LIBUSB_TRANSFER_STALL:
            return LIBUSB_ERROR_PIPE;
        case LIBUSB_TRANSFER_NO_DEVICE:
            return LIBUSB_ERROR_NO_DEVICE;
        case LIBUSB_TRANSFER_OVERFLOW:
            return LIBUSB_ERROR_OVERFLOW;
        case LIBUSB_TRANSFER_ERROR:
            break;
        }
        return LIBUSB_ERROR_IO;
    }

    libusb_context *m_context;
    libusb_device_handle *m_handle;
};

class SystemUsb : public Usb
{
public:
    ~SystemUsb() override
    {
        if (m_context)
            libusb_exit(m_context);
    }

    int start() override
    {
        // Keeps two threads from each making a context. Once there is one, further calls return 0
        // and change nothing.
        const std::lock_guard lock(m_starting);
        return m_context ? 0 : libusb_init(&m_context);
    }

    // Adds to what the list already holds, and leaves it as it was if libusb can't list the
    // devices.
    int listDevices(std::vector<UsbDevice> &devices) override
    {
        libusb_device **list = nullptr;
        const ssize_t count = libusb_get_device_list(m_context, &list);
        if (count < 0)
            return int(count);
        for (libusb_device *device : std::span(list, size_t(count))) {
            libusb_device_descriptor descriptor {};
            const int status = libusb_get_device_descriptor(device, &descriptor);
            // A device whose descriptor can't be read is listed as well, with its error as status
            // and zeros for the descriptor's fields.
            devices.push_back({ .status = status,
                .vendorID = descriptor.idVendor,
                .productID = descriptor.idProduct,
                .busNumber = libusb_get_bus_number(device),
                .deviceAddress = libusb_get_device_address(device),
                .manufacturerIndex = descriptor.iManufacturer,
                .productIndex = descriptor.iProduct,
                .serialNumberIndex = descriptor.iSerialNumber,
                .reference
                = std::shared_ptr<libusb_device>(libusb_ref_device(device), libusb_unref_device) });
        }
        // The 1 also drops the list's own references. The devices live on through the reference
        // that each entry took above, so they can still be opened later.
        libusb_free_device_list(list, 1);
        return 0;
    }

    int open(const UsbDevice &device, std::unique_ptr<UsbHandle> &handle) override
    {
        libusb_device_handle *opened = nullptr;
        const int status = libusb_open(static_cast<libusb_device *>(device.reference.get()), &opened);
        // On an error the caller's handle stays as it was.
        if (status == 0 && opened)
            handle = std::make_unique<SystemUsbHandle>(m_context, opened);
        return status;
    }

    QString errorName(int status) const override { return QString::fromLatin1(libusb_error_name(status)); }

private:
    std::mutex m_starting;
    libusb_context *m_context = nullptr;
};

} // namespace

void Usb::sleep(std::chrono::milliseconds duration) { std::this_thread::sleep_for(duration); }

std::unique_ptr<Usb> makeSystemUsb() { return std::make_unique<SystemUsb>(); }

} // namespace Orvane
