namespace Vimra.Game;

/// <summary>A stage that teaches something while it is flown.</summary>
public sealed class TUTORIAL_INGAME_BASE_DATA
{
    public int ID;
    public PLAY_DATA.PLAYMODE ModeType;
    public int StageID;

    /// <summary>Whether the stage also teaches when it has been cleared before.</summary>
    public bool Is_Repeat;
}

/// <summary>The stages that teach something, by their mode.</summary>
public sealed class TUTORIAL_INGAME_BASE_DATA_LIST : DataClassParent
{
    public OrderedDictionary<PLAY_DATA.PLAYMODE, List<TUTORIAL_INGAME_BASE_DATA>> m_Dic = [];

    public bool IsHaveTutorial(PLAY_DATA.PLAYMODE mode, int StageId, bool isClear) =>
        m_Dic.GetValueOrDefault(mode)?.Find(it => it.StageID == StageId) is { } lesson
        && (!isClear || lesson.Is_Repeat);

    protected override void Load() =>
        m_Dic = TableReader
            .Read<TUTORIAL_INGAME_BASE_DATA>("TutorialInGame_BaseData")
            .InGroups(static it => it.ModeType);
}

public partial class PLAY_DATA
{
    [Table(130)]
    public TUTORIAL_INGAME_BASE_DATA_LIST dataTutorialIngameBase = new();

    /// <summary>The lessons of the battle; null in a stage without lessons.</summary>
    public TUTORIAL_INGAME_EVENT_DATA_LIST? dataTutorialIngameEvent;

    /// <summary>Gets the lessons of the chosen stage ready, as if none had been given yet.</summary>
    public void CheckTutorialHave()
    {
        dataTutorialIngameEvent = null;
        if (
            COMMON_STAGE_DATA is not { Id: var id } stage
            || !PlayMode.Now.HasLessons
            || !dataTutorialIngameBase.IsHaveTutorial(m_PlayMode, id, PlayMode.Now.IsLearned(stage))
        )
            return;
        dataTutorialIngameEvent = new();
        dataTutorialIngameEvent.Init();
    }
}
