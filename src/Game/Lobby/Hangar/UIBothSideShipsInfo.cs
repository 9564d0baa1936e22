using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The ships before and after the one on show, where the strip has made room for a page.</summary>
public sealed class UIBothSideShipsInfo : Component
{
    public UIBothSideShipInfoIcon leftIcon;
    public UIBothSideShipInfoIcon rightIcon;

    /// <param name="click">Told the ship that is pressed.</param>
    public void Init(Action<int> click) => leftIcon.fncClick = rightIcon.fncClick = click;

    /// <param name="ships">Those that can be shown, in their order.</param>
    public void SetData(List<int> ships, int shown)
    {
        int at = ships.IndexOf(shown);
        leftIcon.SetData(at > 0 ? ships[at - 1] : 0);
        rightIcon.SetData(at >= 0 && at + 1 < ships.Count ? ships[at + 1] : 0);
    }
}

/// <summary>The pilot of a neighbouring ship, with a dot when something can be done for it.</summary>
public sealed class UIBothSideShipInfoIcon : Component
{
    public Image imgPilot;
    public Node objBubble;
    public Action<int>? fncClick;

    /// <param name="ship">0 for none.</param>
    public void SetData(int ship)
    {
        index = ship;
        Node.SetActive(ship > 0);
        if (!PLAY_DATA.ins.dataShip.dic.TryGetValue(ship, out var row))
            return;
        imgPilot.Sprite = UIModelThumbs.Current?.GetSpritePilot(PLAY_DATA.ins.resPilotIcons.NameOf(row.UserIcon));
        objBubble.SetActive(PLAY_DATA.ins.alram.GetShipUpgradeInfo($"{ship}")?.IsUpgrade() == true);
    }

    public void ClickIcon() => fncClick?.Invoke(index);

    int index;
}
