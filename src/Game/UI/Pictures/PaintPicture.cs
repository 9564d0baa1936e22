using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A small picture of a ship in one of its paints, cut so that the painted wings are in sight.</summary>
public sealed class PaintPicture : SpriteImageLoader
{
    /// <summary>The place of the whole picture behind its cut, for ships of Solace.</summary>
    public Vector2 posOfSolace;

    /// <summary>The place for ships of Vigil, which have their wings nearer to the nose.</summary>
    public Vector2 posOfVigil;

    public void Show(SHIP_DECAL_DATA paint)
    {
        var ship = PLAY_DATA.ins.dataShip.GetShipDataToGroupID(paint.shipGroupId);
        Rect.Anchored = ship?.type_side == SideType.DarkSide ? posOfVigil : posOfSolace;
        LoadDecal(paint);
    }
}
