using System.Numerics;

namespace Vimra.Engine;

/// <summary>
/// Values that shaders read, by name. They are kept and can be read back even when no shader knows the name. Those of one
/// renderer win over those of its material, and these over the ones for all.
/// </summary>
public sealed class MaterialValues
{
    /// <summary>The values for everything that is drawn.</summary>
    public static MaterialValues Global { get; } = new();

    public void Set(string name, float value) => Set(name, new Vector4(value));

    public void Set(string name, Color value) => Set(name, value.ToVector());

    public void Set(string name, Vector4 value) => values[name] = value;

    public void Set(string name, Texture? value)
    {
        if (value is null)
            textures.Remove(name);
        else
            textures[name] = value;
    }

    public float GetFloat(string name, float otherwise = 0) => values.TryGetValue(name, out var it) ? it.X : otherwise;

    public Vector4 GetVector(string name) => values.GetValueOrDefault(name);

    public Texture? GetTexture(string name) => textures.GetValueOrDefault(name);

    public bool Has(string name) => values.ContainsKey(name) || textures.ContainsKey(name);

    public void Remove(string name)
    {
        values.Remove(name);
        textures.Remove(name);
    }

    public void Clear()
    {
        values.Clear();
        textures.Clear();
    }

    /// <summary>Switches for shaders, such as "HANGAR".</summary>
    public void SetKeyword(string name, bool on) => Set(name, on ? 1f : 0f);

    /// <summary>Hands all to a shader, the textures from this unit on.</summary>
    internal void ApplyTo(ShaderProgram shader, ref int unit)
    {
        foreach (var (name, value) in values)
            shader.Set(name, value);
        foreach (var (name, texture) in textures)
        {
            Gpu.Bind(unit, Silk.NET.OpenGL.TextureTarget.Texture2D, texture.Id);
            shader.Set(name, unit++);
        }
    }

    readonly Dictionary<string, Vector4> values = new(StringComparer.Ordinal);
    readonly Dictionary<string, Texture> textures = new(StringComparer.Ordinal);
}
