using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Tells about the ship on show: its name, its pilot, its strengths, its power and grade. A press on the name or the strengths
/// tells more.
/// </summary>
public sealed class UILobbyShipNameInfo : Component
{
    public SpriteImageLoader? m_ImgLoaderPilot;
    public UIDiagram? m_ShipGraph;
    public Text m_ShipName;
    public Text m_PilotName;
    public Text m_ShipClass;
    public Image m_ShipClassIcon;

    /// <summary>The mark of side and era.</summary>
    public Image imgSide;
    public Stars m_ObjGrade;

    /// <summary>The power of the player's own ship; hidden for others.</summary>
    public Node m_ObjAP;
    public Text m_TxtAP;

    /// <summary>The level of the player's own ship.</summary>
    public Text? txtLV;
    public ButtonObject? m_BtnShipDetail;

    /// <param name="detail">Called to tell everything about the ship; null if the name can't be pressed.</param>
    public void SetShipInfo(SHIP_DATA shipdata, Action<SHIP_DATA>? detail = null)
    {
        var sprites = UIModelThumbs.Current;
        m_ShipName.Value = shipdata.ShipName;
        m_PilotName.Value = shipdata.PilotName;
        m_ShipClass.Value = Utility.GetShipClassName(shipdata.Class);
        m_ShipClassIcon.SpriteName = Utility.GetShipClassSmallIcon(shipdata.Class);
        m_ImgLoaderPilot.OrNull()?.ShowPilot(shipdata);
        m_ShipGraph.OrNull()?.SetShipGraph(shipdata);
        imgSide.Sprite = sprites?.GetSpriteCardSideMark(shipdata.Era_Type, shipdata.type_side, isSmall: false);
        m_ObjGrade.SetShip(shipdata);
        var own = NetworkManager.ins.userData.FindShip(shipdata.id);
        m_ObjAP.SetActive(own is not null);
        m_TxtAP.Value = $"{own?.AP:#,0}";
        txtLV.OrNull()?.SetActive(own is not null);
        txtLV.OrNull()?.Value = $"· {ShipCard.LevelOf(own)}";
        if (m_BtnShipDetail == null)
            return;
        m_BtnShipDetail.btn.IsInteractable = detail is not null;
        m_BtnShipDetail.fncOnClick = _ => detail?.Invoke(shipdata);
        if (detail is not null)
            m_ShipGraph.OrNull()?.SetButtonFun(() => detail(shipdata));
    }
}
