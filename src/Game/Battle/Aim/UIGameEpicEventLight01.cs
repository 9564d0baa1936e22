using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A task in which a way closes around the lead while the lead holds the middle. Once the way is narrow, it is time to fire.
/// </summary>
public sealed class UIGameEpicEventLight01 : Component
{
    public Node obj;

    /// <summary>The left edge of the way.</summary>
    public UIObject uiLeft;
    public UIObject uiRight;

    /// <summary>The crosshair on the lead's line of fire, shown while the player can fire.</summary>
    public UIObject uiGGU;

    /// <summary>The line of fire, shown while the player can fire.</summary>
    public UIObject uiShotLine;
    public Text txtCount;

    [NotCopied]
    public UIGameEpicEvent epicEvent;

    /// <summary>The width of the way; -1 before the task.</summary>
    public float EpicWidth = -1;

    /// <summary>The place of the finger on the canvas a moment ago, while the player can fire.</summary>
    public Vector3 vecPressStart;

    /// <summary>Whether letting go of the screen can fire.</summary>
    public bool isPress;

    /// <summary>Whether the way is opening again.</summary>
    public bool isMotion;

    /// <summary>The time by the main clock since which the player can fire; -1 while that isn't possible.</summary>
    public double StartShot = -1;

    public void Init()
    {
        epicEvent = PlayManager.ins.mgrUI.status.epicEvent;
        obj.SetActive(false);
        UpdateShowGrid(0);
        EpicWidth = -1;
        isPress = isMotion = false;
        StartShot = -1;
    }

    public void Show()
    {
        obj.SetActive(true);
        EpicWidth = epicEvent.WidthMax;
        UpdateLight01();
        Tween.Value(Node, 0, 1, SecondsOfGrid, UpdateShowGrid, delay: 1);
    }

    /// <summary>Shows the grid on the ground, from 0 for none to 1 for all of it. The grid stays until the next battle.</summary>
    public void UpdateShowGrid(float value) => MaterialValues.Global.Set("_GridAlpha", value);

    /// <summary>Moves the way, or lets the player fire. Called each frame.</summary>
    public void UpdateLight01()
    {
        if (PlayManager.ins.player.OrNull() is not { } lead)
            return;
        var ship = lead.tran.Position;
        // Half a unit from the edge the way neither closes nor opens.
        bool isInside = MathF.Abs(ship.X) < EpicWidth / 2 - 0.5f;
        if (!isMotion)
            MoveEdges(ship.X, isInside);
        bool canFire = EpicWidth == epicEvent.WidthMin;
        uiGGU.obj.SetActive(canFire);
        uiShotLine.obj.SetActive(canFire);
        epicEvent.btnShot.SetActive(canFire);
        uiLeft.obj.SetActive(!canFire);
        uiRight.obj.SetActive(!canFire);
        if (canFire)
        {
            uiGGU.rect.Anchored = uiShotLine.rect.Anchored = OnScreen(ship, 0);
            HoldFire();
            return;
        }
        uiRight.rect.Anchored = OnScreen(ship, EpicWidth / 2);
        uiLeft.rect.Anchored = OnScreen(ship, -EpicWidth / 2);
        uiLeft.img.Color = uiRight.img.Color = isInside ? Color.White : PlayManager.ins.uiSideChange.COL_RED;
        StartShot = -1;
        isPress = false;
    }

    /// <summary>Fires when the finger leaves the screen, if it has flicked up.</summary>
    public void TouchPress(bool value)
    {
        if (value || !isPress)
            return;
        isPress = false;
        LookBack();
        // On some quick screens no frame was a sixtieth of a second ago, but one a little later.
        double since = Math.Clamp(Time.RealNow - places[0].Time, ControlManager.ShortestMeasure, FlickTime);
        if (Finger.Y - vecPressStart.Y > FlickUp * since / FlickTime)
            epicEvent.GameClear();
    }

    /// <summary>Sets the width while the way opens again.</summary>
    public void TweenShotDelay(float value) => EpicWidth = value;

    public void EndTween() => isMotion = false;

    /// <summary>How far the finger must go up to fire, on the canvas, within <see cref="FlickTime"/>.</summary>
    const float FlickUp = 20;

    // Seconds
    const double FlickTime = 1 / 60d;

    // Seconds: the grid comes up, the way opens again, and then the ship can close it anew.
    const float SecondsOfGrid = 5;
    const float OpenTime = 0.7f;
    const float RestTime = 0.75f;

    // Speeds are in hundredths of a unit a second.
    const float SpeedUnit = 0.01f;

    /// <summary>Where the finger was in the last frames, and when.</summary>
    readonly List<(double Time, Vector3 Finger)> places = [];

    static Vector3 Finger
    {
        get
        {
            var finger = new Vector3(Input.Pointer, 0);
            PlayManager.ins.mgrCon.ConvertVecScreenTouch(ref finger);
            return finger;
        }
    }

    // Closes the way while the ship is well inside, and opens it while the ship is outside.
    void MoveEdges(float ship, bool isInside)
    {
        if (isInside)
            EpicWidth -= epicEvent.InSpeed * Time.SmoothDelta * SpeedUnit;
        if (MathF.Abs(ship) > EpicWidth / 2)
            EpicWidth += epicEvent.OutSpeed * Time.SmoothDelta * SpeedUnit;
        EpicWidth = MathF.Min(MathF.Max(EpicWidth, epicEvent.WidthMin), epicEvent.WidthMax);
    }

    /// <summary>Lets the player fire for some seconds. Then the way opens again.</summary>
    void HoldFire()
    {
        double now = PlayManager.ins.mgrTime.GetTime();
        if (!isPress)
        {
            StartShot = now;
            epicEvent.btnShot.animator.OrNull()?.Trigger("Bonus_Start");
            places.Clear();
        }
        places.Add((Time.RealNow, Finger));
        LookBack();
        isPress = true;
        if (isMotion || now - StartShot <= epicEvent.ShotTime)
            return;
        isMotion = true;
        Tween.Value(Node, EpicWidth, epicEvent.WidthMax, OpenTime, TweenShotDelay, Ease.OutQuart);
        After(RestTime, EndTween);
    }

    /// <summary>
    /// Finds the finger's place about a sixtieth of a second ago. On quick screens it would have to be quicker if each frame
    /// counted.
    /// </summary>
    void LookBack()
    {
        int last = places.FindLastIndex(static it => Time.RealNow - it.Time >= ControlManager.ShortestMeasure);
        places.RemoveRange(0, Math.Max(0, last));
        vecPressStart = places[0].Finger;
    }

    static Vector2 OnScreen(Vector3 ship, float x)
    {
        var place = ship with { X = x };
        PlayManager.ins.mgrCon.ConvertVecScreen(ref place);
        return new(place.X, 0);
    }
}
