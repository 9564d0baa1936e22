using Vimra.Engine;

namespace Vimra.Game;

/// <summary>What clears the stage or the wave: large for a moment, then folded to its progress.</summary>
[One]
public sealed class UIClearMission : Component
{
    public Node? m_MissionObj;
    public Rect? m_MissionTran;
    public Node m_AniObj;
    public Rect m_AniTran;
    public Image m_MissionImg;
    public Text m_MissionCntText;
    public UIObject m_ObjBigDestoryImg;
    public UIObject m_ObjBigDistanceImg;
    public UIObject m_ObjSmallDestoryImg;
    public UIObject m_ObjSmallDistanceImg;
    public ButtonObject m_BtnSmallMission;
    public ButtonObject m_BtnBigMission;
    public Node m_ClearObj;
    public Node m_FailObj;
    public Node m_TitleObj;
    public Text m_TitleTxt;
    public Rect? m_TutorialMissionRect;

    /// <summary>Once, before <see cref="Init"/>.</summary>
    [ToBuild]
    public void InitRect() { }

    [ToBuild]
    public void Init() { }

    /// <param name="iValue">How many are done.</param>
    /// <param name="fValue">How far it still is.</param>
    [ToBuild]
    public void UpdateMission(StageManager.StageClearMission data, int iValue, float fValue, bool isWave) { }

    [ToBuild]
    public void UpdateMission(WAVE_MISSION_DATA data, int cnt) { }

    [ToBuild]
    public void SetSmallMision() { }

    [ToBuild]
    public void ClearAni() { }

    [ToBuild]
    public void FailAni() { }

    [ToBuild]
    public void Hide() { }
}
