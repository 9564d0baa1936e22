/*
 * Turns the game's tables into one JSON file per play mode that names a load list, keyed by stage
 * id. Make passes a callback to PackedFolder, which runs it only when a file is missing or its
 * sources changed. The first callback loads the tables through Load, and CastsOf draws on them.
 */
using System.Text;
using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Packer;

/// <summary>Writes down what each stage shows, a file for each kind of stage.</summary>
static class StageLists
{
    /// <param name="sources">The tables, and the sources that tell how they are read.</param>
    public static void Make(PackedFolder output, IReadOnlyCollection<string> sources)
    {
        // Lazy, so the tables load once for all modes, and not at all if every list is current.
        var data = new Lazy<PLAY_DATA>(() => Load(output));
        foreach (var mode in PlayMode.All.Where(static it => it.LoadList.Length > 0))
            output.Make(
                ResourceManager.PathOf(ResourceManager.JSONANDCVS_BASE_PATH, mode.LoadList + ".json"),
                sources,
                () => Encoding.UTF8.GetBytes(Json.Write(CastsOf(mode, data.Value)))
            );
        // Load sets this static reader, so it is cleared only after the last callback could have
        // run.
        TableText.Package = null;
        World.Reset();
    }

    /// <summary>
    /// Two stages with the same id in a mode would make ToDictionary throw.
    /// </summary>
    static Dictionary<int, LoadData> CastsOf(PlayMode mode, PLAY_DATA data) =>
        mode.Stages.ToDictionary(static it => it.Id, it => StageCast.Of(data, it));

    static PLAY_DATA Load(PackedFolder output)
    {
        // The converted folder comes first, so its table wins over the content's; "stage" is
        // sought as "stage.csv", and null comes back if neither has it.
        TableText.Package = name =>
            new[] { output.PathOf("tables"), Path.Combine(ProjectFolder.Content, "tables") }
                .Select(folder => Path.Combine(folder, name.EndsWith(".json") ? name : name + ".csv"))
                .Where(File.Exists)
                .Select(Files.ReadText)
                .FirstOrDefault();
        var data = new Node("data").Add<PLAY_DATA>();
        data.LoadTables();
        data.GameDataInit();
        return data;
    }
}
