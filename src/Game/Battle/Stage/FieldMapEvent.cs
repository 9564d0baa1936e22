using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A mark in a place.</summary>
public sealed class FieldMapEvent : Component
{
    public enum EVT_TYPE
    {
        ROTATION,
    }

    public Node obj;
    public Node tran;
    public EVT_TYPE evtType;

    /// <summary>The angles to which something turns at the mark.</summary>
    public Vector3 rotDir;
}
