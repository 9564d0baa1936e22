using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A row of small buttons with the paints of a ship, shown while the ship is looked at alone. A pressed paint is seen at once,
/// and applied when the row closes.
/// </summary>
public sealed class UILobbyShipDecal : Component
{
    /// <summary>One button for each paint. Its objAni is the lock.</summary>
    public ButtonObject[] btns;
    public PaintPicture[] imgDecals;

    /// <summary>Shown under the chosen paint.</summary>
    public Image[] imgLine;

    public void Init()
    {
        for (int i = 0; i < btns.Length; i++)
        {
            int place = i;
            btns[i].btn.Click.Add(() => ClickDecal(place));
        }
    }

    /// <summary>Shows the paints of one of the player's ships; none if the player doesn't have the ship.</summary>
    public void SetShipData(SHIP_DATA ship)
    {
        ApplyChoice();
        var own = NetworkManager.ins.userData.FindShip(ship.id);
        view_ship = ship;
        listData = own is null ? [] : [.. ShipPaints.Of(ship).Reverse().Take(btns.Length)];
        server_cur = view_cur = own is null ? null : ShipPaints.On(own);
        for (int i = 0; i < btns.Length; i++)
        {
            btns[i].SetActive(i < listData.Length);
            if (i >= listData.Length)
                continue;
            btns[i].objAni!.SetActive(!IsOwned(listData[i]));
            imgDecals[i].Show(listData[i]);
        }
        RefreshSelect();
    }

    /// <param name="place">The index of the pressed button.</param>
    public void ClickDecal(int place)
    {
        var decal = listData[place];
        if (!IsOwned(decal))
            return;
        view_cur = decal;
        RefreshSelect();
        ShipPaints.Show(view_ship, decal);
    }

    protected override void OnDisabled() => ApplyChoice();

    SHIP_DATA? view_ship;

    /// <summary>The paints in the order of their buttons.</summary>
    SHIP_DECAL_DATA[] listData = [];

    /// <summary>The paint that the ship has on the server.</summary>
    SHIP_DECAL_DATA? server_cur;

    /// <summary>The paint that the player sees.</summary>
    SHIP_DECAL_DATA? view_cur;

    static bool IsOwned(SHIP_DECAL_DATA decal) => NetworkManager.ins.userData.DecalList.Contains($"{decal.itemId}");

    void RefreshSelect()
    {
        for (int i = 0; i < listData.Length; i++)
            imgLine[i].SetActive(listData[i] == view_cur);
    }

    /// <summary>Asks the server to apply the chosen paint, if the ship doesn't have it yet.</summary>
    void ApplyChoice()
    {
        if (view_cur is not { } decal || decal == server_cur || view_ship is not { } ship)
            return;
        var before = server_cur;
        server_cur = decal;
        ShipPaints.Change(ship, before, decal)?.OnLost = () => ShipPaints.Show(ship, before);
    }
}
