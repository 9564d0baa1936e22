using System.Globalization;
using System.Numerics;

namespace Vimra.Engine;

/// <summary>Turns what files write into values of the fields that take them.</summary>
internal static class ValueParser
{
    /// <summary>Names a colour for files, such as "accent".</summary>
    public static void SetColor(string name, Color color) => colors[name] = color;

    public static Color? FindColor(string name) => colors.TryGetValue(name, out var color) ? color : null;

    /// <summary>Reads the value of a field or property of this type.</summary>
    /// <exception cref="FormatException">Tells what was expected.</exception>
    public static object? Read(string text, Type type)
    {
        if (Nullable.GetUnderlyingType(type) is { } inner)
            return text.Length == 0 ? null : Read(text, inner);
        if (readers.TryGetValue(type, out var reader))
            return reader(text);
        if (type == typeof(string))
            return text.Replace("\\n", "\n");
        if (type == typeof(bool))
            return text switch
            {
                "true" or "1" => true,
                "false" or "0" => false,
                _ => throw Wrong(text, "true or false"),
            };
        if (type.IsEnum)
            // TryParse takes any number, also one that no member has.
            return Enum.TryParse(type, text, true, out object? value) && Enum.IsDefined(type, value)
                ? value
                : throw Wrong(text, $"one of {string.Join(", ", type.GetEnumNames())}");
        if (type.IsPrimitive)
            return Number(text, type);
        if (type.IsArray)
        {
            var one = type.GetElementType()!;
            string[] parts = text.Length == 0 ? [] : text.Split(spaced.Contains(one) ? ' ' : ',');
            var all = Array.CreateInstance(one, parts.Length);
            for (int i = 0; i < parts.Length; i++)
                all.SetValue(Read(parts[i].Trim(), one), i);
            return all;
        }
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>))
            return Activator.CreateInstance(type, Read(text, type.GetGenericArguments()[0].MakeArrayType()));
        throw new FormatException($"Files can't write a {type.Name}.");
    }

    // In lists these are separated by spaces, because they can have commas themselves.
    static readonly Type[] spaced = [typeof(Color), typeof(Vector2), typeof(Vector3), typeof(Vector4), typeof(Area)];

    static readonly Dictionary<string, Color> colors = new(StringComparer.OrdinalIgnoreCase)
    {
        ["accent"] = Color.Accent,
        ["white"] = Color.White,
        ["black"] = Color.Black,
        ["clear"] = Color.Clear,
    };

    // Sprites and meshes must be there. A missing texture, sound or model is null, and the loader logs it.
    static readonly Dictionary<Type, Func<string, object?>> readers = new()
    {
        [typeof(Color)] = static text => ReadColor(text),
        [typeof(Vector2)] = static text => new Vector2(Floats(text, 2)),
        [typeof(Vector3)] = static text => new Vector3(Floats(text, 3)),
        [typeof(Vector4)] = static text => new Vector4(Floats(text, 4)),
        [typeof(Area)] = static text => ReadArea(text),
        [typeof(Sprite)] = static text =>
            text.Length == 0 ? null : Sprite.Find(text) ?? throw new FormatException($"There is no sprite \"{text}\"."),
        [typeof(Texture)] = static text => text.Length == 0 ? null : Assets.LoadNow<Texture>(text),
        [typeof(SoundClip)] = static text => text.Length == 0 ? null : Assets.LoadNow<SoundClip>(text),
        [typeof(Model)] = static text => text.Length == 0 ? null : Assets.LoadNow<Model>(text),
        [typeof(Mesh)] = static text => text.Length == 0 ? null : ReadMesh(text),
        [typeof(Material)] = static text => text.Length == 0 ? null : Material.Parse(text),
        [typeof(Curve)] = static text => Curve.Parse(text),
        [typeof(Gradient)] = static text => Gradient.Parse(text),
        [typeof(RollOff)] = static text => RollOff.Parse(text),
        [typeof(ClipSet)] = static text => ClipFiles.Find(text),
    };

    /// <summary>"#RRGGBB", a colour's name, or either with an opacity behind a slash: "night/0.76".</summary>
    static Color ReadColor(string text)
    {
        int slash = text.IndexOf('/');
        string name = slash < 0 ? text : text[..slash];
        if (!colors.TryGetValue(name, out var color) && !Color.TryParse(name, out color))
            throw Wrong(text, "a colour");
        return slash < 0 ? color : color.WithAlpha(color.A * Floats(text[(slash + 1)..], 1)[0]);
    }

    /// <summary>"x,y,width,height".</summary>
    public static Area ReadArea(string text)
    {
        float[] v = Floats(text, 4);
        return new Area(v[0], v[1], v[2], v[3]);
    }

    /// <summary>A part of a model by its number, "models/Tern.model:2", or the engine's own "square".</summary>
    static Mesh ReadMesh(string text) =>
        text == "square" ? Mesh.Square
        : text.Split(':') is [var path, var number]
        && int.TryParse(number, out int index)
        && Assets.LoadNow<Model>(path)?.Meshes is { } all
        && index >= 0
        && index < all.Count
            ? all[index]
        : throw Wrong(text, "a model's mesh");

    /// <summary>Reads <paramref name="count"/> numbers; one alone counts for all.</summary>
    public static float[] Floats(string text, int count)
    {
        string[] parts = text.Split(',');
        if (parts.Length != count && parts.Length != 1)
            throw Wrong(text, $"{count} numbers");
        var all = new float[count];
        for (int i = 0; i < count; i++)
            if (!float.TryParse(parts[parts.Length == 1 ? 0 : i], CultureInfo.InvariantCulture, out all[i]))
                throw Wrong(text, count == 1 ? "a number" : $"{count} numbers");
        return all;
    }

    static object Number(string text, Type type)
    {
        try
        {
            return Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
        }
        catch (Exception error) when (error is FormatException or OverflowException)
        {
            throw Wrong(text, "a number");
        }
    }

    static FormatException Wrong(string text, string wanted) => new($"\"{text}\" is not {wanted}.");
}
