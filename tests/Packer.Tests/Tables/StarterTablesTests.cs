using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Packer.Tests;

/// <summary>Reads all tables that the game comes with.</summary>
public sealed class StarterTablesTests : IDisposable
{
    static readonly Dictionary<string, string> texts = Directory
        .EnumerateFiles(Path.Combine(Home.Content, "tables"))
        .Select(file => (Name: Path.GetFileName(file).Replace(".csv", ""), Text: File.ReadAllText(file)))
        .Concat(ComputedTable.All().Select(table => (table.Name, table.Text)))
        .ToDictionary(it => it.Name, it => it.Text, StringComparer.OrdinalIgnoreCase);

    readonly PLAY_DATA data;
    readonly string[] issues;

    public StarterTablesTests()
    {
        World.Reset();
        TableText.Package = texts.GetValueOrDefault;
        int before = TableReader.Issues.Count;
        data = new Node("data").Add<PLAY_DATA>();
        data.LoadTables();
        issues = [.. TableReader.Issues.Skip(before)];
    }

    [Fact]
    public void Every_stage_can_be_flown_and_its_stars_earned()
    {
        int before = TableReader.Issues.Count;
        data.GameDataInit();
        var faults = new List<string>();
        foreach (var stage in data.dataStage.dic.Values)
            if (data.dataWave.BundleModeInit(data.dataEnemy, stage.WaveTable) is { error_code: < 0 } script)
                faults.AddRange([
                    .. script.wave.SelectMany(wave => FaultsOf(wave, script)),
                    .. MissionsOutOfReach(stage, script),
                    .. MissingShips(stage),
                ]);
            else
                faults.Add($"{stage.WaveTable} can't be read.");
        AssertNone([.. faults, .. TableReader.Issues.Skip(before)]);
    }

    /// <summary>Of all that may come into a stage, also by the skills of its enemies.</summary>
    IEnumerable<string> MissingShips(STAGE_DATA stage) =>
        StageCast
            .Of(data, stage)
            .m_Ships.Where(it => !File.Exists(Path.Combine(Home.Content, "models", $"{it}.model")))
            .Select(it => $"There is no model {it} for {stage.WaveTable}.");

    IEnumerable<string> MissionsOutOfReach(STAGE_DATA stage, WAVE_DATA script)
    {
        int there = script.wave.Sum(wave => wave.enemys.Count(it => it.act_type == ACT_TYPE.EnemyCall));
        return stage
            .StageMissionID.Split('_')
            .Select(it => data.dataStageMission.m_Dic[int.Parse(it)])
            .Where(it => it.MissionCode == QUEST_DATA_LIST.CODE.EnemyKill && it.MissionCount > there)
            .Select(it => $"{script.file_name} has {there} enemies, and a mission asks for {it.MissionCount}.");
    }

    IEnumerable<string> FaultsOf(WAVE wave, WAVE_DATA script)
    {
        string place = $"{script.file_name}, wave {wave.wave_index}";
        if (wave.enemys.Count == 0)
            yield return $"{place} is empty.";
        foreach (var row in wave.enemys.Where(it => it.act_type == ACT_TYPE.EnemyCall))
            if (!data.dataEnemy.dicData[script.enemy_data].TryGetValue(row.enemy_index, out var enemy))
                yield return $"{place} calls {row.enemy_index}, which is no enemy.";
            else
                foreach (int path in (int[])[row.intro_index, enemy.move_index])
                    if (!data.dataMovePoint.dic.ContainsKey(path))
                        yield return $"{place}: there is no path {path} for {enemy.name}.";
    }

    public void Dispose()
    {
        TableText.Package = null;
        World.Reset();
    }

    [Fact]
    public void Every_cell_can_be_read() => AssertNone(issues);

    [Fact]
    public void Rows_name_only_rows_that_exist() => AssertNone(new TableLinks(texts).FindMissing());

    static void AssertNone(IReadOnlyList<string> faults) => Assert.True(faults.Count == 0, string.Join('\n', faults));
}
