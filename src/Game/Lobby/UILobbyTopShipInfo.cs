using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The heading of a screen about one of the player's ships, with its side, era, class and pilot, and a button to its description.
/// </summary>
public sealed class UILobbyTopShipInfo : Component
{
    /// <summary>The mark of side and era.</summary>
    public Image imgEra;
    public Image m_ShipClassIcon;
    public Text m_ShipClass;
    public SpriteImageLoader imgLoaderPilot;
    public Text txtPilotName;
    public Text txtShipName;
    public ButtonObject btnMore;

    /// <summary>The ship on show; null before the first one.</summary>
    [NotCopied]
    public SHIP_DATA? data;

    /// <summary>The ship's id in the table; -1 while nothing is shown.</summary>
    [NotCopied]
    public int shipIndex = -1;

    public void Init()
    {
        btnMore.btn.Click.Add(ClickMore);
        btnMore.obj.SetActive(Service<IShipDetail>.Found is not null);
        imgLoaderPilot.side_delete = true;
    }

    /// <param name="valueIndex">The ship's key in the account. If there is no such ship, nothing changes.</param>
    public void SetData(string valueIndex)
    {
        var tables = PLAY_DATA.ins;
        if (tables.dataShip.GetShipListIndex(valueIndex, NetworkManager.ins.userData) is not { } ship)
            return;
        data = ship;
        shipIndex = ship.id;
        imgLoaderPilot.ShowPilot(ship);
        var sprites = UIModelThumbs.Current;
        imgEra.Sprite = sprites?.GetPlayLobbySpriteFormAndClassMark(ship.Era_Type, ship.type_side);
        txtPilotName.Value = ship.PilotName;
        txtShipName.Value = ship.ShipName;
        if (ship.Class <= 0)
            return;
        m_ShipClassIcon.Sprite = sprites?.GetUIPlayLobbySprite(PLAY_DATA.ICON_CLASS_S[ship.Class]);
        m_ShipClass.Value = Utility.GetShipClassName(ship.Class);
    }

    protected override void OnDisabled() => shipIndex = -1;

    void ClickMore()
    {
        if (data is { } ship)
            Service<IShipDetail>.Found?.Show(ship, isOwned: true);
    }
}
