using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The full description of a ship, whether the player has it or not. The text scrolls over the lower half of the ship.
/// </summary>
public sealed class UILobbyCollectionShipInfo : CollectionScreen
{
    /// <summary>Darkens the ship while text lies over it.</summary>
    public Image dim;
    public CollectionTapes objTapes;
    public UIShipSkills skills;
    public LeaderBuffLine leaderBuff;
    public Rect rectDetailInfo;
    public UIDiagram m_ShipDetailGraph;
    public UIShipDetailSubStats[] subStats = [];

    public override void Init()
    {
        base.Init();
        scroll!.Change.Add(_ => dim.Alpha = Math.Clamp(scroll.Offset.Y / DimAfter, 0, Darkest));
        foreach (var block in subStats)
            block.Init();
        skills.Pressed = static (skill, level, ship) =>
            // For a ship that the player doesn't have, this shows the skill at level 1.
            LobbyManager.ins.uiPopupSkillDetail.Show(skill, Math.Max(level, 1), ship);
    }

    public override void Show() => ShowOrLeave(ShipData);

    /// <param name="isMoveGraph">Whether to scroll to the chart of the ship's strengths.</param>
    public void Show(SHIP_DATA ship, bool isMoveGraph = false)
    {
        base.Show();
        LobbyManager.ins.uiTop.HideTop();
        SetShip(ship);
        float top = -rectDetailInfo.Anchored.Y - rectDetailInfo.Height / 2;
        scroll!.Offset = new(0, isMoveGraph ? top - BelowShip : 0);
    }

    public override void Restore(BeforWindow from) => ShowOrLeave(ShipOf(from) ?? ShipData);

    public override void BackAddBeforeWindow() =>
        PLAY_DATA.ins.AddBeforeWindowMove(new BeforWindow(CURRENT_POPUP, ShipData!.id));

    protected override void HideNext() => LobbyManager.ins.Find<UILobbyCollectionShipList>()?.ShowFrom(ShipData);

    // How far the text scrolls until the ship is darkest, in canvas units.
    const float DimAfter = 300;
    const float Darkest = 0.8f;

    // The room above the chart, in canvas units, so that it doesn't cover the ship.
    const float BelowShip = 200;

    /// <summary>Opens with a ship, or opens the page before if there is none.</summary>
    void ShowOrLeave(SHIP_DATA? ship)
    {
        if (ship is null)
            HideNext();
        else
            Show(ship);
    }

    protected override void SetShip(SHIP_DATA ship)
    {
        base.SetShip(ship);
        var own = NetworkManager.ins.userData.FindShip(ship.id);
        objTapes.SetData(ship);
        skills.SetShip(ship, own);
        leaderBuff.SetData(ship);
        m_ShipDetailGraph.SetShipGraph(ship, isClass: false, delay: 0.5f);
        // The values of ships that the player doesn't have are calculated when they are asked for.
        if (own is null)
            PLAY_DATA.ins.dataTotalAPValue.UpdateValue(ship, null, "");
        foreach (var block in subStats)
            block.SetData(ship, own, own?.Level ?? 1, host: null);
    }
}
