using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A landmark that drifts by: a wreck, a beacon, a ruin. Its box opens a look inside.</summary>
public sealed class LandObject : FieldObject
{
    public enum LandState
    {
        None,
        BoxShow,

        /// <summary>The ship has the box, and a line leads to the landmark.</summary>
        PlayerLink,
    }

    /// <summary>How fast the box comes near.</summary>
    public float UP_SPEED;
    public Node tranBody;
    public Node m_BoxObj;
    public Node m_BoxTran;
    public Node m_BoxLineObj;
    public Lines m_BoxLine;

    [Fresh]
    public Node? m_TargetTran;

    [Fresh]
    public LandState m_State;

    [Fresh]
    public LANDMARK_DATA? m_Data;

    [ToBuild]
    public override void Init() { }

    [ToBuild]
    public void Show(LANDMARK_DATA data) { }

    [ToBuild]
    public void Hideinit() { }

    [ToBuild]
    public void Hide() { }

    [ToBuild]
    public void UpdateMove() { }

    [ToBuild]
    public void CheckDistance() { }

    [ToBuild]
    public void UpdateLandObject() { }

    [ToBuild]
    public void SetLineColor(float color_r, float color_g, float color_b, float color_a) { }

    [ToBuild]
    public void Fail() { }

    [ToBuild]
    public void UpdateLineAlpha(float value) { }
}
