using Vimra.Engine;

namespace Vimra.Game;

public partial class PLAY_DATA
{
    /// <summary>The waves of ships that fly on the player's side.</summary>
    public const string VolunteerData = "VolunteerData.csv";

    /// <summary>The waves that enemies call.</summary>
    public const string AICallWaveData = "AICallWaveData.csv";

    /// <summary>The script of the stage being played, and the enemies that it takes from.</summary>
    public WAVE_DATA? stage;
    public OrderedDictionary<int, ENEMY_DATA> groupEnemy = [];

    public WAVE_DATA? volunteer;
    public WAVE_DATA? aicallwave;

    /// <summary>Reads what only battles need, when the first one begins.</summary>
    /// <param name="isTool">The stage editor wants all stages at once.</param>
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

    /// <summary>Makes a wave file the stage to be played; false when it or its enemies are missing, and all stays as it was.</summary>
    public bool SetData(string tablename) => SetData(dataWave.BundleModeInit(dataEnemy, tablename));

    /// <summary>The same for a file that the stage editor has read, by its place in the list.</summary>
    public bool SetData(int value)
    {
        if (value < 0 || value >= dataWave.data.Count || !SetData(dataWave.data[value]))
            return false;
        volunteer = dataWave.data.FindLast(it => it.file_name == VolunteerData) ?? volunteer;
        aicallwave = dataWave.data.FindLast(it => it.file_name == AICallWaveData) ?? aicallwave;
        return true;
    }

    /// <summary>The same for a script that is still being written.</summary>
    public bool SetData(string filename, string text) => SetData(WAVE_DATA_LIST.Parse(filename, text, null));

    /// <summary>Makes a small stage out of nothing: two waves of enemies that do nothing.</summary>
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

    bool SetData(WAVE_DATA? file)
    {
        if (file is null || !dataEnemy.dicData.TryGetValue(file.enemy_data, out var enemies))
        {
            Log.Warning($"The stage {file?.file_name} lacks its waves or its enemies.");
            return false;
        }
        (stage, groupEnemy) = (file, enemies);
        return true;
    }
}
