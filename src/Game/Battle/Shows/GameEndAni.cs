using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A stage of its own inside the battle, with its own cameras: ships and enemies are put into it, and its clips show them. It plays
/// how a battle ends, and how bosses come and go.
/// </summary>
public partial class GameEndAni : Component
{
    /// <summary>Shown for as long as something plays.</summary>
    public Node obj;

    /// <summary>What <see cref="obj"/> lies in: each show takes it to its place.</summary>
    [Fresh]
    public Node? tran;
    public Animator ani;

    /// <summary>The places of the ships: the leader, two others of the squad, the companion. And what these places move with.</summary>
    public Node[] tranShips = [];
    public Node[] tranShipParents = [];

    /// <summary>What turns the camera, and what it looks at.</summary>
    public Node tranStageCameraLook;
    public Node tranStageCameraTarget;

    /// <summary>The place of an enemy.</summary>
    public Node tranDefenceShip;
    public Camera camStage;
    public Camera camBg;

    /// <summary>The seconds of each clip.</summary>
    [Fresh]
    public readonly Dictionary<string, float> dicAniTime = [];

    /// <summary>The clip that plays, has played or is going to; empty when there is none.</summary>
    [Fresh]
    public string strPlayAni = "";

    /// <summary>The enemy that is shown.</summary>
    [Fresh]
    public Enemy? m_EndEnemy;

    /// <summary>The enemies that are shown together.</summary>
    [Fresh]
    public readonly List<Enemy> m_EndEnemyList = [];

    /// <summary>The ships in the places of <see cref="tranShips"/>.</summary>
    [Fresh]
    public readonly Player?[] players = new Player?[4];

    /// <summary>Once, when the battle begins.</summary>
    [ToBuild]
    public virtual void Init() { }

    /// <summary>Plays a state of the ship in one of the places.</summary>
    [ToBuild]
    public virtual void SetEventPlayString(string value, int idx) { }

    /// <summary>Chooses how the battle ends, for <see cref="Show"/>.</summary>
    /// <returns>The seconds that it takes; 0 when there is nothing to show.</returns>
    [ToBuild]
    public float GetAniTime(bool valueSuccess) => default;

    /// <summary>The seconds of what is chosen.</summary>
    [ToBuild]
    public float GetAniTime() => default;

    /// <summary>There is something to show.</summary>
    public bool IsPlayAni() => strPlayAni.Length > 0;

    /// <summary>Plays the end that was chosen. The ships are in their places.</summary>
    [ToBuild]
    public void Show(bool is_success) { }

    /// <summary>Its cameras take over from those of the battle.</summary>
    [ToBuild]
    public void SetShow() { }

    /// <param name="is_middle">It comes from the battle, and goes back to it.</param>
    [ToBuild]
    public void SetEndEnemy(Enemy endEnemy, Node parent, bool is_middle) { }
}
