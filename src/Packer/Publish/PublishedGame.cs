using System.Text.Json.Nodes;

namespace Vimra.Packer;

/// <summary>What a published game says of itself in the list that .NET writes beside it.</summary>
sealed class PublishedGame(string folder)
{
    readonly JsonNode list = JsonNode.Parse(File.ReadAllText(Path.Combine(folder, "Vimra.Play.deps.json")))!;

    /// <summary>The system that it is made for, as "win-x64".</summary>
    public string System => ((string)list["runtimeTarget"]!["name"]!).Split('/')[^1];

    /// <summary>The libraries that lie beside it, each by its folder among the packages.</summary>
    public IEnumerable<string> Libraries =>
        from it in list["libraries"]!.AsObject()
        where (string?)it.Value!["type"] == "package"
        select (string)it.Value["path"]!;
}
