using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// The crosshair.
public sealed partial class UIAim
{
    /// <summary>The side that its frames grow along.</summary>
    public enum LOCK_DIR
    {
        NONE,
        WIDTH,
        HEIGHT,
    }

    public Node obj;
    public Rect tran;

    [AllowNull]
    public Group group;

    public UIObject uiTarget;

    [AllowNull]
    public Rect rectTarget2;

    public UIObject uiBeam;

    /// <summary>Where the last shot went.</summary>
    public UIObject uiTarget2;

    /// <summary>The ring of a hit.</summary>
    [AllowNull]
    public UIObject uiDamage;

    /// <summary>From the middle to the last shot, on the canvas.</summary>
    public Vector3 vecTargetPos;

    // Of each style: seconds, sizes, speeds.
    public float AnimationTime;
    public float SizeMin;
    public float SizeRate;
    public LOCK_DIR lockDir;
    public int MoveStart;
    public int MoveEnd;

    /// <summary>0 jumps onto the target.</summary>
    public float MoveSpeed;
    public int MoveDamageStartSize;
    public int MoveDamageSize;
    public float MoveDamageTime;
    public bool IS_DAMAGE_VISIBLE;

    /// <summary>Hits fade in three rings.</summary>
    public bool IS_DAMAGE_VISIBLE_ALPHA;
    public bool IS_ALPHA_MOTION;
    public bool IS_TARGET_MOTION;

    [ToBuild]
    public void InitValue() { }

    [ToBuild]
    public void SetOptionData() { }

    /// <summary>Its target was hit.</summary>
    [ToBuild]
    public void AnimationDamage() { }
}
