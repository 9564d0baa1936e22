using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The previous and the next ship, shown on the hangar's pages instead of the strip of ships.</summary>
public sealed class UIBothSideShipsInfo : Component
{
    public UIBothSideShipInfoIcon leftIcon;
    public UIBothSideShipInfoIcon rightIcon;

    /// <param name="click">Called with the id of the pressed ship.</param>
    public void Init(Action<int> click) =>
        leftIcon.fncClick = rightIcon.fncClick = ship =>
        {
            // A ship that the player doesn't build is passed: the next press leads beyond it.
            SetData(all, ship);
            click(ship);
        };

    /// <param name="ships">The ids of the ships in the strip's order.</param>
    public void SetData(List<int> ships, int shownShip)
    {
        all = ships;
        int at = ships.IndexOf(shownShip);
        leftIcon.SetData(at > 0 ? ships[at - 1] : 0);
        rightIcon.SetData(at + 1 < ships.Count ? ships[at + 1] : 0);
    }

    List<int> all = [];
}

/// <summary>The pilot of a neighbouring ship, with a dot if the ship can be upgraded.</summary>
public sealed class UIBothSideShipInfoIcon : Component
{
    public Image imgPilot;
    public Node objBubble;
    public Action<int>? fncClick;

    /// <param name="ship">The ship's id; 0 for none.</param>
    public void SetData(int ship)
    {
        index = ship;
        Node.SetActive(ship > 0);
        if (!PLAY_DATA.ins.dataShip.dic.TryGetValue(ship, out var row))
            return;
        imgPilot.Sprite = UIModelThumbs.PilotIcon(row.UserIcon);
        // On a visit, too: it tells of the player's own ship of this kind.
        objBubble.SetActive(PLAY_DATA.ins.alram.GetShipUpgradeInfo($"{ship}")?.IsUpgrade() == true);
    }

    public void ClickIcon() => fncClick?.Invoke(index);

    int index;
}
