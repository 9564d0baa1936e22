using System.Numerics;
using System.Runtime.CompilerServices;
using ACT = Vimra.Game.Enemy.ACT;

namespace Vimra.Game;

/// <summary>
/// The paths of the chosen enemy: their numbers, the chosen point, and all changes of points. Acts with the same number share a
/// path, and so all changes to it.
/// </summary>
public sealed class UIToolViewMove
{
    /// <summary>The acts that have paths. A flight past a boss only has a path for the first.</summary>
    public static readonly ACT[] Acts = [ACT.INTRO, ACT.BATTLE, ACT.OUTTRO, ACT.RETURN];

    /// <summary>How places are rounded while they are dragged: 0 to hundredths, 1 to whole metres, 2 to tenths.</summary>
    public int edit_type;

    /// <summary>The place from which all points are measured.</summary>
    public Vector3 Origin;

    /// <summary>The place to which the enemy returns, measured from <see cref="Origin"/>.</summary>
    public Vector3 ReturnPlace;

    /// <summary>The camera in use, one of <see cref="FieldCamera"/>.</summary>
    public int Camera;

    /// <summary>Whether the flight of the squad past a boss is edited.</summary>
    public bool IsFlight;

    /// <summary>The act whose path new points go to.</summary>
    public ACT act_add { get; private set; } = ACT.NONE;

    /// <summary>The chosen point on it; -1 for none.</summary>
    public int Chosen { get; private set; } = -1;

    public EditedPaths Paths { get; } = new();

    /// <summary>Raised when another point or path has been chosen.</summary>
    public event Action? Selected;

    /// <summary>Raised when a point has been added to the end of a path. It is the chosen one then.</summary>
    public event Action? Appended;

    /// <summary>The number of an act's path; below 1 for none.</summary>
    public int this[ACT act]
    {
        get => numbers[(int)act];
        set => numbers[(int)act] = value;
    }

    public IReadOnlyList<POINT> Points(ACT act) => act > ACT.NONE ? EditedPaths.Points(this[act]) : [];

    /// <summary>The place at which an act's path begins, before its first point.</summary>
    public Vector3 Begin(ACT act) =>
        act != ACT.OUTTRO ? default
        : Points(ACT.BATTLE) is [.., var last] ? last.vec
        : ReturnPlace;

    /// <summary>Whether an act's path is flown from its last point to its first.</summary>
    public bool IsBackward(ACT act) => !IsFlight && act is ACT.INTRO or ACT.RETURN;

    /// <summary>The curve on which the way to a point is drawn.</summary>
    public BeizerPoint Curve(POINT it) => curves.GetValue(it, static _ => new());

    public POINT? Point => Points(act_add).ElementAtOrDefault(Chosen);

    public void Choose(ACT act, int index)
    {
        act_add = act;
        Chosen = Math.Clamp(index, -1, Points(act).Count - 1);
        Selected?.Invoke();
    }

    public Vector3 ToWorld(POINT point) => ToWorld(point.vec + Origin);

    /// <summary>Turns a place in the field into one in the world. On a flight past a boss, the whole place moves.</summary>
    public static Vector3 ToWorld(Vector3 place)
    {
        Utility.SetLocaltoWorld(ref place);
        return place;
    }

    /// <summary>Turns a place in the world into that of a point.</summary>
    public Vector3 FromWorld(Vector3 place)
    {
        var boss = PlayManager.ins.mgrBoss;
        return (boss.HasPath ? boss.stage.tranStage.ToLocal(place) : place) - Origin;
    }

    /// <summary>Adds a point to the chosen path, at a distance from the last one. False if the path has no number yet.</summary>
    public bool AddPoint(float far)
    {
        if (!EditedPaths.IsPathNumber(this[act_add]))
            return false;
        var (last, before) = Ends(act_add);
        var way = last - before;
        way = Vector3.Normalize(way.LengthSquared() > 1e-6f ? way : Anywhere());
        int at = Points(act_add).Count;
        Paths.Insert(this[act_add], at, Round(last + way * far));
        Choose(act_add, at);
        Appended?.Invoke();
        return true;
    }

    /// <summary>
    /// Adds a point beside the chosen one, half way to its neighbour: to the one before on paths on which enemies come or return,
    /// and to the next one on all others.
    /// </summary>
    public void AddBeside(float far)
    {
        var points = Points(act_add);
        if (Point is not { } point)
            return;
        bool goesBefore = act_add is ACT.INTRO or ACT.RETURN;
        if (!goesBefore && Chosen == points.Count - 1)
        {
            if (far > 0)
                AddPoint(far);
            return;
        }
        var other =
            !goesBefore ? points[Chosen + 1].vec
            : Chosen > 0 ? points[Chosen - 1].vec
            : Begin(act_add);
        int at = goesBefore ? Chosen : Chosen + 1;
        Paths.Insert(this[act_add], at, Round((point.vec + other) / 2));
        Choose(act_add, at);
    }

    /// <summary>Adds a point to an act's path, at a place in the world. False if the path has no number yet.</summary>
    public bool AddAt(ACT act, int at, Vector3 place)
    {
        if (!EditedPaths.IsPathNumber(this[act]))
            return false;
        at = Math.Clamp(at, 0, Points(act).Count);
        Paths.Insert(this[act], at, Round(FromWorld(place)));
        Choose(act, at);
        return true;
    }

    public void DeletePoint()
    {
        if (Point is null)
            return;
        Paths.Remove(this[act_add], Chosen);
        Choose(act_add, -1);
    }

    /// <summary>
    /// Drags the chosen point to a place. Unless places are rounded to metres or tenths, it stays exactly where it is in directions
    /// in which it isn't dragged.
    /// </summary>
    public void Pull(Vector3 place)
    {
        if (Point is not { } point)
            return;
        var goal = Round(place);
        for (int axis = 0; axis < 3; axis++)
            if (edit_type == 0 && MathF.Abs(place[axis] - point.vec[axis]) < Unmoved)
                goal[axis] = point.vec[axis];
        Move(goal);
    }

    /// <summary>Moves the chosen point.</summary>
    public void Move(Vector3 place)
    {
        if (Point is not { } point || point.vec == place)
            return;
        point.vec = place;
        Paths.Touch();
    }

    public Vector3 Round(Vector3 place)
    {
        float partsOfMetre = edit_type switch
        {
            1 => 1,
            2 => 10,
            _ => Finest,
        };
        return Round(place, partsOfMetre);
    }

    /// <summary>Turns all paths of the enemy about its own place. A path that several acts share turns once.</summary>
    public void Rotate(Vector3 axis, float degrees)
    {
        var turn = Quaternion.CreateFromAxisAngle(axis, degrees * MathF.PI / 180);
        ForAll(it => Vector3.Transform(it, turn));
    }

    /// <summary>Mirrors all paths of the enemy at the upright plane of this x.</summary>
    public void MirrorAll(float x) => ForAll(it => it with { X = 2 * (x - Origin.X) - it.X });

    /// <summary>Mirrors the chosen path in one direction: 0 for x, 1 for y, 2 for z.</summary>
    public void Mirror(int axis)
    {
        foreach (var it in Points(act_add))
            it.vec[axis] = -it.vec[axis];
        Paths.Touch();
    }

    // The file has places in hundredths of a metre.
    const float Finest = 100;

    // Places that are found through a camera are no more exact than this.
    const float Unmoved = 0.002f;

    readonly ConditionalWeakTable<POINT, BeizerPoint> curves = [];

    // The numbers of the paths, by their acts.
    readonly int[] numbers = new int[(int)ACT.MAX];

    void ForAll(Func<Vector3, Vector3> how)
    {
        foreach (int path in Acts.Select(it => this[it]).Distinct())
        foreach (var it in EditedPaths.Points(path))
            it.vec = Round(how(it.vec), Finest);
        Paths.Touch();
    }

    static Vector3 Round(Vector3 place, float partsOfMetre) => Vector3.Round(place * partsOfMetre) / partsOfMetre;

    /// <summary>A random direction for the first point of all, within the plane that the camera in use shows.</summary>
    Vector3 Anywhere()
    {
        return Camera switch
        {
            FieldCamera.Top => new Vector3(Side(), 0, Side()),
            FieldCamera.Side => new Vector3(0, Side(), Side()),
            FieldCamera.Front => new Vector3(Side(), Side(), 0),
            _ => new Vector3(Side(), Side(), Side()),
        };

        static int Side() => PlayManager.Dice.Whole(0, 2) * 2 - 1;
    }

    /// <summary>The last place of a path, and the one before it.</summary>
    (Vector3 Last, Vector3 Before) Ends(ACT act)
    {
        var points = Points(act);
        if (points.Count >= 2)
            return (points[^1].vec, points[^2].vec);
        if (points.Count == 1)
            return (points[0].vec, Begin(act));
        var battle = Points(ACT.BATTLE);
        if (act == ACT.OUTTRO && battle.Count > 0)
            return (battle[^1].vec, battle.Count > 1 ? battle[^2].vec : default);
        // The path of the fight goes on in the direction in which the enemy arrives.
        if (act == ACT.BATTLE && Points(ACT.INTRO) is [var arrival, ..])
            return (default, arrival.vec);
        return (Begin(act), Begin(act));
    }
}
