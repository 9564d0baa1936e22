using static Vimra.Game.WAVE_EPIC_EVENT_DATA;

namespace Vimra.Game;

/// <summary>The cut scenes and changes of ship in the running stage's script.</summary>
public sealed class StageStory
{
    /// <summary>The names of the scenes that the stage may play.</summary>
    public HashSet<string> Films { get; } = [];

    /// <summary>Whether a ship of the story takes the place of the squad.</summary>
    public bool ChangesShip { get; private set; }

    public StageStory(PLAY_DATA data)
    {
        this.data = data;
        foreach (var wave in data.stage?.wave ?? [])
        foreach (var row in wave.enemys)
            if (row.act_type == ACT_TYPE.CutScenePlay)
                AddFilm(row.enemy_index);
            else if (
                row.act_type == ACT_TYPE.EpicEvent
                && data.dataWaveEpicEvent.dic.TryGetValue(row.enemy_index, out var task)
            )
                AddTask(task);
    }

    readonly PLAY_DATA data;

    void AddTask(WAVE_EPIC_EVENT_DATA task)
    {
        ChangesShip |= task.arrType.Contains(TYPE.ChangeShip);
        foreach (var (at, values) in task.dicValue)
            if (task.arrType[at] is TYPE.CutSceneIntro or TYPE.CutSceneSuccess or TYPE.CutSceneFail)
                AddFilm(values[0]);
    }

    void AddFilm(int id)
    {
        if (data.dataCutScene.m_Dic.TryGetValue(id, out var film))
            Films.Add(film.SceneName);
    }
}
