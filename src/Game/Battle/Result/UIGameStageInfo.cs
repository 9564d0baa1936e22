using Vimra.Engine;

namespace Vimra.Game;

/// <summary>What a stage is called and which stars it has: at its start, in the pause, and at its end.</summary>
public sealed class UIGameStageInfo : Component
{
    public Node obj;
    public Text? txtTitle;
    public Text? txtTitleSub;
    public UILabel? labelDesc;
    public Text? txtMissionTitle;
    public UIGameResultMission[] missions = [];

    /// <summary>The panel has opened.</summary>
    public Action? fncFinish;

    /// <summary>The lights of stars: earned now, or before.</summary>
    public Node? objNewMissionFX;
    public Node? objOldMissionFX;

    [ClipEvent, ToBuild]
    public void FinishAnimation() { }

    /// <param name="isResult">Shows what the server has counted, not how far each star has come.</param>
    [ToBuild]
    public void RefreshData(bool isResult) { }
}
