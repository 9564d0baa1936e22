namespace Vimra.Engine;

/// <summary>The programs that have been made, by their files. Where one is broken, things are drawn in a loud pink.</summary>
internal static class Shaders
{
    /// <summary>The program of two files in "shaders/"; it is made when it is first asked for.</summary>
    public static ShaderProgram Get(string vertex, string fragment) =>
        known.TryGetValue((vertex, fragment), out var program)
            ? program
            : known[(vertex, fragment)] = Make(vertex, fragment);

    /// <summary>
    /// A time for shaders and for what moves with them. It begins anew every thousand seconds, because large numbers would be too
    /// coarse for smooth motion.
    /// </summary>
    public static float WrapTime(double now) => (float)(now % 1000);

    /// <summary>The files of all that has been drawn with since this was last asked.</summary>
    public static string[] TakeUsed()
    {
        var used = known.Where(static it => it.Value.IsUsed).ToArray();
        foreach (var (_, program) in used)
            program.IsUsed = false;
        return
        [
            .. used.SelectMany(static it => (string[])[it.Key.Vertex, it.Key.Fragment])
                .Distinct()
                .SelectMany(ShaderProgram.FilesOf)
                .Distinct(),
        ];
    }

    // A fragment shader that needs nothing from outside.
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

    static readonly Dictionary<(string Vertex, string Fragment), ShaderProgram> known = [];

    static Shaders() => Gpu.Opened += known.Clear;
}
