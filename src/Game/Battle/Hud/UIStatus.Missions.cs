using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A star for each mission of the stage, and the news of what is done or lost.</summary>
public partial class UIStatus
{
    /// <summary>How a star stands.</summary>
    public enum MTYPE
    {
        FAIL,
        PROGRESS,
        SUCCESS_BEFORE,
        SUCCESS_NOW,
    }

    public UIObject[] m_MissionStars = [];
    public Node[] m_MissionStarEffs = [];
    public Color m_MissionInProgresseColor = Color.White;
    public UIObjectScroll m_MissionSuccessAlarm;
    public Image imgSuccessStar01;
    public Image imgSuccessStar02;

    /// <summary>What is still to be told; "@" begins what is lost.</summary>
    public readonly List<string> m_MissionSuccessTextList = [];

    /// <summary>The clock watches how far the goal is.</summary>
    public bool is_StageClearTime;

    /// <summary>All of them.</summary>
    [ToBuild]
    public void SetMission() { }

    /// <summary>One whose state has changed.</summary>
    [ToBuild]
    public void SetMission(int index) { }

    [ToBuild]
    public void SetMissionStar(int vidx, MTYPE vtype) { }

    [ToBuild]
    public IEnumerator<Wait> ShowMissionSuccess()
    {
        yield break;
    }

    [ToBuild]
    public void SetStageClearTime(bool isClearTime) { }
}
