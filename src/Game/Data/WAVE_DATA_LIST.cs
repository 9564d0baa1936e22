using Vimra.Engine;

namespace Vimra.Game;

/// <summary>One wave. Its rows count their delays from its start.</summary>
public class WAVE
{
    /// <summary>The number of the wave that comes after a won battle.</summary>
    public const int AfterSuccess = -1;

    /// <summary>The number of the wave that comes after a lost battle.</summary>
    public const int AfterFailure = -2;

    /// <summary>The number of the wave. In the shared files, acts call the wave by it.</summary>
    public int wave_index;

    /// <summary>The seconds until the next wave begins in any case; 0 if it waits for the end of this one.</summary>
    [Scale(0.001)]
    public float wave_wait_time;
    public List<SHOW_ENEMY_DATA> enemys = [];
}

/// <summary>The script of a stage.</summary>
public class WAVE_DATA
{
    // The values of error_code.
    public const int AllWell = -1;
    public const int NoEnemyFile = 1;

    /// <summary>The name of the file, with ".csv".</summary>
    public string file_name = "";
    public string name = "";

    /// <summary>Waves that the player fights.</summary>
    public int battle_wave_count;

    /// <summary><see cref="NoEnemyFile"/> if the enemy file is missing: the script can't be used then.</summary>
    public int error_code = AllWell;

    /// <summary>The enemy file that the rows take their enemies from.</summary>
    public string enemy_data = "";

    /// <summary>All waves but the two below: first those of the battle, then those that others call.</summary>
    public List<WAVE> wave = [];

    /// <summary>The wave after a won battle; null if there is none.</summary>
    public WAVE? succese_wave;

    /// <summary>The wave after a lost battle; null if there is none.</summary>
    public WAVE? fail_wave;

    /// <summary>The numbers of <see cref="wave"/>, in its order, and after them those of the other two.</summary>
    public List<int> wave_index = [];

    /// <summary>The index of a number in <see cref="wave_index"/>.</summary>
    public Dictionary<int, int> wave_index_to_listpos = [];

    /// <summary>The number of the wave of a row, by the row's id.</summary>
    public Dictionary<int, int> m_IdToWaveIndex = [];

    /// <summary>
    /// The index in <see cref="wave_index"/> of the wave that a jump leads to; -1 if there is none. Behind a wave that has been
    /// deleted, it differs from the wave's number.
    /// </summary>
    /// <param name="goal">The id of a row for <see cref="ACT_TYPE.GoToId"/>, else the number of a wave.</param>
    public int GoalOf(ACT_TYPE jump, int goal) =>
        jump == ACT_TYPE.GoToId && !m_IdToWaveIndex.TryGetValue(goal, out goal)
            ? -1
            : wave_index_to_listpos.GetValueOrDefault(goal, -1);
}

/// <summary>Reads wave files.</summary>
public class WAVE_DATA_LIST
{
    /// <summary>The beginning of the names of all acts that call enemies of the league.</summary>
    public const string ChallengeEnemyCall = nameof(ChallengeEnemyCall);

    /// <summary>All wave files. Only the stage editor reads them at once.</summary>
    public List<WAVE_DATA> data = [];

    /// <summary>The index of each file in <see cref="data"/>, by its name.</summary>
    public Dictionary<string, int> dic = [];

    /// <summary>Reads the script of a stage; null when there is none of this name.</summary>
    public WAVE_DATA? BundleModeInit(ENEMY_DATA_LIST? enemydatalist, string filename) =>
        TableText.Find(filename) is { } text ? Parse(filename, text, enemydatalist?.listKey) : null;

    public void Init(ENEMY_DATA_LIST enemydatalist) => Load(null, enemydatalist);

    /// <summary>Reads every wave file there is.</summary>
    /// <param name="enemylist">The names of the enemy files that they may use; null for those that are loaded.</param>
    public void Load(List<string>? enemylist, ENEMY_DATA_LIST enemydatalist)
    {
        data = [];
        dic = [];
        foreach (string name in TableText.Names)
            if (
                !dic.ContainsKey(name)
                && TableText.Find(name) is { } text
                && IsWaveFile(text)
                && Parse(name, text, enemylist ?? enemydatalist.listKey) is { } file
            )
            {
                dic.Add(name, data.Count);
                data.Add(file);
            }
    }

    /// <summary>Sets one column of a row; false if the text makes no sense there.</summary>
    public static bool SetParse(SHOW_ENEMY_DATA data, string column, string value)
    {
        if (column != nameof(SHOW_ENEMY_DATA.Wave_Shift))
            return TableReader.Set(data, column, value);
        if (!value.Contains('|'))
            return int.TryParse(value, out data.Wave_Shift);
        // Items that are dropped, and their chances: 2101|50_2102|50
        string[][] drops = [.. value.Split('_').Select(it => it.Split('|'))];
        data.item_id = [.. drops.Select(it => it.Length > 1 ? Utility.ToId(it[0]) : 0)];
        data.item_rate = [.. drops.Select(it => it.Length > 1 ? Utility.ToId(it[1]) : 0)];
        return true;
    }

    static bool IsWaveFile(string text) =>
        text.AsSpan(0, Math.Max(0, text.AsSpan().IndexOfAny('\r', '\n')))
            .Contains("enemy_data", StringComparison.Ordinal);

    /// <summary>Reads a script; null if the text is none.</summary>
    /// <param name="enemyFiles">The enemy files that it may use; null for any.</param>
    public static WAVE_DATA? Parse(string name, string text, List<string>? enemyFiles)
    {
        if (!IsWaveFile(text))
        {
            Log.Warning($"{name} is no wave file.");
            return null;
        }
        var reading = new Reading(name, text, enemyFiles);
        reading.ReadAll();
        return reading.File;
    }

    /// <summary>One pass over a file: a row with a wave's number opens it, and the rows after it are the wave's.</summary>
    sealed class Reading(string name, string text, List<string>? enemyFiles)
    {
        public WAVE_DATA File { get; } = new() { file_name = name };

        readonly CellReader cells = new(Path.GetFileNameWithoutExtension(name), text);
        WAVE? wave;
        int id;

        // The wave of the next rows in m_IdToWaveIndex; null for one that is called by its number, whose rows aren't there.
        int? waveOfIds;

        public void ReadAll()
        {
            var header = new List<string>();
            while (cells.NextCell())
                header.Add(cells.Cell.ToString().Replace(" ", ""));
            while (File.error_code == WAVE_DATA.AllWell && cells.NextLine())
                ReadRow(header);
            foreach (var it in File.wave)
                Add(it);
            Add(File.succese_wave);
            Add(File.fail_wave);
        }

        void ReadRow(List<string> header)
        {
            var row = new SHOW_ENEMY_DATA { enemy_index = -1 };
            for (int i = 0; cells.NextCell(); i++)
                if (i < header.Count && !cells.Cell.IsEmpty && !TakeCell(row, header[i], cells.Cell.ToString()))
                    return;
            if (row.enemy_index == -1)
                return;
            if (waveOfIds is { } number)
                File.m_IdToWaveIndex.TryAdd(id, number);
            row.id = id;
            wave?.enemys.Add(row);
        }

        /// <summary>Takes a cell over. False if the rest of the row doesn't count.</summary>
        bool TakeCell(SHOW_ENEMY_DATA row, string column, string cell)
        {
            switch (column)
            {
                case "id":
                    id = Whole(column, cell);
                    return true;
                case "name":
                    if (File.name.Length == 0)
                        File.name = cell;
                    return true;
                case "enemy_data" when File.enemy_data.Length == 0:
                    File.enemy_data = cell;
                    if (enemyFiles?.Contains(cell) == false)
                        File.error_code = WAVE_DATA.NoEnemyFile;
                    return false;
                case "enemy_data" or "Desc" or "index":
                    return true;
                case "wave_index":
                    OpenWave(Whole(column, cell), isCalled: false);
                    return true;
                case "call_id":
                    OpenWave(Whole(column, cell), isCalled: true);
                    return false;
                case "wave_wait_time":
                    if (wave is not null && !TableReader.Set(wave, column, cell))
                        Report(column, cell);
                    return false;
                default:
                    if (!SetParse(row, column, cell))
                        Report(column, cell);
                    return true;
            }
        }

        void OpenWave(int number, bool isCalled)
        {
            bool isKnown =
                File.wave.Exists(it => it.wave_index == number)
                || number == WAVE.AfterSuccess && File.succese_wave is not null
                || number == WAVE.AfterFailure && File.fail_wave is not null;
            if (isKnown)
                return;
            wave = new WAVE { wave_index = number };
            waveOfIds = isCalled ? null : number;
            if (number == WAVE.AfterSuccess)
                File.succese_wave = wave;
            else if (number == WAVE.AfterFailure)
                File.fail_wave = wave;
            else if (isCalled || number < 0)
                File.wave.Add(wave);
            else
                // The waves of the battle stand before those that others call, wherever the file has them.
                File.wave.Insert(File.battle_wave_count++, wave);
        }

        void Add(WAVE? wave)
        {
            if (wave is null)
                return;
            File.wave_index_to_listpos.Add(wave.wave_index, File.wave_index.Count);
            File.wave_index.Add(wave.wave_index);
        }

        int Whole(string column, string cell)
        {
            if (!int.TryParse(cell, out int number))
                Report(column, cell);
            return number;
        }

        void Report(string column, string cell) =>
            TableReader.Report(cells.Table, cells.Line, column, $"\"{cell}\" makes no sense here.");
    }
}

public partial class PLAY_DATA
{
    public WAVE_DATA_LIST dataWave = new();
}
