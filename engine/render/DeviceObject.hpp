// A thing on the graphics card: a texture, a buffer, a program. It goes with its owner, and reads as absent once the
// device that made it has stopped, so assets may outlive the window.
#pragma once

#include <cstdint>
#include <utility>

namespace engine {

class DeviceObject {
public:
    enum class Kind : uint8_t { Texture, DepthBuffer, Framebuffer, Buffer, VertexArray, Program };

    DeviceObject() = default;
    DeviceObject(DeviceObject&& other) noexcept { *this = std::move(other); }
    DeviceObject& operator=(DeviceObject&& other) noexcept {
        std::swap(m_id, other.m_id);
        std::swap(m_device, other.m_device);
        std::swap(m_kind, other.m_kind);
        return *this;
    }
    ~DeviceObject();

    uint32_t Id() const; // 0 when absent
    explicit operator bool() const { return Id() != 0; }

    DeviceObject(Kind kind, uint32_t id); // which the device has just made

private:
    uint32_t m_id = 0;
    uint32_t m_device = 0; // which start of it
    Kind m_kind = Kind::Texture;
};

} // namespace engine
