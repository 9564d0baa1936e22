using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A point of a road. Its settings hold while it is flown to.</summary>
public sealed class FieldMapMove : Component
{
    public enum ROT_SPPED_TYPE
    {
        SPEED_RATE,

        /// <summary>Nothing turns on the way there.</summary>
        LOCK,
    }

    public ROT_SPPED_TYPE ROTATION_TYPE;

    /// <summary>The speed on the way there, in percent of the stage's; 0 for 100.</summary>
    public int SPEED_RATE;

    /// <summary>The turning speed on the way there; 0 for that of the place.</summary>
    public float ROT_SPEED;

    /// <summary>The angles to which the camera turns.</summary>
    public Vector3 VEC_CAM_ROT;

    /// <summary>How the ship lies while it can't be steered.</summary>
    public Vector3 VEC_SHIP_ROT;

    /// <summary>How far the point at which the camera looks lies beyond its usual place.</summary>
    public float CAM_MOVE_Z;

    /// <summary>Whether the ship can't be steered on the way there.</summary>
    public bool IS_CONTROL_LOCK;

    /// <summary>The whole width in which the ship flies; 0 for as before.</summary>
    public int MOVE_MAX;

    /// <summary>The whole width in which the camera follows; 0 for as before.</summary>
    public int MOVE_CAM_MAX;

    /// <summary>The number of the wave that comes as the ship sets off to this point; -1 for none.</summary>
    public int CALL_WAVE_INDEX = -1;

    /// <summary>The manoeuvre that begins here; empty for none.</summary>
    public string CALL_ANI = "";

    /// <summary>Whether the battle is won here.</summary>
    public bool IS_END_GAME;

    /// <summary>Whether the ship halts here until the fight is over.</summary>
    public bool IS_END_MOVE;

    /// <summary>The place among the points of the road.</summary>
    public int index;
    public Node obj;
    public Node tran;

    [NotCopied]
    public FieldMapMoves? moves;

    /// <summary>The factor on the speed, from SPEED_RATE.</summary>
    public float speed = 1;

    /// <summary>The turning speed, from ROT_SPEED or that of the place.</summary>
    public float rotSpeed;

    /// <summary>Numbers all points of the road anew. Each looks back to the one before.</summary>
    public void UpdateLines()
    {
        if (moves == null)
            CheckMoves();
        if (moves == null)
            return;
        moves.FindPoints();
        for (int i = 0; i < moves.listMove.Length; i++)
        {
            moves.listMove[i].Name = $"MapMove{i}";
            if (i > 0)
                moves.listMove[i].tran.LookAt(moves.listMove[i - 1].tran.Position);
        }
    }

    /// <summary>Finds the road, if it isn't known yet.</summary>
    public void CheckMoves() => moves = moves.OrNull() ?? GetAbove<FieldMapMoves>();

    // Tools for developers who make roads.

    /// <summary>Adds a point behind this one, a little further on.</summary>
    public void AddMove()
    {
        CheckMoves();
        var added = Node.Copy(this, tran.Parent);
        added.CALL_WAVE_INDEX = -1;
        added.Node.Order = Node.Order + 1;
        float step = 3 * tran.LocalScale.X;
        if (index == 0)
            added.tran.LocalPosition += Vector3.UnitZ * step;
        else
        {
            added.tran.LookAt(moves!.listMove[index - 1].tran.Position);
            added.tran.Position -= added.tran.Forward * step;
        }
        UpdateLines();
    }

    /// <summary>Removes this point, unless it is the first.</summary>
    public void DeleteMove()
    {
        if (index == 0)
            return;
        World.Destroy(Node);
        moves.OrNull()?.FindPoints();
    }

    /// <summary>Lets the ship turn evenly from an earlier point to this one.</summary>
    /// <param name="value">That point; 0 for the last one before at which the ship lies askew.</param>
    public void SetShipRotation(int value)
    {
        CheckMoves();
        var all = moves!.listMove;
        for (int i = index - 1; value == 0 && i > 0; i--)
            if (all[i].VEC_SHIP_ROT != Vector3.Zero)
                value = i;
        var from = all[value].VEC_SHIP_ROT;
        var turn = VEC_SHIP_ROT - from;
        float whole = 0;
        float flown = 0;
        for (int i = value; i < index; i++)
            whole += WayFrom(i);
        for (int i = value + 1; i < index; i++)
        {
            flown += WayFrom(i - 1);
            all[i].VEC_SHIP_ROT = from + turn * (whole > 0 ? flown / whole : 1);
        }

        float WayFrom(int point) => Vector3.Distance(all[point].tran.Position, all[point + 1].tran.Position);
    }
}
