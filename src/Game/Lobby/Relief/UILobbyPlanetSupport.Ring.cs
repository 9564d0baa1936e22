using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// The turning of the ring: it follows the finger, slows down, and stops with a planet in front.
public sealed partial class UILobbyPlanetSupport
{
    /// <summary>Covers the picture and receives the presses.</summary>
    public ButtonObject btnPlane;

    /// <summary>The ring of planets; null while another place is shown.</summary>
    [NotCopied]
    public LobbyPlanetSupport? spacePlanet;

    /// <summary>Handles the start and the end of a press on the ring or on a button beside it.</summary>
    /// <param name="value">True at the start of the press, false at its end.</param>
    public void PressPlaneType(bool value, bool isbtn)
    {
        if (spacePlanet.OrNull() is not { } ring)
            return;
        isPressPlanet = value;
        var at = Canvas.FromScreen(Input.Pointer);
        if (value)
        {
            Tween.Cancel(ring.tranRot);
            vecDragStart = vecClickStart = at;
            // A press slows down a spinning ring.
            rot_power *= LeftByPress;
            return;
        }
        ResetAutoTime();
        if (Vector2.Distance(at, vecClickStart) >= TapReach)
        {
            // A vertical pull hardly turns the ring, so the planet in front stays.
            if (MathF.Abs(rot_power) < Trembling)
                TurnToNearest();
            else
                ring.hitPlanet = null;
        }
        else if (!isbtn && ring.At(Input.Pointer).OrNull() is { } planet)
            MovePlanet(planet.idx);
        else if (!isbtn && rot_power == 0)
            // A ring that was on its way to a planet goes on there. One that was turning by itself stops at the nearest planet.
            MovePlanet(ring.hitPlanet == null ? ring.GetCurrentPos() : cur);
    }

    /// <summary>Turns to the next planet (1) or the previous one (-1).</summary>
    public void Step(int by)
    {
        ResetAutoTime();
        // Count from cur, because a finger that slips on the button may have turned the ring a little.
        if (spacePlanet.OrNull() is { } ring)
            MovePlanet((cur + by + ring.Planets.Length) % ring.Planets.Length);
    }

    /// <summary>Restarts the time until the ring turns by itself.</summary>
    public void ResetAutoTime() => auto_rot_time = Time.Now + AutoSeconds;

    // The distance that a finger may move during a tap, in units of the canvas.
    const float TapReach = 5;

    // All speeds are in degrees per second. The highest one that a pull can give:
    const float MostPower = 200;

    // The speed that a pull adds for each unit of the canvas.
    const float PowerOfPull = 0.5f;

    // The speed below which the ring turns to the nearest planet.
    const float StopPower = 0.8f;

    // The speed at which the ring turns by itself.
    const float AutoSpeed = 1;

    // The speed below which a pull counts as vertical.
    const float Trembling = 3;

    // The share of the speed that a press on the spinning ring leaves.
    const float LeftByPress = 0.1f;

    // The rates at which the ring loses its speed, per second: under the finger, and without it.
    const float HeldBrake = 3;
    const float FreeBrake = 1;

    // The seconds after a press in which the ring doesn't turn to the nearest planet yet.
    const float PauseAfterPress = 1;

    // The seconds for the turn to the nearest planet.
    const float NearestSeconds = 0.5f;

    // The seconds for each degree of other turns, and their limits.
    const float SecondsPerDegree = 0.015f;
    const float ShortestTurn = 0.2f;
    const float LongestTurn = 1.3f;
    const float PanelSeconds = 0.35f;

    bool isPressPlanet;

    // The position of the finger in the last frame, and at the start of the press.
    Vector2 vecDragStart;
    Vector2 vecClickStart;

    // The speed that the player has given the ring, in degrees per second.
    float rot_power;

    // The time from which the ring turns by itself.
    double auto_rot_time;

    /// <summary>
    /// The index of the planet that was turned to the front last. While the ring turns freely, another one may be there.
    /// </summary>
    int cur;

    static float AutoSeconds => PLAY_DATA.ins.dataSystem.GetValue("PlanetSupport_PlanetAutoTime", 10);

    /// <summary>Whether a guide is under way. The planet in front then stays there.</summary>
    static bool IsGuided => Service<ILobbyTutorials>.Found?.IsUnderWay == true;

    void InitRing() => btnPlane.fncPress = PressPlane;

    void TurnToNearest()
    {
        if (spacePlanet.OrNull() is { } ring)
            MovePlanet(ring.GetCurrentPos(), NearestSeconds);
    }

    void PressPlane(bool value)
    {
        if (!IsGuided)
            PressPlaneType(value, isbtn: false);
    }

    void BeginRing()
    {
        spacePlanet = Space.Node.GetBelow<LobbyPlanetSupport>();
        isPressPlanet = false;
        rot_power = 0;
        ResetAutoTime();
        if (spacePlanet.OrNull() is not { } ring)
            return;
        ring.SetPlanetDim();
        ring.hitPlanet = null;
        MovePlanet(Math.Clamp(cur, 0, ring.Planets.Length - 1), 0);
    }

    /// <summary>Turns the ring. Called each frame.</summary>
    /// <param name="isNextSecond">Whether a new second has begun, in which the panels are updated.</param>
    void UpdateRing(bool isNextSecond)
    {
        if (spacePlanet.OrNull() is not { } ring)
            return;
        if (isPressPlanet)
        {
            var at = Canvas.FromScreen(Input.Pointer);
            rot_power = Math.Clamp(rot_power + (vecDragStart.X - at.X) * PowerOfPull, -MostPower, MostPower);
            vecDragStart = at;
        }
        if (rot_power != 0)
            SetRotPower(isPressPlanet ? HeldBrake : FreeBrake);
        float speed = rot_power;
        // The ring must not turn while a popup is open.
        if (UIPopupBase.All.Count > 0)
            ResetAutoTime();
        if (!isPressPlanet && Time.Now > auto_rot_time && !IsGuided)
        {
            ring.hitPlanet = null;
            speed += AutoSpeed;
        }
        if (speed != 0)
            ring.tranRot.TurnBy(new(0, speed * Time.SmoothDelta, 0));
        ring.UpdatePlanet();
        ShowPanels(ring.hitPlanet != null);
        if (isNextSecond)
            psPlanetList.UpdateList();
    }

    /// <summary>Slows down the ring, and turns it to the nearest planet when it hardly moves any more.</summary>
    /// <param name="brake">The rate at which the speed is lost, per second.</param>
    void SetRotPower(float brake)
    {
        rot_power -= rot_power * Math.Min(1, Time.SmoothDelta * brake);
        double lastPress = auto_rot_time - AutoSeconds;
        if (MathF.Abs(rot_power) < StopPower && !isPressPlanet && Time.Now >= lastPress + PauseAfterPress)
            TurnToNearest();
    }

    /// <summary>Turns the ring until a planet is in front, and shows the panels for that planet.</summary>
    /// <param name="value">The planet's index on the ring.</param>
    /// <param name="vSpeed">The seconds that the turn takes; null to choose them by the distance.</param>
    void MovePlanet(int value, float? vSpeed = null)
    {
        var ring = spacePlanet!;
        bool isNew = ring.hitPlanet != ring.Planets[value];
        rot_power = 0;
        cur = value;
        ring.hitPlanet = ring.Planets[value];
        if (isNew)
            ShowName(ring.hitPlanet.data);
        psPlanetList.SetCurPlanetExplan(isNew);
        psPlanetList.UpdateList();
        Tween.Cancel(ring.tranRot);
        float to = value * ring.rot_degree,
            way = MathF.Abs(MathF.IEEERemainder(to - ring.tranRot.LocalEuler.Y, 360));
        float seconds = vSpeed ?? Math.Clamp(way * SecondsPerDegree, ShortestTurn, LongestTurn);
        Tween.Rotate(ring.tranRot, new(0, to, 0), seconds, Ease.OutQuart);
    }

    void ShowName(PLANET_SUPPORT_DATA planet)
    {
        txtPlanetName.Value = ReliefSeason.NameOf(planet);
        txtPlanetNameE.Value = ReliefSeason.EnglishNameOf(planet);
        // This restarts the animation.
        canvasPlanet.SetActive(false);
        canvasPlanet.SetActive(true);
    }

    /// <summary>Shows the panels of the planet in front, or hides them if there is none.</summary>
    void ShowPanels(bool isThere)
    {
        if (psPlanetList.btnNext.Node.IsActive == isThere)
            return;
        psPlanetList.btnNext.SetActive(isThere);
        psPlanetList.btnPrev.SetActive(isThere);
        foreach (var it in (Group[])[canvasPlanet, psPlanetList.groupPlanet])
        {
            Tween.Cancel(it.Node);
            Tween.Alpha(it, isThere ? 1 : 0, PanelSeconds);
            it.TakesPresses = isThere;
        }
        if (!isThere)
            psPlanetList.UpdateList();
    }
}
