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
        var data = new Lazy<PLAY_DATA>(() => Load(output));
        foreach (var (name, stages) in kinds)
            output.Make(
                ResourceManager.JSONANDCVS_BASE_PATH.Replace("??", name + ".json"),
                sources,
                () =>
                    Encoding.UTF8.GetBytes(
                        Json.Write(stages(data.Value).ToDictionary(it => it.Id, it => StageCast.Of(data.Value, it)))
                    )
            );
        TableText.Package = null;
        World.Reset();
    }

    static readonly (string Name, Func<PLAY_DATA, IEnumerable<COMMON_STAGE_DATA>> Stages)[] kinds =
    [
        ("stageload", static it => it.dataStage.dic.Values),
        ("challengestageload", static it => it.dataChallengeBattleListData.m_Dic.Values),
        ("epicstageload", static it => it.dataEpicStage.dic.Values),
        ("battlerecordstageload", static it => it.dataBattleRecrodStage.dic.Values),
        ("dailybattlestageload", static it => it.dataDailyBattleStage.dic.Values),
        ("eventstageload", static it => it.dataEventStage.dic.Values),
        ("licenseStageData", static it => it.dataLicenseStageData.dic.Values),
        ("planetsupportstageload", static it => it.dataPlanetSupportStage.dic.Values),
    ];

    static PLAY_DATA Load(PackedFolder output)
    {
        TableText.Package = name =>
            new[] { output.PathOf("tables"), Path.Combine(Home.Content, "tables") }
                .Select(folder => Path.Combine(folder, name.EndsWith(".json") ? name : name + ".csv"))
                .Where(File.Exists)
                .Select(File.ReadAllText)
                .FirstOrDefault();
        var data = new Node("data").Add<PLAY_DATA>();
        data.LoadTables();
        data.GameDataInit();
        return data;
    }
}
