/*
 * Fills a ship's card from its data row and the owned ship with the same id, while the selection
 * stays in the screen above, which a click gives the ship's id.
 */
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>One of the player's ships, as a card.</summary>
public sealed class UIHangarCell : UIReuseScrollViewCell<SHIP_DATA>
{
    public Image frame;
    public Image grade;
    public Image kind;
    public Image picture;
    public Node ring;
    public Text txtName;
    public Text txtLevel;

    public override void ResetData()
    {
        var row = m_Data;
        var own = Screen.userData.ShipList[$"{m_Data.id}"];
        frame.SpriteName = $"grade-card-{row.Grade}";
        grade.SpriteName = $"grade-pips-{row.Grade}";
        // Has to come after the sprite is set, as the size is taken from it.
        grade.SetNativeSize();
        kind.SpriteName = PLAY_DATA.ICON_CLASS_S[row.Class];
        picture.SpriteName = PLAY_DATA.ins.dataShip.GetShipIcon(row, NetworkManager.ins.userData);
        txtName.Value = Utility.GetString(row.StringId, PLAY_DATA.ins.strShip, isName: true);
        // Without a flagship this compares with null, so the card shows its level.
        bool isFlagShip = own == Utility.FlagShip?.Own;
        txtLevel.Value = isFlagShip
            ? Text.Strings("SM_Ship_Flagship")
            : Utility.Fill(Text.Strings("SM_Level"), own.Level);
        txtLevel.Color = isFlagShip ? Color.Accent : LobbyManager.ins.uiSideChange.COL_GRAY2;
        ring.SetActive(Screen.m_ShipSelect == m_Data.id);
    }

    public void OnClick() => Screen.SetSelect(m_Data.id);

    /// <summary>
    /// Looked up at each use, so the cell must be below that screen before it is filled or clicked.
    /// </summary>
    UILobbyShipsInfo Screen => GetAbove<UILobbyShipsInfo>()!;
}
