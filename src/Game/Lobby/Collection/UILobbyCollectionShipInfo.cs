using Vimra.Engine;

namespace Vimra.Game;

/// <summary>All about one ship of the collection, whether the player has it or not. It scrolls over the lower half of the ship.</summary>
public sealed class UILobbyCollectionShipInfo : CollectionScreen
{
    /// <summary>Darkens the ship while words lie over it.</summary>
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
            // Of a ship that nobody has built it tells how it begins.
            LobbyManager.ins.uiPopupSkillDetail.Show(skill, Math.Max(level, 1), ship);
    }

    public override void Show() => Show(ShipData);

    /// <param name="ship">Without one the page before comes.</param>
    /// <param name="isMoveGraph">Scrolls to the ship's strengths.</param>
    public void Show(SHIP_DATA? ship, bool isMoveGraph = false)
    {
        if (ship is null)
        {
            HideNext();
            return;
        }
        base.Show();
        SetShip(ship);
        float top = -rectDetailInfo.Anchored.Y - rectDetailInfo.Height / 2;
        scroll!.Offset = new(0, isMoveGraph ? top - BelowShip : 0);
    }

    public override void Restore(BeforWindow from) => Show(ShipOf(from) ?? ShipData);

    public override void BackAddBeforeWindow() =>
        PLAY_DATA.ins.AddBeforeWindowMove(new BeforWindow(CURRENT_POPUP, ShipData!.id));

    protected override void HideNext() => LobbyManager.ins.Find<UILobbyCollectionShipList>()?.ShowFrom(ShipData);

    // Canvas units on the way to full darkness.
    const float DimAfter = 300;
    const float Darkest = 0.8f;

    // The chart stays clear of the ship.
    const float BelowShip = 200;

    protected override void SetShip(SHIP_DATA ship)
    {
        base.SetShip(ship);
        var own = NetworkManager.ins.userData.ShipList.GetValueOrDefault($"{ship.id}");
        objTapes.SetData(ship);
        skills.SetShip(ship, own);
        leaderBuff.SetData(ship);
        m_ShipDetailGraph.SetShipGraph(ship, isClass: false, delay: 0.5f);
        foreach (var block in subStats)
            block.SetData(ship, own, own?.Level ?? 1, host: null);
    }
}
