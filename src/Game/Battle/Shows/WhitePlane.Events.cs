using Vimra.Engine;

namespace Vimra.Game;

// What the clips call: the same for the leader and the ships in the second and third place.
public sealed partial class WhitePlane
{
    // The wings.
    [ClipEvent, ToBuild]
    public void OpenWing() { }

    [ClipEvent, ToBuild]
    public void OpenWingShip2() { }

    [ClipEvent, ToBuild]
    public void OpenWingShip3() { }

    [ClipEvent, ToBuild]
    public void CloseWing() { }

    [ClipEvent, ToBuild]
    public void CloseWingShip2() { }

    [ClipEvent, ToBuild]
    public void CloseWingShip3() { }

    // A state of the ship, if it has it.
    [ClipEvent, ToBuild]
    public void EventPlay() { }

    [ClipEvent, ToBuild]
    public void EventPlayShip2() { }

    [ClipEvent, ToBuild]
    public void EventPlayShip3() { }

    [ClipEvent, ToBuild]
    public void EventPlay1() { }

    [ClipEvent, ToBuild]
    public void EventPlay1Ship2() { }

    [ClipEvent, ToBuild]
    public void EventPlay1Ship3() { }

    [ClipEvent, ToBuild]
    public void EventPlay2() { }

    [ClipEvent, ToBuild]
    public void EventPlay2Ship2() { }

    [ClipEvent, ToBuild]
    public void EventPlay2Ship3() { }

    [ClipEvent, ToBuild]
    public void EventPlayString(string value) { }

    [ClipEvent, ToBuild]
    public void EventPlayStringShip2(string value) { }

    [ClipEvent, ToBuild]
    public void EventPlayStringShip3(string value) { }

    // Whether it sways.
    [ClipEvent, ToBuild]
    public void IdleStop() { }

    [ClipEvent, ToBuild]
    public void IdleStop2() { }

    [ClipEvent, ToBuild]
    public void IdleStop3() { }

    [ClipEvent, ToBuild]
    public void IdleStopAll() { }

    [ClipEvent, ToBuild]
    public void IdlePlay() { }

    [ClipEvent, ToBuild]
    public void IdlePlay2() { }

    [ClipEvent, ToBuild]
    public void IdlePlay3() { }

    [ClipEvent, ToBuild]
    public void IdlePlayAll() { }

    /// <summary>One thing keeps turning towards another: "SHIP_CAMERA_2", the last being its speed.</summary>
    [ClipEvent, ToBuild]
    public void LookAt_LOOK_TARGET_SPEED(string value) { }

    [ClipEvent, ToBuild]
    public void EndLookAt(string value) { }

    /// <summary>Swings a thing to and fro: "CAMERA_0.5_15" takes half a second for 15 degrees.</summary>
    [ClipEvent, ToBuild]
    public void Shake_OBJECT_SPEED_DEGREE(string value) { }

    [ClipEvent, ToBuild]
    public void EndShake(string value) { }

    [ClipEvent, ToBuild]
    public void StopFirstShake() { }

    /// <summary>The wings stay closed when the intro ends.</summary>
    [ClipEvent, ToBuild]
    public void NotCodeWing() { }
}
