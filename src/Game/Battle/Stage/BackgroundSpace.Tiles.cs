using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// Grounds that flow: plain ones, tiles that change on the way, and corridors.
public partial class BackgroundSpace
{
    public readonly record struct ObjectTile(Node obj, Node tran);

    // The depth of a tile, how many are there, and how many of them behind the ship; 0 for the usual.
    public int TILE_DEPTH;
    public int TILE_SHOW_COUNT;
    public int TILE_SHOW_BACK;
    public Node? tranTile;

    /// <summary>Each is named by one letter.</summary>
    public Node[] objTile = [];

    /// <summary>What leads from one kind to another, named by the letters of both.</summary>
    public Node[] objTileMiddle = [];

    /// <summary>The corridor.</summary>
    public Node? tranQuad;

    [Fresh]
    public Dictionary<string, ObjectTile[]> dicTile = [];

    [Fresh]
    public Dictionary<string, ObjectTile[]> dicTileMiddle = [];

    [Fresh]
    public Dictionary<string, int> dicTileIdx = [];

    [Fresh]
    public Dictionary<string, int> dicTileMiddleIdx = [];

    /// <summary>The tiles in the field, the rearmost first, and their names.</summary>
    [Fresh]
    public Node?[] objShowTile = [];

    [Fresh]
    public string[] showTileName = [];
    public Node? tranTileParent;

    [Fresh]
    public Vector3 vecDefaultPos;

    [Fresh]
    public bool is_play;

    // The corridor: pieces across and up, half its width, the height of the lowest piece, and when pieces lose detail, in percent.
    public int SIDE_WIDTH_COUNT;
    public int SIDE_HEIGHT_COUNT;
    public float SIDE_WIDTH_HALF;
    public float SIDE_Y;
    public float LOD_01;
    public float LOD_02;
    public FieldObject? objLandBottom;
    public FieldObject? objLandLeft;
    public FieldObject? objLandRight;
    public FieldObject? templateField;

    /// <summary>Lets the ground flow for a frame.</summary>
    /// <param name="isJustMove">Nothing new comes with it.</param>
    [ToBuild]
    public void UpdateGround(bool isJustMove) { }

    [ToBuild]
    public void DeleteTiles() { }
}
