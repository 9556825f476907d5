/*
 * Does the drawing with OpenGL ES: it makes textures and framebuffers, uploads meshes, sets the
 * state for a pass and draws. Start needs a current context and comes before everything else;
 * while the device is stopped, most calls return without effect. Aim chooses the target and its
 * part, and Clear and Draw then work on whatever framebuffer is bound, so another Aim is needed
 * after copying or preparing a target. Framebuffers, depth buffers and mesh buffers are made at
 * first use. Each start has its own number, by which objects and programs of an earlier one are
 * known to be void.
 */
#include "engine/render/Device.hpp"

#include "engine/base/Log.hpp"
#include "engine/render/DeviceProgram.hpp"
#include "engine/render/Material.hpp"
#include "engine/render/Mesh.hpp"
#include "engine/render/RenderTexture.hpp"

#include <epoxy/gl.h>

#include <optional>

namespace engine {

namespace {

struct State {
    // Only compared with, never read through. The target at this address is drawn straight into
    // the window.
    const RenderTexture* windowPicture = nullptr;
    Device::View view;
    Vector2 targetSize{1};
    GLuint aimedAt = 0;           // framebuffer
    bool isWhole = false;         // all of it
    // An optional, because 0 is a valid value here: the window's framebuffer.
    std::optional<GLuint> unused; // its depth is as the last clear has left it
    int drawCalls = 0;
};
State* state = nullptr; // while the device runs
// Not part of State, since it has to outlive a Stop to tell one start from the next.
uint32_t starts = 0;

void SetBlend(Shader::Blend blend) {
    using Blend = Shader::Blend;
    (blend == Blend::None ? glDisable : glEnable)(GL_BLEND);
    switch (blend) { // the second pair is for the alpha, which gathers coverage
    case Blend::None:
        break;
    case Blend::Alpha:
        glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
        break;
    case Blend::Add: // light covers nothing
        glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE, GL_ZERO, GL_ONE);
        break;
    // Adds less the brighter the place already is: 0.5 onto 0.8 gives 0.5 * 0.2 + 0.8 = 0.9.
    case Blend::SoftAdd:
        glBlendFuncSeparate(GL_ONE_MINUS_DST_COLOR, GL_ONE, GL_ZERO, GL_ONE);
        break;
    case Blend::Multiply:
        glBlendFuncSeparate(GL_DST_COLOR, GL_ZERO, GL_ZERO, GL_ONE);
        break;
    case Blend::Premultiplied:
        glBlendFuncSeparate(GL_ONE, GL_ONE_MINUS_SRC_ALPHA, GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
        break;
    }
}

void SetState(const Shader::Pass& pass, bool mirrored) {
    SetBlend(pass.blend);
    (pass.cull == Shader::Cull::None ? glDisable : glEnable)(GL_CULL_FACE);
    glCullFace(pass.cull == Shader::Cull::Front ? GL_FRONT : GL_BACK);
    // Mirroring turns the winding of the triangles round, so the front is switched along with it;
    // otherwise culling would remove the wrong side.
    glFrontFace(mirrored ? GL_CCW : GL_CW);
    // Indexed by the pass' depth test, so the order here has to follow that of the enum.
    constexpr GLenum Tests[] = {GL_LESS, GL_LEQUAL, GL_ALWAYS, GL_GREATER};
    glDepthFunc(Tests[static_cast<size_t>(pass.depthTest)]);
    glDepthMask(pass.depthWrite);
    (pass.once ? glEnable : glDisable)(GL_STENCIL_TEST); // set up when the device starts
}

template <class T>
size_t SizeOf(const std::vector<T>& list) {
    return list.size() * sizeof(T);
}

// Into the buffers that are bound. They get new memory each time, so that nobody waits for the last picture. The lists
// stand so far apart that drivers see two where positions and normals follow each other: as one, they would prepare
// each shader anew for every number of vertices.
void UploadVertices(const Mesh::Content& content) {
    struct List {
        const void* data;
        size_t bytes;
        GLint parts;
        GLenum type;
    };
    // The place in this array is the number of the vertex attribute, so the order must agree with
    // VertexLists, where Start looks up the colours.
    const List lists[] = {{content.positions.data(), SizeOf(content.positions), 3, GL_FLOAT},
                          {content.normals.data(), SizeOf(content.normals), 3, GL_FLOAT},
                          {content.uvs.data(), SizeOf(content.uvs), 2, GL_FLOAT},
                          {content.uvs2.data(), SizeOf(content.uvs2), 2, GL_FLOAT},
                          {content.colors.data(), SizeOf(content.colors), 4, GL_UNSIGNED_BYTE}};
    // For 10 vertices the positions take 120 bytes, yet the normals start at 2048. A list of 3000
    // bytes takes its 3000. Both loops below must reckon alike, or the last list would run past
    // the end of the buffer.
    constexpr size_t Apart = 2048;
    size_t size = 0, place = 0;
    for (const List& list : lists) {
        size += list.bytes == 0 ? 0 : std::max(list.bytes, Apart);
    }
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(size), nullptr, GL_DYNAMIC_DRAW);
    for (GLuint i = 0; i < std::size(lists); ++i) {
        const List& list = lists[i];
        if (list.bytes == 0) {
            // Without a list the shader reads the attribute's constant value, which Start has set
            // to white for colours.
            glDisableVertexAttribArray(i);
            continue;
        }
        glBufferSubData(GL_ARRAY_BUFFER, static_cast<GLintptr>(place), static_cast<GLsizeiptr>(list.bytes), list.data);
        // Bytes are normalized, so that 255 arrives in the shader as 1; floats arrive as they are.
        glVertexAttribPointer(i, list.parts, list.type, list.type == GL_UNSIGNED_BYTE, 0,
                              reinterpret_cast<const void*>(place));
        glEnableVertexAttribArray(i);
        place += std::max(list.bytes, Apart);
    }
}

// The parts lie one behind the other without gaps, in their own order. Draw counts on this when it
// works out where a part begins.
void UploadTriangles(const std::vector<std::vector<uint32_t>>& parts) {
    size_t size = 0, place = 0;
    for (const auto& part : parts) {
        size += SizeOf(part);
    }
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(size), nullptr, GL_DYNAMIC_DRAW);
    for (const auto& part : parts) {
        glBufferSubData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLintptr>(place), static_cast<GLsizeiptr>(SizeOf(part)),
                        part.data());
        place += SizeOf(part);
    }
}

void ReportErrors() {
    // OpenGL may hold several errors at once and gives out one a call, so it is asked until none
    // is left.
    while (const GLenum error = glGetError()) {
        Log::Error("Device: OpenGL error ", error);
    }
}

} // namespace

// --- things on the card ---

DeviceObject::DeviceObject(Kind kind, uint32_t id) : m_id(id), m_device(Device::Number()), m_kind(kind) {}

DeviceObject::~DeviceObject() {
    // Ids of an earlier start are left alone: the same number may by now belong to something else.
    if (const uint32_t id = Id()) {
        Device::Free(m_kind, id);
    }
}

uint32_t DeviceObject::Id() const {
    return m_id != 0 && m_device == Device::Number() ? m_id : 0;
}

void Device::Free(DeviceObject::Kind kind, uint32_t id) {
    switch (kind) {
    case DeviceObject::Kind::Texture:
        return glDeleteTextures(1, &id);
    case DeviceObject::Kind::DepthBuffer:
        return glDeleteRenderbuffers(1, &id);
    case DeviceObject::Kind::Framebuffer:
        return glDeleteFramebuffers(1, &id);
    case DeviceObject::Kind::Buffer:
        return glDeleteBuffers(1, &id);
    case DeviceObject::Kind::VertexArray:
        return glDeleteVertexArrays(1, &id);
    case DeviceObject::Kind::Program:
        return glDeleteProgram(id);
    }
}

// --- the device itself ---

bool Device::Start(std::string& problem) {
    // These questions go to the current context, so there must be one before Start is called.
    if (epoxy_is_desktop_gl() || epoxy_gl_version() < 30) {
        problem = "This display offers no OpenGL ES 3.0.";
        return false;
    }
    Stop();
    state = new State;
    // From here on, whatever was made under the former number counts as gone.
    ++starts;
    glEnable(GL_DEPTH_TEST);
    glEnable(GL_SCISSOR_TEST);
    // For passes that draw once: a pixel passes while its stencil is 0, and being drawn raises it.
    // A second triangle over the same place then fails, until the stencil is cleared.
    glStencilFunc(GL_EQUAL, 0, 0xFF);
    glStencilOp(GL_KEEP, GL_KEEP, GL_INCR);
    const auto colors = std::find(std::begin(VertexLists), std::end(VertexLists), std::string_view("color"));
    // The context keeps this value, not a vertex array, so setting it once serves all meshes.
    glVertexAttrib4f(static_cast<GLuint>(colors - VertexLists), 1, 1, 1, 1); // for meshes without colours
    return true;
}

void Device::Stop() {
    // Deletes no objects on the card. Their owners get 0 from Id from now on and will not free
    // them either.
    delete state;
    state = nullptr;
}

bool Device::Running() {
    return state != nullptr;
}

uint32_t Device::Number() {
    return state ? starts : 0;
}

// --- textures and targets ---

DeviceObject Device::MakeTexture(const Image& image, Filter filter, Wrap wrap) {
    if (!state) {
        return {};
    }
    GLuint id = 0;
    glGenTextures(1, &id);
    glBindTexture(GL_TEXTURE_2D, id);
    const GLint near = filter == Filter::Sharp ? GL_NEAREST : GL_LINEAR;
    // Only this filter reads the smaller levels, which have to be generated below; a texture that
    // lacks them would be incomplete and sample as black.
    const GLint far = filter == Filter::SmoothSmaller ? GL_LINEAR_MIPMAP_LINEAR : near;
    const GLint edge = wrap == Wrap::Repeat ? GL_REPEAT : GL_CLAMP_TO_EDGE;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, near);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, far);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, edge);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, edge);
    // An image without pixels is uploaded as zeros, because OpenGL leaves the content undefined
    // when it is given no data.
    const Bytes transparent(image.pixels.empty() ? static_cast<size_t>(image.width * image.height * 4) : 0);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, image.width, image.height, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                 image.pixels.empty() ? transparent.data() : image.pixels.data());
    if (filter == Filter::SmoothSmaller) {
        glGenerateMipmap(GL_TEXTURE_2D);
    }
    return {DeviceObject::Kind::Texture, id};
}

void Device::WritePart(const DeviceObject& texture, int x, int y, const Image& part, Filter filter) {
    if (!texture || part.pixels.empty()) {
        return;
    }
    glBindTexture(GL_TEXTURE_2D, texture.Id());
    glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, part.width, part.height, GL_RGBA, GL_UNSIGNED_BYTE, part.pixels.data());
    // The smaller levels would still show the old content. The filter should be the one the
    // texture was made with.
    if (filter == Filter::SmoothSmaller) {
        glGenerateMipmap(GL_TEXTURE_2D);
    }
}

void Device::Prepare(RenderTexture& target) {
    if (!state || target.m_framebuffer) {
        return;
    }
    const GLuint texture = target.OnDevice().Id();
    GLuint framebuffer = 0;
    glGenFramebuffers(1, &framebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
    // Stored before the clearing, so that the target already counts as prepared when that looks
    // for its framebuffer.
    target.m_framebuffer = DeviceObject(DeviceObject::Kind::Framebuffer, framebuffer);
    target.Clear({0, 0, 0, 0});
}

void Device::GiveDepth(RenderTexture& target) {
    if (!state || target.m_depth || state->windowPicture == &target) { // the window has its own
        return;
    }
    // The depth is attached to the target's framebuffer, which has to exist first.
    Prepare(target);
    GLuint depth = 0;
    glGenRenderbuffers(1, &depth);
    glBindRenderbuffer(GL_RENDERBUFFER, depth);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH24_STENCIL8, target.Width(), target.Height());
    glBindFramebuffer(GL_FRAMEBUFFER, target.m_framebuffer.Id());
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, depth);
    target.m_depth = DeviceObject(DeviceObject::Kind::DepthBuffer, depth);
    // This framebuffer may be marked as clean from the time when it had no depth. Clear would then
    // skip the new buffer, whose content is still undefined.
    state->unused.reset();
    // Clearing obeys the scissor, so the whole target is aimed at. The device stays aimed there,
    // with an empty view.
    Aim(target, {0, 0, static_cast<float>(target.Width()), static_cast<float>(target.Height())}, {});
    Clear(nullptr);
}

void Device::SetWindowPicture(const RenderTexture* picture) {
    if (state) {
        state->windowPicture = picture;
        state->unused.reset(); // a window that was shown has lost its depth
    }
}

void Device::ShowBetweenBars(RenderTexture& picture, int bar) {
    if (!state) {
        return;
    }
    // Asked for before anything is bound, since preparing a picture binds its framebuffer. Below,
    // binding 0 sets both reading and drawing, and the next line changes reading alone.
    const GLuint from = FramebufferOf(picture);
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, from);
    // The scissor would cut both the clearing and the copy to the part aimed at last.
    glDisable(GL_SCISSOR_TEST);
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    // Copied pixel for pixel: a picture 720 high with a bar of 40 fills the rows from 40 up to
    // 760, and what lies outside stays black.
    glBlitFramebuffer(0, 0, picture.Width(), picture.Height(), 0, bar, picture.Width(), bar + picture.Height(),
                      GL_COLOR_BUFFER_BIT, GL_NEAREST);
    glEnable(GL_SCISSOR_TEST);
}

uint32_t Device::FramebufferOf(RenderTexture& target) {
    // Reads the state without a check, so callers have to make sure first that the device runs.
    if (state->windowPicture == &target) {
        return 0;
    }
    Prepare(target);
    return target.m_framebuffer.Id();
}

Image Device::Read(RenderTexture& target) {
    // Without a device the result is a transparent image of the target's size.
    Image image = Image::Plain(target.Width(), target.Height(), {0, 0, 0, 0});
    if (state) {
        glBindFramebuffer(GL_READ_FRAMEBUFFER, FramebufferOf(target));
        glReadPixels(0, 0, image.width, image.height, GL_RGBA, GL_UNSIGNED_BYTE, image.pixels.data());
        ReportErrors();
    }
    return image;
}

void Device::Copy(RenderTexture& source, RenderTexture& target) {
    if (!state) {
        return;
    }
    // Both are looked up before either is bound: preparing the second would undo the binding of
    // the first.
    const GLuint from = FramebufferOf(source), to = FramebufferOf(target);
    const bool isScaled = source.Width() != target.Width() || source.Height() != target.Height();
    glBindFramebuffer(GL_READ_FRAMEBUFFER, from);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, to);
    glDisable(GL_SCISSOR_TEST);
    glBlitFramebuffer(0, 0, source.Width(), source.Height(), 0, 0, target.Width(), target.Height(), GL_COLOR_BUFFER_BIT,
                      isScaled ? GL_LINEAR : GL_NEAREST);
    glEnable(GL_SCISSOR_TEST);
}

void Device::CopyDepth(RenderTexture& source, DepthPicture& target) {
    if (!state) {
        return;
    }
    if (!target.m_framebuffer) {
        GLuint texture = 0, framebuffer = 0;
        glGenTextures(1, &texture);
        glBindTexture(GL_TEXTURE_2D, texture);
        glTexStorage2D(GL_TEXTURE_2D, 1, GL_DEPTH24_STENCIL8, target.Width(), target.Height()); // as all targets have
        // OpenGL ES 3.0 cannot filter depth smoothly; with a linear filter the texture would be
        // incomplete.
        for (const GLenum setting : {GL_TEXTURE_MAG_FILTER, GL_TEXTURE_MIN_FILTER}) {
            glTexParameteri(GL_TEXTURE_2D, setting, GL_NEAREST);
        }
        glGenFramebuffers(1, &framebuffer);
        glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_TEXTURE_2D, texture, 0);
        target.m_onDevice = DeviceObject(DeviceObject::Kind::Texture, texture);
        target.m_framebuffer = DeviceObject(DeviceObject::Kind::Framebuffer, framebuffer);
    }
    glBindFramebuffer(GL_READ_FRAMEBUFFER, FramebufferOf(source));
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, target.m_framebuffer.Id());
    glDisable(GL_SCISSOR_TEST);
    // Both sides use the source's size, so nothing is scaled. Depth can only be copied with
    // GL_NEAREST and between equal formats.
    glBlitFramebuffer(0, 0, source.Width(), source.Height(), 0, 0, source.Width(), source.Height(), GL_DEPTH_BUFFER_BIT,
                      GL_NEAREST);
    glEnable(GL_SCISSOR_TEST);
    ReportErrors();
}

// --- drawing ---

void Device::Aim(RenderTexture& target, const Rect& pixels, const View& view) {
    if (!state) {
        return;
    }
    state->aimedAt = FramebufferOf(target);
    glBindFramebuffer(GL_FRAMEBUFFER, state->aimedAt);
    const GLint x = static_cast<GLint>(pixels.x), y = static_cast<GLint>(pixels.y);
    const GLsizei width = static_cast<GLsizei>(pixels.width), height = static_cast<GLsizei>(pixels.height);
    glViewport(x, y, width, height);
    glScissor(x, y, width, height);
    state->view = view;
    state->targetSize = {target.Width(), target.Height()};
    // Clear relies on this: after clearing just a part, the rest may still hold old depth.
    state->isWhole = x <= 0 && y <= 0 && x + width >= target.Width() && y + height >= target.Height();
}

void Device::Clear(const Color* color) {
    if (!state) {
        return;
    }
    if (color) {
        glClearColor(color->r, color->g, color->b, color->a);
    }
    // When a second camera clears the same target and nothing has written depth or stencil in
    // between, only the colour is cleared.
    const bool hasDepth = state->unused != state->aimedAt; // each camera of the screens clears it, and few write any
    // Clearing obeys the depth mask, which the last pass drawn may have switched off.
    glDepthMask(GL_TRUE);
    glClear((hasDepth ? GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT : 0u) | (color ? GL_COLOR_BUFFER_BIT : 0u));
    if (state->isWhole) {
        state->unused = state->aimedAt;
    }
}

void Device::Upload(Mesh& mesh) {
    if (!mesh.m_array) {
        GLuint array = 0, buffers[2] = {0, 0};
        glGenVertexArrays(1, &array);
        glGenBuffers(2, buffers);
        mesh.m_array = DeviceObject(DeviceObject::Kind::VertexArray, array);
        mesh.m_vertices = DeviceObject(DeviceObject::Kind::Buffer, buffers[0]);
        mesh.m_triangles = DeviceObject(DeviceObject::Kind::Buffer, buffers[1]);
        // New buffers are empty, so both kinds of data must go up whatever the flags said.
        mesh.m_verticesChanged = mesh.m_trianglesChanged = true;
    }
    // Bound first, because the vertex array records the attributes and the triangle buffer bound
    // below. Draw then needs no further binding, even when nothing has changed.
    glBindVertexArray(mesh.m_array.Id());
    if (std::exchange(mesh.m_verticesChanged, false)) {
        glBindBuffer(GL_ARRAY_BUFFER, mesh.m_vertices.Id());
        UploadVertices(mesh.m_content);
    }
    if (std::exchange(mesh.m_trianglesChanged, false)) {
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, mesh.m_triangles.Id());
        UploadTriangles(mesh.m_content.parts);
    }
}

void Device::Draw(Mesh& mesh, size_t part, const Material& material, int pass, const Matrix& toWorld,
                  const DrawValues& values) {
    const Ref<Shader> shader = material.GetShader();
    if (!state || !shader || pass < 0 || pass >= shader->PassCount()) {
        return;
    }
    // With parts of 6, 9 and 3 indices, part 1 gives first 6 and count 9. A part past the end
    // stands for the whole mesh: first 0, count 18.
    size_t first = 0, count = 0;
    for (size_t i = 0; i < mesh.m_content.parts.size(); ++i) {
        const size_t size = mesh.m_content.parts[i].size();
        first += i < part && part < mesh.m_content.parts.size() ? size : 0;
        count += i == part || part >= mesh.m_content.parts.size() ? size : 0;
    }
    const Shader::Pass& look = shader->m_source.passes[static_cast<size_t>(pass)];
    // A pass may hang on a value of the material and is left out while that is 0.
    if (!look.with.empty() && material.GetFloat(look.with) == 0) {
        return;
    }
    std::shared_ptr<DeviceProgram>& program = shader->m_programs[static_cast<size_t>(pass)];
    // A program belongs to the start it was made in, so after a restart it is built anew.
    if (!program || program->MadeBy() != starts) {
        program = std::make_shared<DeviceProgram>(shader->m_source, look);
    }
    if (count == 0 || !program->Use(material, toWorld, values, state->view, state->targetSize)) {
        return;
    }
    // This pass writes depth or stencil, so the next Clear has to wipe them again. It comes after
    // the early returns, as a draw that does not happen leaves them clean.
    if ((look.depthWrite || look.once) && state->unused == state->aimedAt) {
        state->unused.reset();
    }
    Upload(mesh);
    // A negative determinant means that the matrix mirrors, as a scale of -1 along one axis does.
    SetState(look, glm::determinant(glm::mat3(toWorld)) < 0);
    // The offset is in bytes: a part that begins at index 6 starts at byte 24.
    glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(count), GL_UNSIGNED_INT,
                   reinterpret_cast<const void*>(first * sizeof(uint32_t)));
    ++state->drawCalls;
}

int Device::DrawCalls() {
    // Counts from the start of the device, not per frame; whoever wants the draws of one frame has
    // to take the difference.
    return state ? state->drawCalls : 0;
}

} // namespace engine
