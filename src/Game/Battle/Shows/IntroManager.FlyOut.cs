using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// The departure of the squad, which clips of leaving.xml or a script call.
public sealed partial class IntroManager
{
    /// <summary>Gathers the squad around the lead.</summary>
    /// <param name="isFriend">Whether the companion comes, too.</param>
    public void CallShip(bool isFriend)
    {
        Lead.tranAct.LocalRotation = Quaternion.Identity;
        if (!is_WingManCall)
            Gather(isFriend);
        is_WingManCall = true;
        m_EndPosition = Lead.tran.LocalPosition with { Z = FarAway };
    }

    /// <summary>Gathers all ships and sends them off.</summary>
    [ClipEvent]
    public void ShowClearMissionAni()
    {
        CallShip(isFriend: true);
        // The ships need a second to gather.
        After(1.01f, EndIntro);
    }

    /// <summary>Moves the camera back, so that all ships are seen.</summary>
    [ClipEvent]
    public void SeeAll(float depth) =>
        Tween.Move(Battle.mgrCam.objCamStage, new Vector3(0, 0, -depth), 1.4f, Ease.InOutSine);

    /// <summary>Sends the ships to the enemy that the mission is about, or far away.</summary>
    public void EndIntro()
    {
        var goal = m_MissionData is { } mission
            ? Battle.mgrEnemy.GetActiveEnemy(Utility.ToId(mission.Value)).OrNull()
            : null;
        foreach (var ship in objClearAnis)
            if (goal is null)
                Tween.Move(ship, m_EndPosition, FlightTime, Ease.InQuint);
            else
                FlyTo(ship, goal.tran.Position);
        Battle.mgrStage.SetFlowSpeed((int)Battle.mgrStage.flow_speed / 2);
        is_WingManCall = false;
    }

    /// <summary>Lets the lead leave alone, at full speed.</summary>
    [ClipEvent]
    public void PlayHyperSpaceSuccess()
    {
        // First the camera comes to the lead, from aside.
        Tween.Move(Battle.mgrCam.objCamStageLook, Lead.tran.Position, TurnTime, Ease.InOutQuart);
        var turned = Battle.mgrCam.objCamStageLook.LocalEuler with { Y = 10 };
        Tween.Rotate(Battle.mgrCam.objCamStageLook, turned, TurnTime, Ease.InOutQuart);
        Tween.Move(Battle.mgrCam.objCamStage, new Vector3(0, 0, -100), TurnTime, Ease.InOutQuart);
        After(TurnTime, AniWingClose);
        After(TurnTime, BoosterOn);
        Tween.Move(Lead.tran, Lead.tran.LocalPosition + new Vector3(0, 0, 5000), 1, Ease.OutQuart, delay: 2.3f);
        // The lead is nearly out of sight by then.
        After(3, HideOutro);
    }

    /// <summary>Seconds in which the camera comes to a lead that leaves alone.</summary>
    const float TurnTime = 1;

    /// <summary>Seconds in which the frame closes around the last picture.</summary>
    const float WindowTime = 0.7f;

    /// <summary>Seconds in which the ships fly away.</summary>
    const float FlightTime = 5;

    /// <summary>The depth that they fly to, out of sight.</summary>
    const float FarAway = 10000;

    void Gather(bool isFriend)
    {
        objClearAnis.Clear();
        objClearAnis.Add(Lead.obj);
        if (isFriend && Battle.playerFriend.OrNull() is { data.hp: > 0 } friend)
        {
            CallToEnd(friend);
            friend.tran.LocalPosition = Lead.tran.LocalPosition with { Z = 0 };
            objClearAnis.Add(friend.obj);
        }
        int place = 0;
        foreach (var ship in OtherLeads())
        {
            CallToEnd(ship);
            ship.IntroMotionClearGame(place++);
            objClearAnis.Add(ship.obj);
        }
        // A script can also gather them during the fight, while the lead flies where it likes.
        if (!Battle.is_endWave)
            return;
        // Since the victory the lead has been on its way to the middle of the picture. The others go along: beside it, one of
        // them would be cut off.
        float aside = LeadPlace.X - Lead.tran.LocalPosition.X;
        foreach (var ship in objClearAnis)
            if (ship != Lead.obj)
                Tween.X(ship, ship.LocalPosition.X + aside, EndPoseTime, Ease.InOutQuart);
    }

    static void FlyTo(Node ship, Vector3 goal)
    {
        var before = ship.LocalRotation;
        ship.LookAt(goal);
        var turned = ship.LocalEuler;
        ship.LocalRotation = before;
        Tween.Move(ship, ship.Parent is { } above ? above.ToLocal(goal) : goal, FlightTime, Ease.InQuint);
        Tween.Rotate(ship, turned, FlightTime, Ease.OutCubic);
    }

    void AniWingClose() => Lead.shipModel.OrNull()?.PlayBody(ShipClips.WingClose);

    void BoosterOn() => Lead.shipModel.OrNull()?.SetParticleSize(2);

    /// <summary>Closes the frame around the last picture, then opens the result.</summary>
    void HideOutro()
    {
        HideOutFrame(WindowTime);
        After(WindowTime - AlmostOpen, EndOutro);
    }

    // The frame stays until the result covers the battle, which would flash up in between.
    void EndOutro() => Battle.mgrUI.uiresult.Show(introType == INTROY_TYPE.OUTRO_SUCCESS);
}
