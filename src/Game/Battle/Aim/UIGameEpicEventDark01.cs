using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A task in which one enemy after the other has to be caught in a ring. The ring closes around the enemy, locks, and lets the
/// lead fire.
/// </summary>
public sealed partial class UIGameEpicEventDark01 : Component
{
    public Node obj;

    [NotCopied]
    public UIGameEpicEvent epicEvent;

    /// <summary>The ring.</summary>
    public UIObject uiCrossHair;

    /// <summary>The bars at the sides, which are red while the ring is closed.</summary>
    public UIObject uiSide;

    /// <summary>Shown while the ring is closed.</summary>
    public Node objLockedOn;
    public Text txtCount;

    /// <summary>The enemy that is to be caught.</summary>
    public Enemy? enemy;

    /// <summary>A factor on the time that the enemy takes from place to place.</summary>
    public float enemyMoveSpeedRate = 4;

    /// <summary>The degrees by which the enemy leans for each unit that it flies aside.</summary>
    public float rotRate = 0.15f;

    /// <summary>The most degrees by which the enemy leans.</summary>
    public float rotMax = 45;

    // Values for each enemy in turn. If a list is too short, its first entry holds for the rest.
    public List<int> EnemyIndex = new(UsualCount);
    public List<float> EnemyInSpeed = new(UsualCount);
    public List<float> EnemyOutSpeed = new(UsualCount);
    public List<float> EnemyWidthMax = new(UsualCount);
    public List<float> EnemyWidthMin = new(UsualCount);
    public List<float> EnemyShowTime = new(UsualCount);
    public List<float> EnemyMoveSpeed = new(UsualCount);
    public List<Vector3> EnemyMoveSize = new(UsualCount);
    public List<Vector3> EnemyMovePosition = new(UsualCount);
    public List<float> EnemyShotDelay = new(UsualCount);
    public List<float> EnemyLockDelay = new(UsualCount);
    public List<float> EnemyShotSpeed = new(UsualCount);

    /// <summary>Whether the enemy's time is over, and it gets away.</summary>
    public bool is_fail;

    /// <summary>Whether the lead can fire.</summary>
    public bool is_shot;

    public void Init()
    {
        epicEvent = Battle.mgrUI.status.epicEvent;
        obj.SetActive(false);
        holder = new Node("EpicEnemy", Battle.mgrEnemy.tranParent);
        bars = uiSide.Node.GetAllBelow<Image>();
        enemy = null;
        lockStart = -1;
        shotTime = -1;
        Paint(isClosed: false);
    }

    /// <summary>Starts the task: brings the camera close to the lead, and the first enemy.</summary>
    public void Show()
    {
        if (EnemyIndex.Count == 0)
        {
            Log.Warning("A task without enemies to catch is won at once.");
            epicEvent.GameClear();
            return;
        }
        is_fail = false;
        color = Color.White;
        objLockedOn.SetActive(false);
        Ready();
        obj.SetActive(true);
        var look = Battle.mgrCam.tranCamStageLook;
        Battle.mgrCam.tranCamStage.LocalPosition = new(0, 0, -CameraDistance);
        look.LocalRotation = Quaternion.Identity;
        if (Battle.player.OrNull() is { } lead)
        {
            // The camera comes so close that it must look at the ship, no longer at what lies ahead, and over the ship at the
            // enemy.
            look.LocalPosition = look.LocalPosition with
            {
                Y = LookAbove,
                Z = lead.tran.LocalPosition.Z,
            };
            lead.tranAct.LocalPosition = lead.tranAct.LocalPosition with { Y = LeadBelow };
        }
        Battle.mgrCon.MAX_CAM_X = Battle.mgrCon.MAX_FLY_X;
        epicEvent.EnemyOrder = 0;
        ShowEnemy();
        EventWidth = epicEvent.EnemyWidthMax;
    }

    /// <summary>Brings the next enemy. After the last one the task is won.</summary>
    public void ShowEnemy()
    {
        do
        {
            epicEvent.EnemyOrder++;
            if (epicEvent.EnemyOrder > EnemyIndex.Count)
            {
                epicEvent.GameClear();
                return;
            }
            enemy = Battle.mgrWave.CreateEnemy(
                EnemyIndex[epicEvent.EnemyOrder - 1],
                Battle.mgrBoss.stage.tranRotGround,
                ACT_TYPE.Vorlance
            );
        } while (enemy == null);
        move = Move.None;
        is_target = is_lock = is_fail = false;
        lockStart = -1;
        SetValues();
        epicEvent.startTime = Now;
        epicEvent.PlayTime = epicEvent.EnemyShowTime;
        enemy.tran.SetParent(holder);
        enemy.tran.ResetPose();
        enemy.tran.LookAt(enemy.tran.Position + new Vector3(0, 0, 100));
        enemy.actType = Enemy.ACT.BATTLE;
        enemy.is_attack_doing = false;
        enemy.ResetAI();
        enemy.obj.SetActive(true);
        holder.LocalPosition = epicEvent.EnemyMovePosition with { Y = DropFrom };
        epicEvent.EnemyMoveSpeed = DropSpeed;
    }

    /// <summary>Lets the enemy fly from one place of its room to the next.</summary>
    public void UpdateMoveEnemy()
    {
        if (CheckDestroyEnemy() || is_fail || IsFlying)
            return;
        var room = epicEvent.EnemyMoveSize;
        var goal = epicEvent.EnemyMovePosition + new Vector3(Within(room.X), Within(room.Y), Within(room.Z));
        float seconds = enemyMoveSpeedRate / epicEvent.EnemyMoveSpeed * Vector3.Distance(holder.LocalPosition, goal);
        float way = Battle.mgrEnemy.tranParent.ToWorld(goal).X - holder.Position.X;
        Tween.Move(holder, goal, seconds, Ease.InOutQuad, done: FinishMove);
        Tween
            .Rotate(enemy!.objBody, new(0, 0, Math.Clamp(-way * rotRate, -rotMax, rotMax)), seconds / 2, Ease.InOutQuad)
            .Swing(1);
        move = move == Move.None ? Move.First : Move.Later;
        // The enemy drops to its first place faster than it flies on.
        if (move == Move.First)
            epicEvent.EnemyMoveSpeed = Of(EnemyMoveSpeed, 100);
    }

    /// <summary>Fires at the enemy if the ring has locked, else straight ahead.</summary>
    public void ClickShot()
    {
        if (shotTime != -1 && Now < shotTime + epicEvent.EnemyShotDelay || Battle.player.OrNull() is not { } lead)
            return;
        shotTime = Now;
        is_shot = false;
        epicEvent.btnShot.animator.OrNull()?.Trigger(UIChange.Bonus_Activate);
        var target = is_lock ? enemy.OrNull() : null;
        // A locked shot takes all that is left of the enemy.
        missile.dis_follow = target is null ? 0 : 1;
        missile.add_power = target?.data.hp ?? 0;
        missile.speed = epicEvent.EnemyShotSpeed;
        lead.SetSkill(missile, target);
    }

    /// <summary>Lets the enemy get away, once it has flown to its next place.</summary>
    public void SetTimeOut()
    {
        if (is_fail)
            return;
        is_fail = true;
        if (enemy == null)
            SetFail();
        else if (!IsFlying)
            FinishMove();
    }

    /// <summary>Ends the flight to a place. An enemy whose time is over flies away from there.</summary>
    public void FinishMove()
    {
        move = Move.Done;
        if (is_fail)
            Tween.Move(holder, holder.LocalPosition + AwayFromLead, EscapeTime, Ease.InOutQuad, done: SetFail);
    }

    /// <summary>Ends the task as lost.</summary>
    public void SetFail() => epicEvent.Fail();

    /// <summary>Whether there is no enemy to move. If the last one has been destroyed, this brings the next.</summary>
    public bool CheckDestroyEnemy()
    {
        if (enemy == null)
            return true;
        if (enemy.data.hp > 0)
            return false;
        Tween.Cancel(holder);
        enemy.tran.SetParent(Battle.mgrEnemy.tranParent);
        enemy = null;
        ShowEnemy();
        return true;
    }

    /// <summary>Whether an enemy is the one of this task. Ships fly through it.</summary>
    public bool CheckIsEventEnemy(Enemy value) => enemy != null && value == enemy;

    /// <summary>The flight of the enemy from place to place.</summary>
    enum Move
    {
        /// <summary>The enemy has just come.</summary>
        None,

        /// <summary>The enemy drops to its first place.</summary>
        First,

        /// <summary>The enemy has reached a place.</summary>
        Done,

        /// <summary>The enemy flies to another place.</summary>
        Later,
    }

    const int UsualCount = 4;

    /// <summary>The distance of the camera behind the lead.</summary>
    const float CameraDistance = 100;

    // The lead is drawn lower and the camera looks higher, so that the enemy is seen over the ship.
    const float LeadBelow = -10;
    const float LookAbove = 14;

    // Each enemy drops from this height, at this speed.
    const float DropFrom = 500;
    const float DropSpeed = 500;

    // The way by which an enemy gets away, and its seconds.
    static readonly Vector3 AwayFromLead = new(0, 0, 3000);
    const float EscapeTime = 2;

    // The missile's rate_power is a factor, not a percentage.
    readonly SKILL_DATA missile = new()
    {
        model = "missile",
        type = SKILL_DATA.AllLaunchers,
        count = 1,
        rate_power = 100,
    };

    /// <summary>Moves the enemy, which lies in it.</summary>
    [NotCopied]
    Node holder;

    Move move;

    /// <summary>The time by the main clock at which the lead has fired; -1 before the first shot.</summary>
    double shotTime = -1;

    bool IsFlying => move is Move.First or Move.Later;

    static PlayManager Battle => PlayManager.ins;

    static double Now => Battle.mgrTime.GetTime();

    /// <summary>Draws a distance from the middle of a room of this length.</summary>
    static float Within(float length) => PlayManager.Dice.Between(-length / 2, length / 2);

    /// <summary>Lets the lead fire.</summary>
    void Ready()
    {
        is_shot = true;
        epicEvent.btnShot.SetActive(true);
        epicEvent.btnShot.animator.OrNull()?.Trigger("Bonus_Start");
    }

    /// <summary>The value that holds for the current enemy.</summary>
    T Of<T>(List<T> values, T otherwise)
    {
        int index = epicEvent.EnemyOrder - 1;
        return values.Count == 0 ? otherwise : values[index < values.Count ? index : 0];
    }

    /// <summary>Sets the values for the current enemy. Those that the stage doesn't name are the usual ones.</summary>
    void SetValues()
    {
        epicEvent.EnemyMovePosition = Of(EnemyMovePosition, new(0, 0, 350));
        epicEvent.EnemyMoveSize = Of(EnemyMoveSize, new(150, 80, 100));
        epicEvent.EnemyShowTime = Of(EnemyShowTime, -1);
        epicEvent.EnemyInSpeed = Of(EnemyInSpeed, 10000);
        epicEvent.EnemyOutSpeed = Of(EnemyOutSpeed, 20000);
        epicEvent.EnemyWidthMax = Of(EnemyWidthMax, 600);
        epicEvent.EnemyWidthMin = Of(EnemyWidthMin, 100);
        epicEvent.EnemyShotDelay = Of(EnemyShotDelay, 3);
        epicEvent.EnemyLockDelay = Of(EnemyLockDelay, 1);
        epicEvent.EnemyShotSpeed = Of(EnemyShotSpeed, 100);
    }
}
