using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// How a ship flies, banks and aims.
public partial class Player
{
    [ToBuild]
    public virtual void UpdateMove() { }

    /// <summary>What the wingmen keep beside.</summary>
    [ToBuild]
    public float GetLeaderPosX() => default;

    [ToBuild]
    public void SetSizeBounds(Node value) { }

    [ToBuild]
    public void SetSize() { }

    /// <summary>Takes the size that the view asks for.</summary>
    [ToBuild]
    public void SetBodySize(float time) { }

    [ToBuild]
    public void SetOriSize() { }

    /// <summary>Rolls while the sky turns.</summary>
    [ToBuild]
    public void SetRotationBg(float rot, float time, int rotType) { }

    // Four points at its sides, for the scanning of landmarks.
    [ToBuild]
    public void SetLandMarkPos(float min, float max) { }

    [ToBuild]
    public Vector3[]? GetPosMinMaxSize(ref Vector3 pos) => default;

    /// <summary>Shows its own crosshair.</summary>
    [ToBuild]
    public void SetAim() { }
}
