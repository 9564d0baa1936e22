namespace Vimra.Engine;

/// <summary>The programs that have been made, by their files. Where one is broken, things are drawn in a loud pink.</summary>
internal static class Shaders
{
    public static ShaderProgram Get(string vertex, string fragment) =>
        known.TryGetValue((vertex, fragment), out var program)
            ? program
            : known[(vertex, fragment)] = Make(vertex, fragment);

    /// <summary>The files of all that has been drawn with since this was last asked.</summary>
    public static string[] TakeUsed()
    {
        var used = known.Where(static it => it.Value.IsUsed).ToArray();
        foreach (var (_, program) in used)
            program.IsUsed = false;
        return
        [
            .. used.SelectMany(static it => (string[])[it.Key.Item1, it.Key.Item2])
                .Distinct()
                .SelectMany(ShaderProgram.FilesOf)
                .Distinct(),
        ];
    }

    const string Pink = "out vec4 colour; void main() { colour = vec4(1, 0, 1, 1); }";

    static ShaderProgram Make(string vertex, string fragment)
    {
        try
        {
            return new ShaderProgram(vertex, fragment);
        }
        catch (Exception error) when (error is FileNotFoundException or InvalidOperationException)
        {
            Log.Once(LogKind.Error, error.Message);
            return new ShaderProgram(ShaderProgram.Read(vertex), Pink, $"{vertex} in pink");
        }
    }

    static readonly Dictionary<(string, string), ShaderProgram> known = [];

    static Shaders() => Gpu.Opened += known.Clear;
}
