namespace Vimra.Game;

/// <summary>
/// The allies that answer a call in battle if the player has none of their own: ships like those of the ship table.
/// </summary>
public class SHIP_FOR_DUMMY_DATA_LIST : DataClassParent
{
    public List<SHIP_DATA> m_ShipList = [];

    protected override void Load()
    {
        m_ShipList = TableReader.Read<SHIP_DATA>("ShipForDummyData");
        // Without a model a ship can't be shown.
        m_ShipList.RemoveAll(it => it.model.Length == 0);
        foreach (var ship in m_ShipList)
            ship.Finish();
    }
}

public partial class PLAY_DATA
{
    [Table(114)]
    public SHIP_FOR_DUMMY_DATA_LIST dataShipForDummy = new();
}
