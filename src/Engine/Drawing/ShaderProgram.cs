using System.Numerics;
using Silk.NET.OpenGL;

namespace Vimra.Engine;

/// <summary>
/// A program for the graphics chip, from two files in "shaders/". A line "#include name" brings in another file. Values go by
/// name; one that the program does not read is ignored.
/// </summary>
internal sealed unsafe class ShaderProgram
{
    readonly uint id;
    readonly Dictionary<string, int> locations = [];

    public ShaderProgram(string vertexFile, string fragmentFile)
        : this(Read(vertexFile), Read(fragmentFile), $"{vertexFile} + {fragmentFile}") { }

    public ShaderProgram(string vertex, string fragment, string name)
    {
        var gl = Gpu.Gl;
        id = gl.CreateProgram();
        Attach(ShaderType.VertexShader, vertex, name);
        Attach(ShaderType.FragmentShader, fragment, name);
        gl.LinkProgram(id);
        if (gl.GetProgram(id, ProgramPropertyARB.LinkStatus) == 0)
            throw new InvalidOperationException($"{name}: {gl.GetProgramInfoLog(id)}");
    }

    internal static string Read(string file)
    {
        string text = Assets.ReadText("shaders/" + file) ?? throw new FileNotFoundException($"No shader {file}");
        return string.Join(
            '\n',
            text.Split('\n').Select(line => line.StartsWith("#include ") ? Read(line[9..].Trim()) : line)
        );
    }

    void Attach(ShaderType type, string source, string name)
    {
        var gl = Gpu.Gl;
        uint shader = gl.CreateShader(type);
        gl.ShaderSource(shader, "#version 330 core\n" + source);
        gl.CompileShader(shader);
        if (gl.GetShader(shader, ShaderParameterName.CompileStatus) == 0)
            throw new InvalidOperationException($"{name}: {gl.GetShaderInfoLog(shader)}");
        gl.AttachShader(id, shader);
        gl.DeleteShader(shader);
    }

    public ShaderProgram Use()
    {
        Gpu.Gl.UseProgram(id);
        return this;
    }

    int At(string name) =>
        locations.TryGetValue(name, out int at) ? at : locations[name] = Gpu.Gl.GetUniformLocation(id, name);

    public ShaderProgram Set(string name, float value)
    {
        Gpu.Gl.Uniform1(At(name), value);
        return this;
    }

    public ShaderProgram Set(string name, int value)
    {
        Gpu.Gl.Uniform1(At(name), value);
        return this;
    }

    public ShaderProgram Set(string name, Vector2 value)
    {
        Gpu.Gl.Uniform2(At(name), value);
        return this;
    }

    public ShaderProgram Set(string name, Vector3 value)
    {
        Gpu.Gl.Uniform3(At(name), value);
        return this;
    }

    public ShaderProgram Set(string name, Vector4 value)
    {
        Gpu.Gl.Uniform4(At(name), value);
        return this;
    }

    public ShaderProgram Set(string name, in Matrix4x4 value)
    {
        fixed (Matrix4x4* all = &value)
            Gpu.Gl.UniformMatrix4(At(name), 1, false, (float*)all);
        return this;
    }
}
