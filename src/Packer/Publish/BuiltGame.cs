using System.Text.Json.Nodes;

namespace Vimra.Packer;

/// <summary>Reads the list of a game's parts that .NET writes where the game is built.</summary>
sealed class BuiltGame(string folder)
{
    readonly JsonNode list = JsonNode.Parse(File.ReadAllText(Path.Combine(folder, "Vimra.deps.json")))!;

    /// <summary>The system that it is made for, as "win-x64".</summary>
    public string System => ((string)list["runtimeTarget"]!["name"]!).Split('/')[^1];

    /// <summary>The libraries that it brings, .NET among them, each by its folder among the packages.</summary>
    public IEnumerable<string> Libraries =>
        from it in list["libraries"]!.AsObject()
        let type = (string?)it.Value!["type"]
        where type is "package" or "runtimepack"
        select (string?)it.Value["path"] ?? it.Key[(type.Length + 1)..].ToLowerInvariant();
}
