using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Packer;

/// <summary>
/// Reads all tables as the game does, and looks for faults that would only show while playing: cells that make no sense, rows,
/// texts and files that are named and don't exist, stages that can't be flown to their end.
/// </summary>
/// <param name="texts">The tables by name.</param>
public sealed class TableCheck(IReadOnlyDictionary<string, string> texts)
{
    /// <summary>All tables that the game comes with, by name.</summary>
    public static Dictionary<string, string> Content =>
        Directory
            .EnumerateFiles(Path.Combine(ProjectFolder.Content, "tables"))
            .Select(file => (Name: Path.GetFileName(file).Replace(".csv", ""), Text: Files.ReadText(file)))
            .Concat(ComputedTable.All().Select(table => (table.Name, table.Text)))
            .ToDictionary(it => it.Name, it => it.Text, StringComparer.OrdinalIgnoreCase);

    /// <summary>
    /// Tables in a form that spreadsheets write and the game can't read. Most other faults would only come from that.
    /// </summary>
    public IEnumerable<string> FindForeign()
    {
        foreach (var (name, text) in texts.Where(static it => !it.Key.EndsWith(".json")))
        {
            string[] lines = text.Split('\n');
            if (lines[0].Contains(';') && !lines[0].Contains(','))
                yield return $"{name} has semicolons between its cells. Save it with commas.";
            for (int i = 0; i < lines.Length; i++)
                // A text may begin with a quotation, but that ends in the same cell.
                if (lines[i].Split(',').Any(static it => it.StartsWith('"') && it.Count('"') % 2 == 1))
                    yield return $"{name}, line {i + 1}: a cell stands in quotes. Write it without them, and &nbsp; for a comma.";
        }
    }

    /// <summary>One line for each fault.</summary>
    public IReadOnlyList<string> FindFaults() =>
        [
            .. Read(),
            .. new TableLinks(texts, NamedThings.For(texts)).FindMissing(),
            .. EmptyTexts(),
            .. Unvisited(),
            .. BorrowedScripts.FindFaults(texts),
        ];

    List<string> Read()
    {
        int before = TableReader.Issues.Count;
        var faults = new SortedSet<string>(StringComparer.Ordinal);
        using (new WorldWithTables(TextOf))
        {
            var data = new Node("tables").Add<PLAY_DATA>();
            data.LoadTables();
            foreach (var field in typeof(PLAY_DATA).GetFields())
                (field.GetValue(data) as DataClassParent)?.Init();
            data.dataEnemy.Init(data.dataEnemyAI);
            faults.UnionWith(Scripts(data));
            faults.UnionWith(Patterns(data));
            faults.UnionWith(Undrawn(data));
            faults.UnionWith(TableRules.FindFaults(data));
            faults.UnionWith(NeverGiven(data));
            faults.UnionWith(RoundsWithoutPicture(data));
            faults.UnionWith(CardsWithoutLight(data));
        }
        // Scripts are read several times.
        return [.. TableReader.Issues.Skip(before).Distinct().Select(WithRow), .. faults];

        string? TextOf(string table)
        {
            if (!texts.TryGetValue(table, out string? text) && !written.Contains(table))
                faults.Add($"There is no table {table}.");
            return text;
        }
    }

    /// <summary>A fault in a table, with the beginning of its row if the packer writes that table: it is no file then.</summary>
    string WithRow(string fault) =>
        fault.Split(':', 3) is [var file, var line, var told]
        && !File.Exists(Path.Combine(ProjectFolder.Content, "tables", file))
        && texts.TryGetValue(file.Replace(".csv", ""), out string? table)
            ? $"{file}, which src/Packer/Tables writes, at \"{Beginning(table.Split('\n')[int.Parse(line) - 1])}\":{told}"
            : fault;

    static string Beginning(string row) => string.Join(',', row.Split(',').Take(2));

    // Tables that the game itself writes while it runs.
    static readonly string[] written = ["LocalPlanetSupportAlramData"];

    IEnumerable<string> Scripts(PLAY_DATA data)
    {
        foreach (var (name, text) in texts)
            if (text.AsSpan(0, text.IndexOf('\n') + 1).Contains("enemy_data", StringComparison.Ordinal))
            {
                var script = data.dataWave.BundleModeInit(data.dataEnemy, name);
                if (script is not { error_code: WAVE_DATA.AllWell })
                    yield return $"{name} names an enemy file that enemydatalist.json doesn't have.";
                else
                    foreach (string fault in script.wave.SelectMany(wave => FaultsOf(wave, script)))
                        yield return fault;
            }
        foreach (var stage in PlayMode.All.SelectMany(static it => it.Stages))
            if (data.dataWave.BundleModeInit(data.dataEnemy, stage.WaveTable) is { } script)
                foreach (
                    string fault in (string[])[.. MissionsOutOfPlace(data, stage, script), .. MissingShips(data, stage)]
                )
                    yield return fault;
    }

    /// <summary>Skills that enemies use at some point of their path.</summary>
    IEnumerable<string> Patterns(PLAY_DATA data) =>
        from line in texts.GetValueOrDefault("MoveData", "").Split('\n')
        from point in line.Split(["|", ","], StringSplitOptions.None)
        where point.StartsWith("SK:")
        where !data.dataSkill.dic.ContainsKey(Utility.ToId(point[3..]))
        select $"MoveData, path {line.Split(',')[0]}: there is no skill {point[3..]}.";

    /// <summary>Shots without a file. Skills with a function may draw theirs by themselves.</summary>
    static IEnumerable<string> Undrawn(PLAY_DATA data) =>
        from skill in data.dataSkill.dic.Values
        where skill is { function_id: 0, model.Length: > 0 }
        let file = $"content/bullets/{skill.model}.xml"
        where !File.Exists(Path.Combine(ProjectFolder.Content, "..", file))
        select $"SkillData {skill.id}: there is no {file}.";

    /// <summary>
    /// Items, boost cards and ships that no table gives to players. Currencies need none, nor do items that players can't get any
    /// more or that come with ships.
    /// </summary>
    IEnumerable<string> NeverGiven(PLAY_DATA data)
    {
        var items = texts.Values.SelectMany(static it => GivenBy(it, RewardType.Item)).ToHashSet();
        var cards = texts.Values.SelectMany(static it => GivenBy(it, RewardType.BoostCard)).ToHashSet();
        // The missions of a ship give its tapes, too, but only to players who have it.
        var tapes = texts
            .Where(static it => it.Key != "ShipMissionData")
            .SelectMany(static it => GivenBy(it.Value, RewardType.Item))
            .ToHashSet();
        return data
            .dataItem.dic.Values.Where(it => !items.Contains($"{it.id}") && it.MainType != Currency)
            .Where(static it => it.Is_Get != 0)
            .Select(static it => $"ItemData {it.id}: nobody can get it.")
            .Concat(
                data.dataBoostCard.dicGroupList.Values.Where(it => !it.Exists(grade => cards.Contains($"{grade.Id}")))
                    .Select(static it => $"BoostCardData {it[0].Id}: nobody can get it.")
            )
            .Concat(
                data.dataShip.dicGroupShipList.Values.Where(it => !tapes.Contains($"{it[0].TapeDriveItemId}"))
                    .Select(static it => $"ShipData {it[0].id}: nobody can get its tapes.")
            );
    }

    /// <summary>The league's result shows the place of each round by a picture with the name of the map.</summary>
    static IEnumerable<string> RoundsWithoutPicture(PLAY_DATA data) =>
        from round in data.dataChallengeBattleListData.m_Dic.Values
        let map = data.dataMap.dic.GetValueOrDefault(round.MapId)?.Map ?? ""
        where Sprite.Find(map) is null
        select $"ChallengeBattleListData {round.Id}: there is no picture of {map}.";

    /// <summary>Behind the drawing of a boost card lies a second one, in the colour of its grade.</summary>
    static IEnumerable<string> CardsWithoutLight(PLAY_DATA data) =>
        from card in data.dataBoostCard.dicGroupList.Values.Select(static it => it[0])
        where Sprite.Find(card.Image + "-light") is null
        select $"BoostCardData {card.Id}: there is no picture {card.Image}-light.";

    /// <summary>Places to which no flight leads, and endings that none has.</summary>
    IEnumerable<string> Unvisited()
    {
        var met = new TableLinks(texts).FindMet();
        return from table in (string[])["MapData", "EndingSceneData"]
            from line in texts.GetValueOrDefault(table, "").Split('\n', StringSplitOptions.RemoveEmptyEntries).Skip(1)
            let row = line.Split(',')
            where !row.Contains("Lobby") && !met[table].Any(it => it[0] == row[0])
            select $"{table} {row[0]}: no player ever sees \"{row[1]}\".";
    }

    const int Currency = 9;

    /// <summary>The ids of the things of one type that a table gives. Each column of types has one of ids.</summary>
    static IEnumerable<string> GivenBy(string table, RewardType type)
    {
        if (!table.Contains("RewardType"))
            return [];
        string[][] rows = [.. table.Split('\n').Select(static it => it.Split(','))];
        string[] header = rows[0];
        return from typeAt in Enumerable.Range(0, header.Length)
            where header[typeAt].Contains("RewardType")
            let idName = header[typeAt].Replace("RewardType", "RecordId")
            let idAt = Array.FindIndex(header, it => it == idName || it == "Value")
            where idAt >= 0
            from row in rows
            where row.Length > Math.Max(typeAt, idAt) && row[typeAt] == $"{type}"
            select row[idAt];
    }

    static IEnumerable<string> FaultsOf(WAVE wave, WAVE_DATA script)
    {
        if (wave.enemys.Count == 0)
            yield return $"{script.file_name}: wave {wave.wave_index} is empty.";
        foreach (var row in wave.enemys)
            if (row.act_type == ACT_TYPE.GoToWave && !script.wave_index.Contains(row.enemy_index))
                yield return $"{script.file_name}: there is no wave {row.enemy_index} to go to.";
    }

    /// <summary>Missing models of all ships that may come into a stage, also by the skills of its enemies.</summary>
    static IEnumerable<string> MissingShips(PLAY_DATA data, COMMON_STAGE_DATA stage) =>
        StageCast
            .Of(data, stage)
            .m_Ships.Where(it => !NamedThings.IsModel(it))
            .Select(it => $"There is no model {it} for {stage.WaveTable}.");

    /// <summary>Missions that ask for more enemies than there are, or to evade missiles where none are fired.</summary>
    static IEnumerable<string> MissionsOutOfPlace(PLAY_DATA data, COMMON_STAGE_DATA stage, WAVE_DATA script)
    {
        int there = script.wave.Sum(wave => wave.enemys.Count(it => it.act_type == ACT_TYPE.EnemyCall));
        bool hasMissiles = StageCast
            .From(data, stage)
            .Skills.Select(it => data.dataSkill.dic.GetValueOrDefault(it)?.model ?? "")
            .Any(static it => it.Contains(BulletManager.MISSILE) || it.Contains(BulletManager.TAIL));
        foreach (string id in stage.MissionIds)
            if (data.dataStageMission.m_Dic.GetValueOrDefault(Utility.ToId(id)) is not { } mission)
                continue;
            else if (mission.MissionCode == QUEST_DATA_LIST.CODE.EnemyKill && mission.MissionCount > there)
                yield return $"{script.file_name} has {there} enemies, and a mission asks for {mission.MissionCount}.";
            else if (mission.MissionCode == QUEST_DATA_LIST.CODE.UnderAttackByCount && !hasMissiles)
                yield return $"{script.file_name} has no missiles, and a mission of stage {stage.Id} asks to evade them.";
    }

    /// <summary>Rows of texts that are empty.</summary>
    IEnumerable<string> EmptyTexts() =>
        from table in texts
        where table.Key.EndsWith("String") || table.Key.EndsWith("Stirng")
        from line in table.Value.Split('\n', StringSplitOptions.RemoveEmptyEntries).Skip(1)
        where line.Split(',').Skip(1).All(string.IsNullOrWhiteSpace)
        select $"{table.Key}, row {line.Split(',')[0]} has no text.";
}
