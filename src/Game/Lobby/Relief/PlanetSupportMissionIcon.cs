using Vimra.Engine;
using static Vimra.Game.ReliefMission;

namespace Vimra.Game;

/// <summary>
/// A mission in the picture or in the list: open, running, over, or still to come. It follows the clock by itself; its parts may be
/// missing.
/// </summary>
public sealed class PlanetSupportMissionIcon : Component
{
    public Node obj;
    public Image icon;

    // Its ground, which the list does without.
    public Graphic? imgBg01;
    public Node? objDown;

    /// <summary>Fills while time runs.</summary>
    public Image? objTimeMini;
    public Node uiTime;
    public Text txtTime;
    public Node? uiComplete;
    public Node? objPossible;
    public Node? objEff;

    /// <summary>Something can be taken.</summary>
    public Node? objCompleteEff;

    /// <summary>It had to be waited for, and has come.</summary>
    public Node? objNewEff;

    /// <summary>Where it hangs over the planet.</summary>
    [Fresh]
    public int pos;

    /// <summary>It hangs on what has to be fought.</summary>
    [Fresh]
    public bool is_boss;

    [Fresh]
    public Action<ReliefMission>? Pressed;

    public ReliefMission Mission { get; private set; }

    /// <summary>What the list tells beside it.</summary>
    public Color Tint =>
        Color.Named(
            shown is Step.Waiting ? "dim"
            : shown is Step.Done ? "good"
            : "paper"
        );

    public void SetData(ReliefMission mission, bool isNew)
    {
        Mission = mission;
        shown = null;
        objNewEff.OrNull()?.SetActive(isNew);
        icon.SpriteName = mission.Icon;
        obj.SetActive(true);
        UpdateData();
    }

    /// <summary>Brings it to what the clock says.</summary>
    public void UpdateData()
    {
        if (Mission.Row is null)
            return;
        var step = Mission.Now;
        if (step is Step.Waiting or Step.Running)
            Utility.WriteRemainTime(txtTime, Mission.Left);
        objTimeMini.OrNull()?.Fill = Mission.Share;
        if (shown == step)
            return;
        shown = step;
        string colour =
            step is Step.Open ? "accent"
            : step is Step.Done ? "good"
            : step is Step.Running ? "paper"
            : "dim";
        icon.Color = txtTime.Color = Color.Named(colour);
        imgBg01.OrNull()?.Color = Color.Named(colour).WithAlpha(step is Step.Waiting ? 0.4f : 1);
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

    Step? shown;
}
