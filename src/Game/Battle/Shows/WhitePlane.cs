using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The stage on which the intro plays, with its own cameras. It borrows the ships of the squad and gives them back. It also has a
/// white plane over the picture.
/// </summary>
public sealed partial class WhitePlane : Component
{
    /// <summary>How much the white plane covers. Clips set this.</summary>
    [NotCopied]
    public float plane_alpha;

    /// <summary>Shown for as long as something plays.</summary>
    public Node obj;
    public Node tran;
    public Node objCam;
    public Animator ani;

    /// <summary>The place of the lead.</summary>
    public Node tranShip;

    /// <summary>The node that the place of the lead moves with.</summary>
    public Node tranShipParent;

    /// <summary>The place of the lead of the second squad.</summary>
    public Node tranShip2;

    /// <summary>The node that this place moves with.</summary>
    public Node tranShipParent2;

    /// <summary>The place of the lead of the third squad.</summary>
    public Node tranShip3;

    /// <summary>The node that this place moves with.</summary>
    public Node tranShipParent3;

    /// <summary>The node that turns the camera.</summary>
    public Node tranStageCameraLook;

    /// <summary>The node that the camera looks at.</summary>
    public Node tranStageCameraTarget;
    public Node tranStageCamera;
    public Camera camStage;
    public Camera camStageBackground;

    /// <summary>The ship in the second place; null for none.</summary>
    [NotCopied]
    public Player? player2;

    /// <summary>The ship in the third place; null for none.</summary>
    [NotCopied]
    public Player? player3;

    public WhitePlane() => looks = new LookAtConstraints(FindObject);

    /// <summary>Tells where wingmen fly, as this stage places them.</summary>
    public void Init()
    {
        var intro = Battle.mgrIntro;
        intro.VECTOR_START_LEFT = tranShipParent2.LocalPosition;
        intro.VECTOR_START_RIGHT = tranShipParent3.LocalPosition;
    }

    /// <summary>Borrows the ships of the squad.</summary>
    /// <param name="isPlayer">Whether the lead is borrowed, too.</param>
    public void SetPlayerShip(bool isPlayer)
    {
        for (int i = 0; i < Battle.list_player.Length; i++)
        {
            if (Battle.list_player[i].OrNull() is not { data.hp: > 0 } ship || ship == Battle.player && !isPlayer)
                continue;
            Tween.Cancel(ship.obj);
            if (ship == Battle.player)
                Lend(ship, tranShip);
            else if (i == 2)
            {
                tranShipParent3.LocalPosition = Battle.mgrIntro.VECTOR_START_RIGHT;
                Lend(player3 = ship, tranShip3);
            }
            else if (i == 1)
            {
                tranShipParent2.LocalPosition = Battle.mgrIntro.VECTOR_START_LEFT;
                Lend(player2 = ship, tranShip2);
            }
            ship.obj.SetActive(true);
            ship.StartEngineSound();
        }
        objCam.SetActive(true);
    }

    /// <summary>Gives the ships back to the battle, each to its place, and hides this stage.</summary>
    /// <param name="isPlayerSet">Makes no difference.</param>
    public void ReturnPlayerShip(bool isPlayerSet)
    {
        // The intro may have been skipped while the ships stood on the ground.
        if (Battle.mgrStage.bgSpace.OrNull()?.IntroGround.OrNull() is { IsActive: true })
            EndIntroLand();
        var parent = Battle.mgrBoss.HasPath ? Battle.mgrBoss.stage.tran : Battle.mgrStage.tran;
        foreach (var ship in Battle.list_squad)
            ship.OrNull()?.tran.SetParent(parent);
        for (int i = 0; i < Battle.list_player.Length; i++)
        {
            if (Battle.list_player[i].OrNull() is not { } ship)
                continue;
            ship.tran.SetParent(parent);
            ship.shipModel.OrNull()?.tran.SetParent(ship.tranAni);
            ship.tran.LocalScale = Vector3.One;
            ship.tran.LocalRotation = Quaternion.Identity;
            ship.SetBodySize(0);
            if (ship == Battle.player)
                continue;
            if (i > 0)
                ship.tran.LocalPosition =
                    i == 1 ? Battle.mgrIntro.VECTOR_START_LEFT : Battle.mgrIntro.VECTOR_START_RIGHT;
            ship.obj.SetActive(false);
        }
        obj.SetActive(false);
    }

    /// <summary>Lets the wingmen fly off, then gives the ships back to the battle.</summary>
    public void HideWingShip()
    {
        var intro = Battle.mgrIntro;
        camStage.Far = Battle.mgrCam.camStage.Far;
        camStageBackground.Far = Battle.mgrCam.camStageBg.Far;
        intro.is_intro = true;
        Battle.is_play = false;
        Battle.mgrCam.objCamStageLook.SetActive(false);
        obj.SetActive(true);
        SetPlayerShip(isPlayer: true);
        ani.Play(intro.STR_INTRO_WING_OUT);
        RestartCall(intro.TIME_INTRO_WING_OUT, ReturnPlayerWing);
    }

    /// <summary>Lets the intro's camera look from where the battle is seen, because the intro is skipped.</summary>
    public void ResetCamera(Vector3 place, Vector3 turn)
    {
        tranStageCamera.LocalPosition = place;
        tranStageCamera.LocalEuler = turn;
        tranStageCameraLook.ResetPose();
        tranStageCameraTarget.ResetPose();
        camStage.FieldOfView = Battle.mgrCam.camStage.FieldOfView;
        camStageBackground.FieldOfView = Battle.mgrCam.camStageBg.FieldOfView;
        tran.LocalPosition = Vector3.Zero;
    }

    /// <summary>Gives the ships back at once if they still fly off, because play begins.</summary>
    public void EndWingFlight()
    {
        if (!IsPending(ReturnPlayerWing))
            return;
        CancelCall(ReturnPlayerWing);
        ReturnPlayerWing();
    }

    protected override void OnUpdate()
    {
        if (Battle.mgrUI.imgWhitePlane.OrNull() is { } plane)
        {
            plane.SetActive(plane_alpha > 0);
            plane.Color = Color.White with { A = plane_alpha };
        }
        looks.Turn();
    }

    readonly LookAtConstraints looks;

    static PlayManager Battle => PlayManager.ins;

    /// <summary>Puts a ship of the battle into one of the places.</summary>
    static void Lend(Player ship, Node place)
    {
        ship.tran.SetParent(place);
        place.LocalPosition = Vector3.Zero;
        ship.tran.LocalPosition = Vector3.Zero;
        ship.tran.LocalRotation = Quaternion.Identity;
    }

    void ReturnPlayerWing()
    {
        ReturnPlayerShip(isPlayerSet: true);
        Battle.mgrCam.objCamStageLook.SetActive(true);
        if (!BattleRules.Now.IsRun)
            World.Destroy(obj);
    }

    /// <summary>The node for a word that clips use; null if there is none.</summary>
    Node? FindObject(string value, bool is_look) =>
        value switch
        {
            "CAMERA" => is_look ? tranStageCameraLook : tranStageCameraTarget,
            "SHIP" => tranShipParent,
            "SHIP2" => tranShipParent2,
            "SHIP3" => tranShipParent3,
            "SHIPINSIDE" => tranShip,
            "SHIPINSIDE2" => tranShip2,
            "SHIPINSIDE3" => tranShip3,
            _ => null,
        };
}
