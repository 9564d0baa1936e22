using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// Where a point of the route names a clip, that clip flies ships and camera to the next point, while the route stands still. For
// that time the models of the ships hang in a rig that the clip moves. The ships themselves stay where they are.
public partial class BossStage
{
    /// <summary>The camera of the rig for ships and place.</summary>
    public Camera camBossStage;

    /// <summary>The camera of the rig for the background.</summary>
    public Camera camBossBg;

    /// <summary>The parent of these cameras. It is switched on during a clip, in place of the battle's own camera.</summary>
    public Node objStageCamera;

    /// <summary>The rig that plays the manoeuvres.</summary>
    public GameEndAni? aniState;

    /// <summary>The clips of the rig for flights around bosses.</summary>
    public ClipSet? aniconBoss;

    /// <summary>The clips of the rig for epic stages.</summary>
    public ClipSet? aniconEpic;

    /// <summary>The place of the rig.</summary>
    public Node tranAni;

    /// <summary>The node that a clip moves like the camera.</summary>
    public Node tranLevelCam;

    /// <summary>The node that a clip moves like the lead. Below it hang the two pivots, and then the lead's model.</summary>
    public Node tranLevelShip;

    /// <summary>Begins where the lead's model is while the ship rests in the middle: see <see cref="vecModelPos"/>.</summary>
    public Node tranLevelShipPivot;

    /// <summary>Carries the lead's model. Clips can turn it about the model's place.</summary>
    public Node tranLevelShipPivot02;

    /// <summary>The moment at which the clip is over; -1 while there is none.</summary>
    [NotCopied]
    public double aniEndTime = -1;

    /// <summary>The place of the resting ship's model, in the coordinates of <see cref="tranLevelShip"/>.</summary>
    [NotCopied]
    public Vector3 vecModelPos;

    /// <summary>Seconds in which ship and camera glide back to their places.</summary>
    public float resetSpeed = 1.5f;

    /// <summary>Gives the rig the clips of bosses or of epic stages, and the size and the place that fit them.</summary>
    public void SetType(STAGE_TYPE value)
    {
        currentType = value;
        bool isEpic = value == STAGE_TYPE.EPIC;
        if (aniState.OrNull()?.ani.OrNull() is { } rig && (isEpic ? aniconEpic : aniconBoss) is { } clips)
            rig.Clips = clips;
        tranAni.LocalPosition = isEpic ? new(0, 0, StageManager.ShipZ) : Vector3.Zero;
        if (isEpic)
            tranAni.LocalScale = new(EpicRigScale);
        SetDicAniTime();
    }

    /// <summary>Takes ship and camera out of the rig, if there is one.</summary>
    public void SetDicAniTime()
    {
        if (aniState != null)
            ReturnPlayerCam();
    }

    /// <summary>Puts ship and camera back in their places at once.</summary>
    public void ReturnPlayerCam()
    {
        if (mgr.player.OrNull() is not { } ship || ship.shipModel.OrNull() is not { } model)
            return;
        SetPlayerParent(ship.tranAni);
        model.tran.LocalRotation = Quaternion.Identity;
        Eye.SetParent(CamEffect);
        Eye.LocalPosition = Vector3.Zero;
        Eye.LocalRotation = Quaternion.Identity;
        tranLevelCam.LocalPosition = tranLevelShip.LocalPosition = Vector3.Zero;
    }

    /// <summary>Hangs the lead's model below another node, at its place.</summary>
    public void SetPlayerParent(Node tranParent)
    {
        var model = mgr.player.shipModel!.tran;
        model.SetParent(tranParent);
        model.LocalScale = Vector3.One;
        model.LocalPosition = Vector3.Zero;
    }

    /// <summary>Lets ship and camera glide back to their places.</summary>
    public void MoveResetPlayerCam()
    {
        foreach (var it in (ReadOnlySpan<Node>)[mgr.player.shipModel!.obj, Eye])
        {
            Tween.Cancel(it);
            Tween.Move(it, Vector3.Zero, resetSpeed, Ease.InOutCirc);
            Tween.Rotate(it, Vector3.Zero, resetSpeed, Ease.InOutCirc);
        }
    }

    /// <summary>Breaks off the manoeuvre after the battle, as the ending moves ship and camera.</summary>
    public void BreakOff()
    {
        if (aniEndTime == -1)
            return;
        aniEndTime = -1;
        aniState!.obj.SetActive(false);
        Tween.Cancel(mgr.player.shipModel!.obj);
        ReturnPlayerCam();
        ReturnShips();
    }

    /// <summary>Lets only the ship glide back to the middle.</summary>
    public void MoveResetPlayerOnly() => Tween.X(mgr.player.shipModel!.obj, 0, resetSpeed, Ease.InOutCirc);

    // The rig is made for the ships of bosses, and epic stages show them in another size.
    const float EpicRigScale = 0.94f;
    const float LeadScale = 0.67f;

    // The share of a clip in which the lead glides from its place on the screen into that of the rig.
    const float GlideShare = 0.3f;

    // Places in the rig: the first one for the other leads, and the one for the companion or the ship of a story.
    const int FirstPlace = 1;
    const int GuestPlace = GameEndAni.FriendPlace;

    static Node Eye => Battle.mgrCam.camStage;

    static Player? Guest => Battle.playerEvent.OrNull() ?? Battle.playerFriend.OrNull();

    /// <summary>The other leads of the squad that are still alive.</summary>
    IEnumerable<Player> Others()
    {
        foreach (var it in mgr.list_player)
            if (it != null && it != mgr.player && it.data.hp > 0 && it.shipModel != null)
                yield return it;
    }

    void BeginManoeuvre(POINT point)
    {
        var ship = mgr.player;
        if (ship.OrNull()?.shipModel.OrNull() is not { } model)
            return;
        string clip = currentType == STAGE_TYPE.EPIC ? $"{point.ani}_{model.str_name}" : point.ani;
        if (aniState.OrNull() is not { } rig || !rig.ani.Has(clip))
        {
            Log.Warning($"The rig of the route has no manoeuvre {clip}.");
            return;
        }
        StopFight(ship, model);
        // First, as the model must still hang below its ship.
        MeasureLead(ship, model);
        PutLeadIntoRig(model);
        // Only then, as the model keeps the ship's distance from the middle.
        CentreShipAndView(ship);
        Battle.mgrIntro.specialAni.OrNull()?.HideUI();
        mgr.SetPlayers();
        PutOthersIntoRig(rig);
        Battle.mgrIntro.OutSquad();
        Eye.SetActive(false);
        objStageCamera.SetActive(true);
        Play(rig, clip, model);
    }

    /// <summary>Takes the controls, and ends all that could go on during the clip.</summary>
    void StopFight(Player ship, ShipModel model)
    {
        ship.DisableHpWarning();
        Battle.mgrUI.skillMSG.Cancel();
        SetControlLock();
        // Nobody can dodge now.
        Battle.mgrBullet.SetResult();
        Tween.Cancel(model.obj);
        Tween.Cancel(Eye);
    }

    /// <summary>
    /// Measures where the lead's model is within the rig while the ship rests in the middle. The ship goes there for a moment.
    /// </summary>
    void MeasureLead(Player ship, ShipModel model)
    {
        tranLevelShip.ResetPose();
        tranLevelShip.LocalScale = new(currentType == STAGE_TYPE.EPIC ? 1 : LeadScale);
        tranLevelShipPivot.ResetPose();
        var shipPlace = ship.tran.LocalPosition;
        var shipTurn = ship.tran.LocalRotation;
        var modelPlace = model.tran.LocalPosition;
        var modelTurn = model.tran.LocalRotation;
        ship.tran.LocalPosition = Road.vecCenter;
        ship.tran.LocalRotation = Quaternion.Identity;
        model.tran.LocalPosition = Vector3.Zero;
        vecModelPos = tranLevelShip.ToLocal(model.tran.Position);
        ship.tran.LocalPosition = shipPlace;
        ship.tran.LocalRotation = shipTurn;
        model.tran.LocalPosition = modelPlace;
        model.tran.LocalRotation = modelTurn;
    }

    /// <summary>Hangs the lead's model into the rig, as far from the middle as it is seen now.</summary>
    void PutLeadIntoRig(ShipModel model)
    {
        float aside = mgr.player.tran.LocalPosition.X - Look.LocalPosition.X;
        tranLevelShipPivot.LocalPosition = vecModelPos;
        tranLevelShipPivot02.ResetPose();
        model.tran.SetParent(tranLevelShipPivot02);
        model.tran.LocalPosition = model.tran.LocalPosition with { X = aside };
    }

    /// <summary>Puts the ship, without its model, and the view to the middle, where they are when the clip ends.</summary>
    void CentreShipAndView(Player ship)
    {
        ship.dirPosition.X = 0;
        ship.tran.LocalPosition = ship.dirPosition;
        Look.LocalPosition = Look.LocalPosition with { X = 0 };
    }

    /// <summary>Starts the clip. The lead's model glides to its place in the rig meanwhile.</summary>
    void Play(GameEndAni rig, string clip, ShipModel model)
    {
        float seconds = rig.ani.LengthOf(clip);
        Tween.Move(model.obj, Vector3.Zero, seconds * GlideShare);
        Tween.Rotate(model.obj, Vector3.Zero, seconds * GlideShare);
        rig.obj.SetActive(true);
        rig.ani.Play(clip);
        aniEndTime = Time.Now + seconds;
    }

    /// <summary>Puts the other leads and the guest into their places in the rig, as far as it has any.</summary>
    void PutOthersIntoRig(GameEndAni rig)
    {
        int place = FirstPlace;
        foreach (var other in Others())
            if (place < rig.tranShips.Length)
                Attach(other, rig.tranShips[place++]);
        if (rig.tranShips.Length > GuestPlace && Guest.OrNull() is { } guest)
            Attach(guest, rig.tranShips[GuestPlace]);
    }

    /// <summary>Hangs the model of a ship into a place, or back into its ship.</summary>
    static void Attach(Player ship, Node place)
    {
        if (ship.shipModel == null)
            return;
        ship.shipModel.tran.SetParent(place);
        ship.shipModel.tran.ResetPose();
    }

    /// <summary>Ends the clip: the route goes on from the point to which the clip has flown.</summary>
    void EndManoeuvre()
    {
        var lead = mgr.player.shipModel!.tran;
        aniState!.obj.SetActive(false);
        // Lead and camera keep their places in the world while the route is laid anew at the point that the clip has flown to.
        // The camera first takes the place to which the rig has brought it.
        lead.SetParent(tranRotGround);
        Eye.SetParent(tranLevelCam);
        Eye.LocalPosition = Vector3.Zero;
        Eye.LocalRotation = Quaternion.Identity;
        Eye.SetParent(tranRotGround);
        ResetLevel(currentMove, rotInverse: true);
        Battle.mgrIntro.IntroSquad();
        // From there they glide back to their ship and its camera.
        lead.SetParent(mgr.player.tranAni);
        lead.LocalScale = Vector3.One;
        Eye.SetParent(CamEffect);
        MoveResetPlayerCam();
        ReturnShips();
    }

    /// <summary>Takes all ships but the lead out of the rig, and shows the usual picture again.</summary>
    void ReturnShips()
    {
        foreach (var other in Others())
            Attach(other, other.tranAni);
        if (Guest.OrNull() is { } guest)
            Attach(guest, guest.tranAni);
        Eye.SetActive(true);
        objStageCamera.SetActive(false);
        Battle.mgrIntro.specialAni.OrNull()?.ReturnUI();
    }
}
