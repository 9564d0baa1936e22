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

    /// <summary>Percent; 0 for 100.</summary>
    public int SPEED_RATE;
    public float ROT_SPEED;
    public Vector3 VEC_CAM_ROT;

    /// <summary>How the ship lies while it can't be steered.</summary>
    public Vector3 VEC_SHIP_ROT;
    public float CAM_MOVE_Z;
    public bool IS_CONTROL_LOCK;

    // How far ship and camera may go aside; 0 for as before.
    public int MOVE_MAX;
    public int MOVE_CAM_MAX;

    /// <summary>-1 for none.</summary>
    public int CALL_WAVE_INDEX = -1;

    /// <summary>The manoeuvre that begins here.</summary>
    public string CALL_ANI = "";
    public bool IS_END_GAME;
    public bool IS_END_MOVE;
    public int index;
    public Node obj;
    public Node tran;
    public FieldMapMoves? moves;
    public float speed = 1;
    public float rotSpeed;
    public float ICON_SIZE = 1;

    [ToBuild]
    public void UpdateLines() { }
}
