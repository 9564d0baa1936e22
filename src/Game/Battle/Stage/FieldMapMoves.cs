using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A road through a place: its points, and the parts of the place that come and go on the way.</summary>
public sealed class FieldMapMoves : Component
{
    public Node obj;
    public Node tran;
    public FieldMapMove[] listMove = [];

    /// <summary>The parts of the place that come and go.</summary>
    public Node[] LEVEL_TILE = [];

    /// <summary>For each part, the point from which it is shown.</summary>
    public int[] LEVEL_TILE_VIEW_INDEX = [];

    /// <summary>For each part, the point from which it is hidden.</summary>
    public int[] LEVEL_TILE_HIDE_INDEX = [];

    /// <summary>Makes the points ready to be flown to, and hides their marks.</summary>
    /// <param name="value">The turning speed on the way to points that have none of their own.</param>
    public void InitPlay(float value)
    {
        FindPoints();
        foreach (var point in listMove)
        {
            point.speed = point.SPEED_RATE == 0 ? 1 : point.SPEED_RATE * 0.01f;
            point.rotSpeed = point.ROT_SPEED == 0 ? value : point.ROT_SPEED;
        }
        for (int i = 0; i < LEVEL_TILE.Length; i++)
            LEVEL_TILE[i].SetActive(i == 0);
        obj.SetActive(false);
    }

    /// <summary>Shows and hides the parts of the place.</summary>
    /// <param name="value">The point that is flown to.</param>
    public void UpdateLevelTile(int value)
    {
        int count = Math.Min(LEVEL_TILE.Length, Math.Min(LEVEL_TILE_VIEW_INDEX.Length, LEVEL_TILE_HIDE_INDEX.Length));
        for (int i = 0; i < count; i++)
            if (value >= LEVEL_TILE_HIDE_INDEX[i])
                LEVEL_TILE[i].SetActive(false);
            else if (value >= LEVEL_TILE_VIEW_INDEX[i])
                LEVEL_TILE[i].SetActive(true);
    }

    /// <summary>Takes all points in their order, hidden ones too.</summary>
    internal void FindPoints()
    {
        listMove = [.. tran.GetAllBelow<FieldMapMove>()];
        for (int i = 0; i < listMove.Length; i++)
        {
            listMove[i].index = i;
            listMove[i].moves = this;
        }
        if (listMove.Length > 0)
            listMove[0].CALL_WAVE_INDEX = -1;
    }
}
