using Vimra.Engine;

namespace Vimra.Game;

public partial class PLAY_DATA
{
    /// <summary>The file with the waves of ships that help the player.</summary>
    public const string VolunteerData = "VolunteerData.csv";

    /// <summary>The file with the waves that enemies call.</summary>
    public const string AICallWaveData = "AICallWaveData.csv";

    /// <summary>The script of the present stage.</summary>
    public WAVE_DATA? stage;

    /// <summary>The enemies that the script uses, by their ids.</summary>
    public OrderedDictionary<int, ENEMY_DATA> groupEnemy = [];

    public WAVE_DATA? volunteer;
    public WAVE_DATA? aicallwave;

    /// <summary>Reads the tables that only battles need. Called for the first battle.</summary>
    /// <param name="isTool">Reads all stages at once, for the stage editor.</param>
    public void GameDataInit(bool isTool = false)
    {
        if (dataEnemyAI.m_IsInit)
            return;
        dataEnemyAI.Init();
        dataEnemy.Init(dataEnemyAI);
        if (isTool)
            dataWave.Init(dataEnemy);
        dataMovePoint.Init();
        volunteer = dataWave.BundleModeInit(dataEnemy, VolunteerData);
        aicallwave = dataWave.BundleModeInit(dataEnemy, AICallWaveData);
    }

    /// <summary>
    /// Loads a wave file as the present stage. False if the file or its enemies are missing; nothing changes then.
    /// </summary>
    public bool SetData(string tablename) => SetData(tablename, dataWave.BundleModeInit(dataEnemy, tablename));

    /// <summary>Loads a file that the stage editor has read, by its index in dataWave.</summary>
    public bool SetData(int value)
    {
        if (value < 0 || value >= dataWave.data.Count || !SetData(dataWave.data[value].file_name, dataWave.data[value]))
            return false;
        volunteer = dataWave.data.FindLast(it => it.file_name == VolunteerData) ?? volunteer;
        aicallwave = dataWave.data.FindLast(it => it.file_name == AICallWaveData) ?? aicallwave;
        return true;
    }

    /// <summary>Loads the text of a script that is still being written.</summary>
    public bool SetData(string filename, string text) => SetData(filename, WAVE_DATA_LIST.Parse(filename, text, null));

    /// <summary>Creates a small stage for a start: two waves of enemies that do nothing.</summary>
    public void CreateDataTmp()
    {
        groupEnemy = [];
        for (int id = 0; id < 2; id++)
        {
            groupEnemy.Add(id, new ENEMY_DATA { id = id });
            groupEnemy[id].Init();
        }
        stage = new WAVE_DATA { battle_wave_count = 2 };
        foreach (float[] places in new[] { new float[] { 50, -50 }, [0] })
        {
            int number = stage.wave.Count;
            stage.wave_index_to_listpos.Add(number, number);
            stage.wave_index.Add(number);
            stage.wave.Add(
                new WAVE
                {
                    wave_index = number,
                    wave_wait_time = 30,
                    enemys = [.. places.Select(x => new SHOW_ENEMY_DATA { enemy_dir_x = x })],
                }
            );
        }
    }

    bool SetData(string name, WAVE_DATA? file)
    {
        if (file is null || !dataEnemy.dicData.TryGetValue(file.enemy_data, out var enemies))
        {
            string ofStage = COMMON_STAGE_DATA is { } it && it.WaveTable == name ? $" of stage {it.Id}" : "";
            Log.Warning($"The script \"{name}\"{ofStage} lacks its waves or its enemies.");
            return false;
        }
        stage = file;
        groupEnemy = enemies;
        return true;
    }
}
