using System.Numerics;
using Silk.NET.OpenGL;

namespace Vimra.Engine;

/// <summary>
/// Values that shaders read, by name. They are kept and can be read back even if no shader knows the name. Values of a renderer
/// win over those of its material, and these over <see cref="Global"/>.
/// </summary>
public sealed class MaterialValues
{
    /// <summary>The values for everything that is drawn.</summary>
    public static MaterialValues Global { get; } = new();

    public bool IsEmpty => values.Count == 0 && !HasMore;

    public void Set(string name, float value) => values[name] = new Vector4(value);

    public void Set(string name, Color value) => values[name] = value.ToVector();

    public void Set(string name, Vector4 value) => values[name] = value;

    public void Set(string name, in Matrix4x4 value) => matrices[name] = value;

    public void Set(string name, Texture? value)
    {
        if (value is null)
            Remove(name);
        else
            textures[name] = value;
    }

    /// <summary>Switches a feature of a shader, such as "POWERUP".</summary>
    public void SetKeyword(string name, bool on)
    {
        if (on)
            Set(name, 1f);
        else
            Remove(name);
    }

    /// <summary>The first number of a value; <paramref name="otherwise"/> if it isn't set.</summary>
    public float GetFloat(string name, float otherwise = 0) => values.TryGetValue(name, out var it) ? it.X : otherwise;

    /// <summary>A colour; clear if it isn't set.</summary>
    public Color GetColor(string name)
    {
        var it = values.GetValueOrDefault(name);
        return new Color(it.X, it.Y, it.Z, it.W);
    }

    /// <summary>A texture; null if it isn't set.</summary>
    public Texture? GetTexture(string name) => textures.GetValueOrDefault(name);

    public void Remove(string name)
    {
        removals++;
        values.Remove(name);
        matrices.Remove(name);
        textures.Remove(name);
    }

    public void Clear()
    {
        removals++;
        values.Clear();
        matrices.Clear();
        textures.Clear();
    }

    /// <summary>
    /// Whether both have the same numbers and colours and nothing else. Things with such values can be drawn at once.
    /// </summary>
    public bool IsLike(MaterialValues other)
    {
        if (values.Count != other.values.Count || HasMore || other.HasMore)
            return false;
        foreach (var (name, value) in values)
            if (!other.values.TryGetValue(name, out var its) || its != value)
                return false;
        return true;
    }

    /// <summary>Makes room for this many numbers and colours, before they have to be set in a hurry.</summary>
    public void MakeRoom(int count) => values.EnsureCapacity(count);

    /// <summary>Takes over all values of another.</summary>
    public void CopyFrom(MaterialValues other)
    {
        foreach (var (name, value) in other.values)
            values[name] = value;
        foreach (var (name, value) in other.matrices)
            matrices[name] = value;
        foreach (var (name, value) in other.textures)
            textures[name] = value;
    }

    /// <summary>Sets all values in a shader.</summary>
    /// <param name="unit">The first free texture unit, before and after.</param>
    /// <param name="which">The index among the things that are drawn at once.</param>
    internal void ApplyTo(ShaderProgram shader, ref int unit, int which = 0)
    {
        foreach (var (name, value) in values)
            shader.Set(name, value, which);
        foreach (var (name, value) in matrices)
            shader.Set(name, value, which);
        foreach (var (name, texture) in textures)
        {
            Gpu.Bind(unit, TextureTarget.Texture2D, texture.Id);
            shader.Set(name, unit++);
        }
    }

    /// <summary>
    /// Sets the values for everything, which stay in the shader. If any has been removed since the shader was last used, it is
    /// reset first. Returns the next free texture unit.
    /// </summary>
    internal int ApplyAsCommon(ShaderProgram shader, int unit)
    {
        if (shader.CommonRemovals != removals)
            shader.Reset();
        shader.CommonRemovals = removals;
        ApplyTo(shader, ref unit);
        return unit;
    }

    /// <summary>Takes the values out of a shader again, so that the next thing drawn with it doesn't have them.</summary>
    internal void ResetIn(ShaderProgram shader, int which = 0)
    {
        foreach (var (name, _) in values)
            if (Global.values.TryGetValue(name, out var common))
                shader.Set(name, common, which);
            else
                shader.Reset(name, which);
        foreach (var (name, _) in textures)
            shader.Reset(name);
    }

    /// <summary>Whether there are values that can't be compared quickly.</summary>
    bool HasMore => matrices.Count + textures.Count > 0;

    // Counts the removals, so that shaders in which the values stay can tell that some have gone.
    int removals;

    readonly Dictionary<string, Vector4> values = new(StringComparer.Ordinal);
    readonly Dictionary<string, Matrix4x4> matrices = new(StringComparer.Ordinal);
    readonly Dictionary<string, Texture> textures = new(StringComparer.Ordinal);
}
