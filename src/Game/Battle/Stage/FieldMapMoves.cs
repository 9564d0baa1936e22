using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A road through a place: its points, and the parts of the place that come and go on the way.</summary>
public sealed class FieldMapMoves : Component
{
    public Node obj;
    public Node tran;
    public FieldMapMove[] listMove = [];

    // Each part is there from one point until before another.
    public Node[] LEVEL_TILE = [];
    public int[] LEVEL_TILE_VIEW_INDEX = [];
    public int[] LEVEL_TILE_HIDE_INDEX = [];

    [ToBuild]
    public void InitPlay(float value) { }

    [ToBuild]
    public void UpdateLevelTile(int value) { }
}
