using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Opens a stage: its name and its missions. Then the display comes, and play begins.</summary>
public sealed class UIStatusModeFront : Component
{
    public Node objFront;

    /// <summary>Only where something is to be defended.</summary>
    public Node objType;
    public Rect rectType;
    public UIObject uiEra;
    public Node objDefence;
    public Text txtDefenceShip;
    public UIObjectTxt uiPlanet;
    public Rect rectFx;
    public ButtonObject btnSkip;
    public Animator ani;
    public UIGameStageInfo stageInfo;
    public Node objMission;
    public Node objWarning;
    public Text txtWarningDesc;
    public Group groupWarning;

    /// <summary>The clip that comes next; empty once it closes.</summary>
    public string aniName = "";

    /// <summary>From when it can be skipped, in the engine's time; -1 for never.</summary>
    public double timeStart = -1;

    /// <summary>Seconds that closing takes.</summary>
    public float timeClose;

    /// <summary>No missions are shown: skipping ends it at once.</summary>
    public bool Is_Skip;
    public Animator? m_ShipHologramAni;
    public UIChallengeLodTitle? m_UIChallengeLodTitle;

    [ToBuild]
    public void Init() { }

    /// <summary>False when nothing is shown: then the caller shows the display and begins.</summary>
    [ToBuild]
    public bool SetMode(bool isStart) => default;

    [ToBuild]
    public void ClickSkip() { }

    [ToBuild]
    public void ShowStartAni() { }

    [ToBuild]
    public void HideSkip() { }

    [ToBuild]
    public void HideFront() { }

    [ToBuild]
    public void ShowUI() { }

    [ToBuild]
    public void ChallengeShowUI() { }

    /// <summary>Shows the display and begins to play.</summary>
    [ToBuild]
    public void ShowUIBase() { }

    [ToBuild]
    public void ShowAlarm(int value) { }

    [ToBuild]
    public void HideAlarm() { }
}
