using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// The events that the clips call. They are the same for the lead and for the ships in the second and third place.
public sealed partial class WhitePlane
{
    /// <summary>Lets the ships grow to the size in which they fly, while the camera moves away.</summary>
    [ClipEvent]
    public void GrowShips()
    {
        foreach (var ship in Battle.list_player)
            ship.OrNull()?.SetBodySize(SecondsToGrow);
    }

    // Open and close the wings of a ship.
    [ClipEvent]
    public void OpenWing() => Lead.OrNull()?.PlayIntro();

    [ClipEvent]
    public void OpenWingShip2() => player2.OrNull()?.PlayIntro();

    [ClipEvent]
    public void OpenWingShip3() => player3.OrNull()?.PlayIntro();

    [ClipEvent]
    public void CloseWing() => Play(Lead, ShipClips.WingClose);

    [ClipEvent]
    public void CloseWingShip2() => Play(player2, ShipClips.WingClose);

    [ClipEvent]
    public void CloseWingShip3() => Play(player3, ShipClips.WingClose);

    /// <summary>Shows the ground from which the ships take off, and lets them stand on it.</summary>
    [ClipEvent]
    public void SetIntroLand()
    {
        Battle.mgrStage.bgSpace.OrNull()?.ShowLanding();
        foreach (var ship in Lent)
        {
            ship.objBody.LocalPosition = Vector3.Zero;
            ship.shipModel.OrNull()?.StandOn(ship.tran);
        }
    }

    /// <summary>Folds the legs on which the ships have stood.</summary>
    [ClipEvent]
    public void FoldGear()
    {
        foreach (var ship in Lent)
            Play(ship, ShipClips.GearUp);
    }

    /// <summary>Shows the place of the battle again, because the ships have left the ground.</summary>
    [ClipEvent]
    public void EndIntroLand()
    {
        Battle.mgrStage.bgSpace.OrNull()?.HideLanding();
        foreach (var ship in Lent)
        {
            ship.tran.LocalPosition = Vector3.Zero;
            ship.shipModel.OrNull()?.objLanding.OrNull()?.SetActive(false);
        }
    }

    // Play an animation of the ship, if it has it.
    [ClipEvent]
    public void EventPlay() => Play(Lead, "EventPlay");

    [ClipEvent]
    public void EventPlayShip2() => Play(player2, "EventPlay");

    [ClipEvent]
    public void EventPlayShip3() => Play(player3, "EventPlay");

    [ClipEvent]
    public void EventPlay1() => Play(Lead, "EventPlay1");

    [ClipEvent]
    public void EventPlay1Ship2() => Play(player2, "EventPlay1");

    [ClipEvent]
    public void EventPlay1Ship3() => Play(player3, "EventPlay1");

    [ClipEvent]
    public void EventPlay2() => Play(Lead, "EventPlay2");

    [ClipEvent]
    public void EventPlay2Ship2() => Play(player2, "EventPlay2");

    [ClipEvent]
    public void EventPlay2Ship3() => Play(player3, "EventPlay2");

    [ClipEvent]
    public void EventPlayString(string value) => Play(Lead, value);

    [ClipEvent]
    public void EventPlayStringShip2(string value) => Play(player2, value);

    [ClipEvent]
    public void EventPlayStringShip3(string value) => Play(player3, value);

    // Stop the swaying of the ships, and start it again.
    [ClipEvent]
    public void IdleStop() => StopSwaying(Lead);

    [ClipEvent]
    public void IdleStop2() => StopSwaying(player2);

    [ClipEvent]
    public void IdleStop3() => StopSwaying(player3);

    [ClipEvent]
    public void IdleStopAll()
    {
        IdleStop();
        IdleStop2();
        IdleStop3();
    }

    [ClipEvent]
    public void IdlePlay() => Lead.OrNull()?.RefreshAutoY();

    [ClipEvent]
    public void IdlePlay2() => player2.OrNull()?.RefreshAutoY();

    [ClipEvent]
    public void IdlePlay3() => player3.OrNull()?.RefreshAutoY();

    [ClipEvent]
    public void IdlePlayAll()
    {
        IdlePlay();
        IdlePlay2();
        IdlePlay3();
    }

    /// <summary>Lets one node keep turning towards another: "SHIP_CAMERA_2", where the last part is the speed.</summary>
    [ClipEvent]
    public void LookAt_LOOK_TARGET_SPEED(string value) => looks.Add(value);

    [ClipEvent]
    public void EndLookAt(string value) => looks.End(value);

    /// <summary>Swings a node to and fro: "CAMERA_0.5_15" takes half a second for 15 degrees.</summary>
    [ClipEvent]
    public void Shake_OBJECT_SPEED_DEGREE(string value)
    {
        if (
            value.Split('_') is not [var key, var speed, var degree, ..]
            || FindObject(key, is_look: true).OrNull() is not { } swung
        )
        {
            Log.Warning($"\"{value}\" should be a thing of the show, seconds and degrees.");
            return;
        }
        new MotionShake(swung, Utility.ToNumber(degree), Utility.ToNumber(speed)).Start();
    }

    [ClipEvent]
    public void EndShake(string value) => Tween.Cancel(FindObject(value, is_look: true));

    [ClipEvent]
    public void StopFirstShake() => StopSwaying(Lead);

    /// <summary>Keeps the intro from opening the wings, for clips that do it themselves.</summary>
    [ClipEvent]
    public void NotCodeWing() => PLAY_DATA.ins.IS_CODE_WING = false;

    const float SecondsToGrow = 1.3f;

    static Player? Lead => PlayManager.ins.OrNull()?.player;

    /// <summary>The ships that stand in the places of the intro.</summary>
    IEnumerable<Player> Lent
    {
        get
        {
            foreach (var ship in (Player?[])[Lead, player2, player3])
                if (ship != null)
                    yield return ship;
        }
    }

    static void Play(Player? ship, string state) => ship.OrNull()?.shipModel.OrNull()?.PlayBody(state);

    static void StopSwaying(Player? ship) => Tween.Cancel(ship.OrNull()?.objBody);
}
