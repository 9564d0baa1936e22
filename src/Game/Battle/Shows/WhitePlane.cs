using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The stage on which the intro plays, with its own cameras. It borrows the ships of the squad and gives them back. A white plane over
/// the picture belongs to it.
/// </summary>
public sealed partial class WhitePlane : Component
{
    /// <summary>Clips set it: how much the white plane covers.</summary>
    [Fresh]
    public float plane_alpha;

    /// <summary>Shown for as long as something plays.</summary>
    public Node obj;
    public Node tran;
    public Node objCam;
    public Animator ani;

    // The places of the leader and of two others, and what these places move with.
    public Node tranShip;
    public Node tranShipParent;
    public Node tranShip2;
    public Node tranShipParent2;
    public Node tranShip3;
    public Node tranShipParent3;

    /// <summary>What turns the camera, what it looks at, and the camera itself.</summary>
    public Node tranStageCameraLook;
    public Node tranStageCameraTarget;
    public Node tranStageCamera;
    public Camera camStage;
    public Camera camStageBackground;
    public SubCamera subcam;

    /// <summary>The ships that are lent to the second and third place.</summary>
    [Fresh]
    public Player? player2;

    [Fresh]
    public Player? player3;

    [ToBuild]
    public void Init() { }

    /// <summary>Borrows the ships of the squad.</summary>
    /// <param name="isPlayer">The leader too.</param>
    [ToBuild]
    public void SetPlayerShip(bool isPlayer) { }

    [ToBuild]
    public void ReturnPlayerShip(bool isPlayerSet) { }

    /// <summary>The wingmen fly off, and the ships go back to the battle.</summary>
    [ToBuild]
    public void HideWingShip() { }
}
