using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The progress of each mission of the stage. A press on their stars lets it slide in for a while.</summary>
public sealed class UIStageMission : Component
{
    public Node m_Obj;
    public Rect m_BgTran;
    public UIStarAfter[] m_Stars = [];
    public Text[] m_MissionStates = [];
    public Node[] m_MissionObjs = [];

    /// <summary>Lets the list slide in for a while.</summary>
    public void ShowMission()
    {
        CancelCalls();
        SetVisible(true);
        SetMission();
        Slide(0, ComeSeconds, Ease.OutQuart, done: null);
        After(ReadSeconds, this, static it => it.HideMission());
    }

    public void HideMission()
    {
        CancelCalls();
        Slide(m_BgTran.Width + Beside, GoSeconds, Ease.InBack, () => SetVisible(false));
    }

    /// <summary>Shows or hides the list at once.</summary>
    public void SetVisible(bool isOn)
    {
        if (isOn == m_Obj.IsActive)
            return;
        m_Obj.SetActive(isOn);
        m_BgTran.Anchored = new Vector2(m_BgTran.Width + Beside, 0);
    }

    public void SetMission()
    {
        for (int i = 0; i < m_MissionObjs.Length; i++)
        {
            m_MissionObjs[i].SetActive(UIGameStageInfo.HasMission(i));
            SetMission(i);
        }
    }

    /// <summary>Updates one mission.</summary>
    public void SetMission(int index)
    {
        if (!m_Obj.IsActive || PlayManager.ins.mgrStage.m_MissionList.ElementAtOrDefault(index) is not { } mission)
            return;
        bool isDone = mission.IsSurelyDone;
        m_Stars[index].SetLit(isDone);
        m_MissionStates[index].Value = isDone ? Text.Strings(Done) : UIGameStageInfo.CountOf(mission);
        m_MissionStates[index].Color = Color.Named(
            mission.m_MissionState == StageManager.MissionState.Fail ? "danger" : "paper"
        );
    }

    /// <summary>A text by its number.</summary>
    const string Done = "57";

    // Seconds in which the list slides in, in which it slides out, and for which it can be read.
    const float ComeSeconds = 0.5f;
    const float GoSeconds = 0.4f;
    const float ReadSeconds = 4;

    /// <summary>How far beyond the edge of the picture the list is while it is hidden.</summary>
    const float Beside = 42;

    void Slide(float x, float seconds, Ease ease, Action? done)
    {
        Tween.Cancel(m_BgTran.Node);
        Tween.Anchored(m_BgTran.Node, new Vector2(x, 0), seconds, ease, done: done);
    }
}

/// <summary>A star that lights up before the player's eyes when it has been earned.</summary>
public sealed class UIStarAfter : Component
{
    public Image img;
    public Animator ani;

    public void SetLit(bool value)
    {
        if (value && isLit == false)
            ani.Play("Light");
        isLit = value;
        img.SpriteName = value ? UIStatus.STR_STAR01 : UIStatus.STR_STAR02;
    }

    protected override void OnDisabled() => isLit = null;

    // The state that the star has shown since it can be seen; null for none.
    bool? isLit;
}
