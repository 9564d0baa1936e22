using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A place in the squad of test flights. Its buttons go to the ship before and after in the table; between the last and the first
/// the place is empty.
/// </summary>
public sealed class UIShipItem : Component
{
    public ButtonObject btn;
    public Image img;
    public Text txtID;
    public ButtonObject btnPrev;
    public ButtonObject btnNext;

    /// <summary>The ship's place in the table; -1 for none.</summary>
    public int Row { get; private set; }

    public void Init(int row, Action<SHIP_DATA> look)
    {
        btn.fncOnClick = _ =>
        {
            if (Ship is { } ship)
                look(ship);
        };
        btnPrev.fncOnClick = _ => Step(-1);
        btnNext.fncOnClick = _ => Step(1);
        SetDataShip(row);
    }

    static List<SHIP_DATA> Ships => PLAY_DATA.ins.dataShip.list;

    SHIP_DATA? Ship => Ships.ElementAtOrDefault(Row);

    /// <summary>Goes to the next ship. Other grades of the same ship are left out, because they look the same.</summary>
    void Step(int way)
    {
        string? now = Ship?.model;
        int row = Row;
        do
        {
            row += way;
            if (row < -1)
                row = Ships.Count - 1;
            else if (row >= Ships.Count)
                row = -1;
        } while (row >= 0 && Ships[row].model == now);
        SetDataShip(row);
    }

    void SetDataShip(int row)
    {
        // The table may have become shorter since the squad was stored.
        Row = row >= Ships.Count ? 0 : row;
        txtID.Value = Ship is { } ship ? ship.ShipName : Text.Strings("SM_Tool_None");
        img.Sprite = Sprite.Find(Ship is null ? "blank" : Ship.model + "_01");
    }
}
