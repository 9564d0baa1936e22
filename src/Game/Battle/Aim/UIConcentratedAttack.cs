using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>An enemy takes aim at the lead ship, then fires into a square that follows it: time to leave. It decides about no hit.</summary>
public sealed class UIConcentratedAttack : Component
{
    public Color colCenterAim = Color.White;
    public Color colOutAim = Color.White;
    public Node obj;
    public Rect rect;
    public Group cvgWarning;

    // Taking aim: rings that close, and an arrow that runs down a row of dots.
    public Rect rectAimming;
    public Rect rectOutAim;
    public Rect rectOutAimArrow;
    public Rect rectOutAimImg;
    public Rect rectCenterAim;

    // Firing: the square, its edges and the time that is left.
    public Rect rectShoot;
    public Rect rectCenter;
    public Rect rectCenterImgAim;
    public Rect rectLeft;
    public Rect rectRight;
    public PolygonGraphic polygonEdge;
    public PolygonGraphic polygonFiled;
    public Image imgLeftTimer;
    public Image imgRightTimer;
    public Image imgCenterTimer;
    public Rect rectCrosshair;
    public Rect rectArrowGroup;
    public UIAlphaObject objCrosshairAni;
    public UIAlphaObject objCrosshairAimAni;
    public UIAlphaObject objCenterAni;
    public UIAlphaObject objCenterEdgeAni;

    /// <summary>How much larger the crosshair begins its pulse.</summary>
    public Vector2 vecSize;

    [ToBuild]
    public void Init() { }

    /// <param name="aimmingTime">Milliseconds.</param>
    /// <param name="warningColorChangeTimePercent">Of that time, when it turns red.</param>
    [ToBuild]
    public IEnumerator<Wait> Aimming(float aimmingTime, float ammingSpeed, float warningColorChangeTimePercent)
    {
        yield break;
    }

    [ToBuild]
    public void SetArrow(float flowTime) { }

    /// <param name="shootingTime">Seconds.</param>
    /// <param name="shootingRange">How wide the square is.</param>
    [ToBuild]
    public IEnumerator<Wait> ShootStart(float shootingTime, float shootingRange)
    {
        yield break;
    }

    [ToBuild]
    public IEnumerator<Wait> SetCenterAni(bool isStart)
    {
        yield break;
    }

    /// <param name="position">In the battle.</param>
    [ToBuild]
    public void CrosshairMove(Vector3 position) { }

    /// <summary>A pulse until the next shot arrives, in so many seconds.</summary>
    [ToBuild]
    public void CrosshairObjectAni(float time) { }

    [ToBuild]
    public IEnumerator<Wait> UpdateAnim()
    {
        yield break;
    }

    [ToBuild]
    public void EndConcentrateAttack() { }

    [ToBuild]
    public void SoundPause() { }

    [ToBuild]
    public void SoundUnPause() { }

    [ToBuild]
    public IEnumerator<Wait> WarningBlink(float warningTime)
    {
        yield break;
    }
}
