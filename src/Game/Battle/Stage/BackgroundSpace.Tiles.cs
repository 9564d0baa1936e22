using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// Grounds that flow: plain ones, and tiles that change on the way. When the ground has come far enough it jumps ahead, and every
// tile takes the place of the one behind it.
public partial class BackgroundSpace
{
    public readonly record struct ObjectTile(Node obj, Node tran);

    /// <summary>The depth of a tile; 0 for the usual one.</summary>
    public int TILE_DEPTH;

    /// <summary>The number of tiles; 0 for the usual one. Files don't count those behind the ship.</summary>
    public int TILE_SHOW_COUNT;

    /// <summary>The number of tiles behind the ship; 0 for the usual one.</summary>
    public int TILE_SHOW_BACK;

    /// <summary>The parent of all tiles.</summary>
    public Node? tranTile;

    /// <summary>The kinds of tiles, each named by one letter.</summary>
    public Node[] objTile = [];

    /// <summary>Tiles that lead from one kind to another, named by the letters of both.</summary>
    public Node[] objTileMiddle = [];

    /// <summary>All copies of a tile, by its name.</summary>
    [NotCopied]
    public Dictionary<string, List<ObjectTile>> dicTile = [];

    /// <summary>The tiles in the field and their names, the rearmost first; null for tiles that can't be seen.</summary>
    [NotCopied]
    public Node?[] objShowTile = [];

    [NotCopied]
    public string[] showTileName = [];

    /// <summary>Carries the ground, so that some tiles lie behind the ship; null until the first tiles are laid.</summary>
    public Node? tranTileParent;

    /// <summary>Where the rearmost tile lies.</summary>
    [NotCopied]
    public Vector3 vecDefaultPos;

    /// <summary>Whether the battle is played. The tiles behind the ship are hidden then.</summary>
    [NotCopied]
    public bool is_play;

    /// <summary>Lets the ground flow for a frame.</summary>
    public void UpdateGround()
    {
        UpdatePassingSpeed();
        MoveClearedRows();
        if (!isInit || tranGround.OrNull() is not { } ground)
            return;
        // While a road leads on, it moves the ground.
        if (mapType == MAP_TYPE.LEVEL && UpdateLevel())
            return;
        var place = ground.LocalPosition;
        if (LOOP_EDIT != -1 && place.Z < LOOP_START)
        {
            place.Z += LOOP_EDIT;
            ground.LocalPosition = place;
            BringNextTile();
        }
        else
            CheckIsPlay();
        place.Z -= Battle.mgrStage.flow_speed * Battle.mgrTime.GetSmoothDeltaTime();
        ground.LocalPosition = place;
    }

    /// <summary>Lays the first tiles, with their enemies. Grounds that don't jump have none.</summary>
    public void SetTile()
    {
        if (LOOP_EDIT == -1)
            return;
        is_play = false;
        if (TILE_DEPTH == 0)
            TILE_DEPTH = UsualTileDepth;
        if (TILE_SHOW_COUNT == 0)
            TILE_SHOW_COUNT = UsualTilesAhead;
        if (TILE_SHOW_BACK == 0)
            TILE_SHOW_BACK = UsualTilesBehind;
        if (tranTileParent == null)
            MoveGroundBack();
        // The number is odd: plain tiles at both ends, and in between plain and connecting tiles in turn.
        TILE_SHOW_COUNT = (TILE_SHOW_COUNT + 1) / 2 * 2 + 1;
        vecDefaultPos = objTile[0].LocalPosition;
        dicTile.Clear();
        foreach (var template in (Node[])[.. objTile, .. objTileMiddle])
        {
            if (!dicTile.TryAdd(template.Name, [new(template, template)]))
                Log.Warning($"{Name} has two tiles \"{template.Name}\".");
            template.SetActive(false);
        }
        objShowTile = new Node?[TILE_SHOW_COUNT];
        showTileName = ChooseTiles();
        for (int i = 0; i < TILE_SHOW_COUNT; i++)
        {
            ShowTile(i, showTileName[i]);
            CreateEnemy(i);
        }
    }

    /// <summary>Moves all tiles on by one place, and chooses the farthest anew.</summary>
    public void SetTileNext()
    {
        string last = showTileName[^1];
        for (int i = 0; i < objShowTile.Length; i++)
            ShowTile(i, i + 1 < objShowTile.Length ? showTileName[i + 1] : NextAfter(last));
        UpdateIsPlay();
    }

    /// <summary>Puts a free tile of this name in its place, still hidden; null if there is no such tile.</summary>
    /// <param name="j">The place among the tiles in the field, from the rearmost.</param>
    public Node? GetTile(string name, int j)
    {
        if (!dicTile.TryGetValue(name, out var all))
        {
            Log.Once(LogKind.Warning, $"{Name} has no tile \"{name}\".");
            return null;
        }
        Node? found = null;
        foreach (var it in all)
            if (!it.obj.IsActive)
            {
                found = it.obj;
                break;
            }
        if (found == null)
        {
            found = all[0].obj.Copy(tranTile);
            found.LocalScale = Vector3.One;
            found.LocalRotation = all[0].tran.LocalRotation;
            found.SetActive(false);
            all.Add(new(found, found));
        }
        found.LocalPosition = new(0, vecDefaultPos.Y, vecDefaultPos.Z - TILE_DEPTH * j);
        return found;
    }

    /// <summary>Brings a kind of tile near, to look at it.</summary>
    /// <param name="value">The number of the kind, from 1.</param>
    public void SetChangeTile(int value)
    {
        if (objTile.Length == 0)
            Log.Warning($"{Name} has no tiles.");
        else if (value > objTile.Length)
            Log.Warning($"{Name} has only {objTile.Length} kinds of tiles.");
        if (value < 1 || value > objTile.Length)
            return;
        string kind = objTile[value - 1].Name;
        // The rearmost plain tile stays, as the next ones connect to it.
        int at = Array.FindIndex(showTileName, 2, static it => !IsConnecting(it));
        if (at < 0)
            return;
        ShowTile(at, kind);
        ShowTile(at - 1, TileBetween(LastKind(showTileName[at - 2]), kind));
        if (at + 2 < showTileName.Length)
            ShowTile(at + 1, TileBetween(kind, FirstKind(showTileName[at + 2])));
        UpdateIsPlay();
    }

    // The usual ground jumps by the depth of a tile, so that each tile takes the place of the next.
    const int UsualTileDepth = 4000;
    const int UsualTilesAhead = 4;
    const int UsualTilesBehind = 5;

    // The number of tiles that may be drawn again because they are of the same kind as the one before.
    const int MostDraws = 21;

    /// <summary>Brings tiles, a landmark and enemies far ahead, after the ground has jumped.</summary>
    void BringNextTile()
    {
        if (objShowTile.Length > 0)
        {
            SetTileNext();
            Battle.mgrLand.LandMarkCreate();
        }
        CreateEnemy(FarthestTile);
    }

    /// <summary>Moves the ground back, so that some tiles lie behind the ship.</summary>
    void MoveGroundBack()
    {
        tranTileParent = new Node("TranTileParent", tranGround!.Parent);
        tranGround.SetParent(tranTileParent);
        tranGround.LocalPosition = Vector3.Zero;
        tranTileParent.LocalPosition = new(0, 0, -TILE_SHOW_BACK * TILE_DEPTH);
        TILE_SHOW_COUNT += TILE_SHOW_BACK;
    }

    /// <summary>Draws the names of the first tiles, so that the same kind seldom comes twice in a row.</summary>
    string[] ChooseTiles()
    {
        var names = new string[TILE_SHOW_COUNT];
        names[0] = objTile[0].Name;
        int drawsLeft = MostDraws;
        for (int i = 2; i < names.Length; i += 2)
        {
            names[i] = AnyTile();
            while (objTile.Length > 1 && names[i] == names[i - 2] && drawsLeft-- > 0)
                names[i] = AnyTile();
        }
        for (int i = 1; i < names.Length; i += 2)
            names[i] = TileBetween(FirstKind(names[i - 1]), FirstKind(names[i + 1]));
        return names;
    }

    string AnyTile() => objTile[PlayManager.Dice.Whole(0, objTile.Length)].Name;

    /// <summary>The name of a tile that may follow this one; after a connecting tile, that is the kind it leads to.</summary>
    string NextAfter(string name) => IsConnecting(name) ? LastKind(name) : TileBetween(name, FirstKind(AnyTile()));

    // A plain tile has the letter of its kind as its name, a connecting one those of the kinds before and behind it.
    static bool IsConnecting(string name) => name.Length > 1;

    static string FirstKind(string name) => name[..1];

    static string LastKind(string name) => name[^1..];

    static string TileBetween(string from, string to) => from == to ? to : from + to;

    void ShowTile(int place, string name)
    {
        objShowTile[place].OrNull()?.SetActive(false);
        var tile = GetTile(name, place);
        tile.OrNull()?.SetActive(true);
        objShowTile[place] = tile;
        showTileName[place] = name;
    }

    void CheckIsPlay()
    {
        if (objShowTile.Length == 0 || Battle.is_play == is_play)
            return;
        is_play = Battle.is_play;
        UpdateIsPlay();
    }

    /// <summary>Hides the tiles behind the ship while the battle is played, and shows them otherwise.</summary>
    void UpdateIsPlay()
    {
        if (BattleRules.Now.IsLesson)
            return;
        for (int i = 0; i < objShowTile.Length; i++)
            if (is_play && i < TILE_SHOW_BACK)
            {
                objShowTile[i].OrNull()?.SetActive(false);
                objShowTile[i] = null;
            }
            else if (objShowTile[i] == null)
                ShowTile(i, showTileName[i]);
    }
}
