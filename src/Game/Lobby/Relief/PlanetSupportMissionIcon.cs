using Vimra.Engine;
using static Vimra.Game.ReliefMission;

namespace Vimra.Game;

/// <summary>
/// The icon of a mission, over the planet or in the list. It shows the mission's state and follows the clock. Some of its parts
/// may be missing.
/// </summary>
public sealed class PlanetSupportMissionIcon : Component
{
    public Node obj;
    public Image icon;

    /// <summary>The background. Icons in the list have none.</summary>
    public Graphic? imgBg01;

    /// <summary>Shown instead of the background while the mission runs.</summary>
    public Node? objDown;

    /// <summary>Fills while the mission runs.</summary>
    public Image? objTimeMini;
    public Node uiTime;
    public Text txtTime;
    public Node? uiComplete;
    public Node? objPossible;
    public Node? objEff;

    /// <summary>Shown if there is a reward to collect.</summary>
    public Node? objCompleteEff;

    /// <summary>Shown if the mission has become available since the player last looked.</summary>
    public Node? objNewEff;

    /// <summary>The index of the icon's place over the planet.</summary>
    [NotCopied]
    public int pos;

    /// <summary>Whether the icon belongs to the boss.</summary>
    [NotCopied]
    public bool is_boss;

    [NotCopied]
    public Action<ReliefMission>? Pressed;

    /// <summary>The mission that <see cref="SetData"/> has set last.</summary>
    public ReliefMission Mission { get; private set; }

    /// <summary>The colour of the text beside the icon: that of the icon, but plain while the mission can be started.</summary>
    public Color Tint => Color.Named(shownStep is null or Step.Open ? "paper" : ColourOf(shownStep.Value));

    public void SetData(ReliefMission mission)
    {
        Mission = mission;
        shownStep = null;
        obj.SetActive(true);
        UpdateData();
    }

    /// <summary>Updates the icon from the clock. Call <see cref="SetData"/> before.</summary>
    public void UpdateData()
    {
        var step = Mission.Now;
        if (step is Step.Waiting or Step.Running)
            Utility.WriteRemainTime(txtTime, Mission.Left);
        objTimeMini.OrNull()?.Fill = Mission.Share;
        if (shownStep == step)
            return;
        shownStep = step;
        icon.SpriteName = step is Step.Waiting ? "icon/time" : Mission.Icon;
        string colour = ColourOf(step);
        icon.Color = txtTime.Color = Color.Named(colour);
        imgBg01.OrNull()?.Color = Color.Named(colour).WithAlpha(step is Step.Waiting ? WaitingAlpha : 1);
        imgBg01.OrNull()?.SetActive(step is not Step.Running);
        objDown.OrNull()?.SetActive(step is Step.Running);
        objTimeMini.OrNull()?.SetActive(step is Step.Running);
        uiTime.SetActive(step is Step.Waiting or Step.Running);
        uiComplete.OrNull()?.SetActive(step is Step.Done);
        objCompleteEff.OrNull()?.SetActive(step is Step.Done);
        objPossible.OrNull()?.SetActive(step is Step.Open);
        objEff.OrNull()?.SetActive(step is Step.Open);
    }

    public void Click() => Pressed?.Invoke(Mission);

    const float WaitingAlpha = 0.4f;

    static string ColourOf(Step step) =>
        step switch
        {
            Step.Open => "accent",
            Step.Done => "good",
            Step.Running => "paper",
            _ => "dim",
        };

    // The step that the icon shows; null before the first one of a mission.
    Step? shownStep;
}
