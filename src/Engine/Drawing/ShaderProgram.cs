using System.Numerics;
using Silk.NET.OpenGL;

namespace Vimra.Engine;

/// <summary>
/// A program for the graphics chip, from two files in "shaders/". A line "#include name" brings in another file. Values go by
/// name; one that the program does not read is ignored.
/// </summary>
internal sealed unsafe class ShaderProgram
{
    /// <summary>Fills the units that shaders read where no other texture has been set. Call it once for each window.</summary>
    internal static void BindPlain()
    {
        uint white = 0xffffffff;
        uint flat = Texture.Make(1, 1, InternalFormat.Rgba8, PixelFormat.Rgba, PixelType.UnsignedByte, &white);
        Gpu.Bind(TextureUnits.Plain, TextureTarget.Texture2D, flat);
        Gpu.Bind(TextureUnits.PlainCube, TextureTarget.TextureCubeMap, new Cubemap(1).Id);
    }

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
        FindSlots();
    }

    /// <summary>The text of a shader with all that it brings in.</summary>
    /// <exception cref="FileNotFoundException">One of the files is missing.</exception>
    public static string Read(string file)
    {
        string text = Assets.ReadText("shaders/" + file) ?? throw new FileNotFoundException($"No shader {file}");
        return string.Join('\n', text.Split('\n').Select(line => Included(line) is { } other ? Read(other) : line));
    }

    /// <summary>A file and all that it brings in.</summary>
    public static IEnumerable<string> FilesOf(string file) =>
        (Assets.ReadText("shaders/" + file) ?? "")
            .Split('\n')
            .Select(Included)
            .OfType<string>()
            .SelectMany(FilesOf)
            .Prepend(file);

    /// <summary>Whether something has been drawn with the program.</summary>
    public bool IsUsed;

    /// <summary>Switches to the program. Values can only be set while it is in use.</summary>
    public ShaderProgram Use()
    {
        IsUsed = true;
        Gpu.Gl.UseProgram(id);
        return this;
    }

    /// <summary>Sets a number. In a value with several numbers it stands for each of them.</summary>
    public ShaderProgram Set(string name, float value) => Set(name, new Vector4(value));

    /// <summary>Sets the unit of a texture.</summary>
    public ShaderProgram Set(string name, int value) => Set(name, new Vector4(value));

    public ShaderProgram Set(string name, Vector2 value) => Set(name, new Vector4(value, 0, 0));

    public ShaderProgram Set(string name, Vector3 value) => Set(name, new Vector4(value, 0));

    /// <summary>Sets as many of the numbers as the program reads.</summary>
    /// <param name="which">The index among the things that are drawn at once.</param>
    public ShaderProgram Set(string name, Vector4 value, int which = 0)
    {
        if (slots.TryGetValue(name, out var slot) && which < slot.Places.Length)
            Set(slot.Places[which], slot.Kind, value);
        return this;
    }

    public ShaderProgram Set(string name, in Matrix4x4 value, int which = 0)
    {
        if (slots.TryGetValue(name, out var slot) && which < slot.Places.Length)
            fixed (Matrix4x4* all = &value)
                Gpu.Gl.UniformMatrix4(slot.Places[which], 1, false, (float*)all);
        return this;
    }

    /// <summary>Resets a value to that in the shader's own text.</summary>
    public void Reset(string name, int which = 0)
    {
        if (slots.TryGetValue(name, out var slot) && which < slot.Places.Length)
            Set(slot.Places[which], slot.Kind, slot.Usual);
    }

    /// <summary>Resets all values to those in the shader's own text, but matrices.</summary>
    public void Reset()
    {
        foreach (var (_, slot) in slots)
        foreach (int place in slot.Places)
            Set(place, slot.Kind, slot.Usual);
    }

    /// <summary>
    /// The number of things whose values the program can read at once: the length of the shortest array that its text declares.
    /// </summary>
    public int MostAtOnce { get; private set; } = 1;

    /// <summary>The number of removals from the values for everything when the program was last used.</summary>
    public int CommonRemovals { get; set; }

    /// <summary>
    /// The places of a value, several for an array, with its type and the value that the shader's text gives it.
    /// </summary>
    readonly record struct Slot(int[] Places, UniformType Kind, Vector4 Usual);

    readonly uint id;
    readonly Dictionary<string, Slot> slots = new(StringComparer.Ordinal);

    const string Include = "#include ";

    /// <summary>The name of the file that a line brings in; null for any other line.</summary>
    static string? Included(string line) => line.StartsWith(Include) ? line[Include.Length..].Trim() : null;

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

    /// <summary>Finds the values that the program reads, with those that its text gives them.</summary>
    void FindSlots()
    {
        var gl = Gpu.Gl;
        gl.UseProgram(id);
        gl.GetProgram(id, ProgramPropertyARB.ActiveUniforms, out int count);
        for (uint i = 0; i < count; i++)
        {
            string name = gl.GetActiveUniform(id, i, out int length, out var kind);
            int place = gl.GetUniformLocation(id, name);
            int[] places = [place];
            // The chip names an array by its first value.
            const string First = "[0]";
            if (name.EndsWith(First, StringComparison.Ordinal))
            {
                name = name[..^First.Length];
                places =
                [
                    .. Enumerable.Range(0, length).Select(which => gl.GetUniformLocation(id, $"{name}[{which}]")),
                ];
                MostAtOnce = MostAtOnce == 1 ? length : Math.Min(MostAtOnce, length);
            }
            var usual = Vector4.Zero;
            if (kind is UniformType.Sampler2D or UniformType.SamplerCube)
            {
                usual = new Vector4(kind == UniformType.Sampler2D ? TextureUnits.Plain : TextureUnits.PlainCube);
                gl.Uniform1(place, (int)usual.X);
            }
            else if (
                kind is UniformType.Float or UniformType.FloatVec2 or UniformType.FloatVec3 or UniformType.FloatVec4
            )
                gl.GetUniform(id, place, (float*)&usual);
            slots[name] = new Slot(places, kind, usual);
        }
    }

    static void Set(int place, UniformType kind, Vector4 value)
    {
        var gl = Gpu.Gl;
        switch (kind)
        {
            case UniformType.Float:
                gl.Uniform1(place, value.X);
                break;
            case UniformType.FloatVec2:
                gl.Uniform2(place, value.X, value.Y);
                break;
            case UniformType.FloatVec3:
                gl.Uniform3(place, value.X, value.Y, value.Z);
                break;
            case UniformType.FloatVec4:
                gl.Uniform4(place, value);
                break;
            case UniformType.FloatMat4:
                // Matrices have a method of their own, and keep their last value when they are reset.
                break;
            default:
                gl.Uniform1(place, (int)value.X);
                break;
        }
    }
}
