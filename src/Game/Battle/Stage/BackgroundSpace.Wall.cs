using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// Corridors: a floor with walls at both sides, built once from single pieces.
public partial class BackgroundSpace
{
    /// <summary>The number of pieces across the floor.</summary>
    public int SIDE_WIDTH_COUNT;

    /// <summary>The number of pieces up each wall.</summary>
    public int SIDE_HEIGHT_COUNT;

    /// <summary>Half of the corridor's width; 0 for as wide as the floor.</summary>
    public float SIDE_WIDTH_HALF;

    /// <summary>The height of the lowest pieces of the walls.</summary>
    public float SIDE_Y;
    public FieldObject? objLandBottom;
    public FieldObject? objLandLeft;
    public FieldObject? objLandRight;

    /// <summary>An empty stretch of the corridor.</summary>
    public FieldObject? templateField;

    /// <summary>The whole corridor.</summary>
    public Node? tranQuad;

    /// <summary>Builds the corridor, and limits the flight to its width.</summary>
    public void CreateLandObject()
    {
        if (objLandBottom == null || objLandLeft == null || objLandRight == null || templateField == null)
        {
            Log.Warning($"{Name} lacks pieces of its corridor.");
            return;
        }
        tranQuad = templateField.Node.Parent!;
        tranQuad.LocalPosition = new(tranQuad.LocalPosition.X, FirstHeight, FirstDepth);
        ReadOnlySpan<Node> templates = [objLandBottom, objLandLeft, objLandRight, templateField];
        foreach (var template in templates)
            template.SetActive(true);
        // The floor has the dim light of scenery, as the ships are seen against it.
        objLandBottom.Node.SetLayers(Layers.Number(Scenery));
        ChooseWidth(Piece * objLandBottom.Node.LocalScale.X);
        var stretch = Empty(templateField, tranQuad);
        LayFloor(objLandBottom, stretch);
        BuildWalls(objLandLeft, objLandRight, stretch);
        LineUp(stretch, templateField, Piece * objLandBottom.Node.LocalScale.Z);
        foreach (var template in templates)
            template.SetActive(false);
    }

    /// <summary>Keeps a place between the walls, unless it is above them.</summary>
    public Vector3 Between(Vector3 place)
    {
        if (mapType != MAP_TYPE.WALL || place.Y > OverWalls)
            return place;
        float edge = SIDE_WIDTH_HALF - BesideWalls;
        return place with { X = Math.Clamp(place.X, -edge, edge) };
    }

    /// <summary>The length of a piece that isn't scaled.</summary>
    const float Piece = 40;

    // The place of the first stretch, far ahead of the squad.
    const float FirstHeight = 590;
    const float FirstDepth = 3200;

    // How much more room ships have than the point that the camera looks at.
    const float RoomBeyondCamera = 30;

    // The height from which ships may fly over the walls, and the distance that they keep from the walls below it.
    const float OverWalls = 80;
    const float BesideWalls = 8;

    const int StretchesInBlock = 10;
    const int Blocks = 5;

    /// <summary>
    /// Makes the corridor as wide as its floor, if its file names no width, and keeps ships and camera in the middle of it.
    /// </summary>
    /// <param name="piece">The width of a piece of the floor.</param>
    void ChooseWidth(float piece)
    {
        if (SIDE_WIDTH_HALF == 0)
            SIDE_WIDTH_HALF = SIDE_WIDTH_COUNT * piece / 2;
        Battle.mgrCon.MAX_FLY_X = SIDE_WIDTH_HALF + RoomBeyondCamera;
        Battle.mgrCon.MAX_CAM_X = SIDE_WIDTH_HALF;
    }

    void LayFloor(Node piece, Node stretch)
    {
        // The pieces are square, so that their depth is also their distance across the floor.
        float distance = Piece * piece.LocalScale.Z;
        float middle = (SIDE_WIDTH_COUNT - 1) / 2f;
        for (int i = 0; i < SIDE_WIDTH_COUNT; i++)
            Place(piece, stretch, new((i - middle) * distance, 0, 0));
    }

    /// <summary>Builds both walls of a stretch, at the edges that <see cref="ChooseWidth"/> has set.</summary>
    void BuildWalls(Node left, Node right, Node stretch)
    {
        for (int i = 0; i < SIDE_HEIGHT_COUNT; i++)
        {
            Place(left, stretch, new(SIDE_WIDTH_HALF, i * Piece * left.LocalScale.Y + SIDE_Y, 0));
            Place(right, stretch, new(-SIDE_WIDTH_HALF, i * Piece * right.LocalScale.Y + SIDE_Y, 0));
        }
    }

    /// <summary>Makes the whole corridor from copies of one stretch: first a block of them, then copies of the block.</summary>
    void LineUp(Node stretch, Node emptyStretch, float length)
    {
        var block = Empty(emptyStretch, tranQuad!);
        for (int i = 0; i < StretchesInBlock; i++)
        {
            var it = i == 0 ? stretch : stretch.Copy();
            Put(it, block, new(0, 0, -i * length));
            // Every second one lies the other way round, so that the eye finds no pattern.
            if (i >= 2 && i % 2 == 0)
                it.LocalEuler = new(0, 180, 0);
        }
        for (int i = 1; i < Blocks; i++)
            Put(block.Copy(), tranQuad!, new(0, 0, -i * length * StretchesInBlock));
    }

    static Node Empty(Node template, Node below)
    {
        var it = template.Copy();
        Put(it, below, Vector3.Zero);
        return it;
    }

    static void Put(Node it, Node below, Vector3 place)
    {
        it.SetParent(below, keepPlace: false);
        it.LocalPosition = place;
        it.LocalRotation = Quaternion.Identity;
        it.LocalScale = Vector3.One;
    }

    static void Place(Node template, Node below, Vector3 place) => template.Copy(below).LocalPosition = place;
}
