using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A way that closes around the lead ship while it holds the middle; once it is narrow, it is time to fire.</summary>
public sealed class UIGameEpicEventLight01 : Component
{
    public Node obj;
    public UIObject uiLeft;
    public UIObject uiRight;

    // Shown while it can fire.
    public UIObject uiGGU;
    public UIObject uiShotLine;
    public Text txtCount;

    [Fresh]
    public UIGameEpicEvent epicEvent;

    /// <summary>How wide the way is; -1 before.</summary>
    public float EpicWidth = -1;
    public Vector3 vecPressStart;

    /// <summary>Letting go can fire.</summary>
    public bool isPress;

    /// <summary>The way is opening again.</summary>
    public bool isMotion;

    /// <summary>Main clock: since when it can fire; -1 while it can't.</summary>
    public double StartShot = -1;

    [ToBuild]
    public void Init() { }

    [ToBuild]
    public void Show() { }

    [ToBuild]
    public void UpdateLight01() { }

    [ToBuild]
    public void TouchPress(bool value) { }

    [ToBuild]
    public void UpdateShowGrid(float value) { }

    [ToBuild]
    public void TweenShotDelay(float value) { }

    [ToBuild]
    public void EndTween() { }
}
