/*
 * Compiles a vertex and a fragment shader and links them into one program, which then belongs to
 * the caller; a failed step throws after the program is deleted.
 */
#include "runtime/gpu/Shaders.h"

#include <stdexcept>

namespace rt {
namespace {

void attach(GLuint program, GLenum stage, const std::string& source)
{
    const GLuint shader = glCreateShader(stage);
    const char* text = source.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    glAttachShader(program, shader);
    // While attached, the shader is only marked for deletion, so its status and log can still be
    // read below.
    glDeleteShader(shader); // with the program
    GLint compiled = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &compiled);
    if (compiled) return;
    std::string log(4096, '\0');
    GLsizei length = 0;
    glGetShaderInfoLog(shader, static_cast<GLsizei>(log.size()), &length, log.data());
    // The length leaves out the closing zero; a log too long for the buffer arrives cut off.
    log.resize(static_cast<std::size_t>(length));
    throw std::runtime_error((stage == GL_VERTEX_SHADER ? "vertex program: " : "fragment program: ") + log);
}

} // namespace

GLuint makeProgram(const std::string& vertex, const std::string& fragment)
{
    const GLuint program = glCreateProgram();
    try {
        attach(program, GL_VERTEX_SHADER, vertex);
        attach(program, GL_FRAGMENT_SHADER, fragment);
        glLinkProgram(program);
        GLint linked = 0;
        glGetProgramiv(program, GL_LINK_STATUS, &linked);
        if (!linked) throw std::runtime_error("vertex and fragment program don't fit together");
    } catch (...) {
        // This also frees the shaders attached so far.
        glDeleteProgram(program);
        throw;
    }
    return program;
}

} // namespace rt
