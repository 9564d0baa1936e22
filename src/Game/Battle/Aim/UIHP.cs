using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The marker of an enemy or object: its hull, signs and locks, and an arrow to it while it can't be seen.</summary>
[Pooled]
public sealed partial class UIHP : Component
{
    public Node obj;
    public Node tran;

    /// <summary>The bar that is in use, one of the three below.</summary>
    [NotCopied]
    public UIObject2 uiBar;

    /// <summary>The usual bar, below the enemy.</summary>
    public UIObject2 objHPbar;

    /// <summary>The ring around a part of a boss.</summary>
    public UIObject2 objHPCircle;

    /// <summary>The small bar.</summary>
    public UIObject2 objHPMini;

    /// <summary>Holds the three bars, and moves with the size of the enemy on the screen.</summary>
    public Rect rectBar;

    /// <summary>The time that a set-up object has left.</summary>
    public UIObject2 uiTimeBar;
    public UIAim aim;

    /// <summary>The arrow to an enemy outside the picture.</summary>
    public UIHPPoint point;

    /// <summary>The sign of strong enemies.</summary>
    public Node objGrade;
    public Node objDangerAlarm;

    /// <summary>The sign of enemies that a mission is about.</summary>
    public Node objQuest;

    /// <summary>Marks a place to aim at on a large enemy. The enemy itself has the bar then.</summary>
    public Node objMultitarget;

    /// <summary>All parts but the sign of an item. Hidden while there is nothing to tell about the enemy.</summary>
    public Node objParent;

    /// <summary>
    /// The parent of objParent. Shows of special skills hide all markers by it, without a change to what each shows.
    /// </summary>
    public Node objLayout;

    /// <summary>The row of signs.</summary>
    public UIHorizontalRange m_UIHorizontalRange;

    /// <summary>The sign of an enemy that drops an item; null if the marker has none.</summary>
    public Node? m_ItemHave;

    [NotCopied]
    public FieldShip? ship;

    /// <summary>The same ship, if it is an enemy.</summary>
    [NotCopied]
    public Enemy? enemy;

    /// <summary>Frees the marker for any enemy.</summary>
    public void Init()
    {
        ship = null;
        enemy = null;
        uiBar = objHPbar;
        hasLocked = false;
        EndLock();
        foreach (
            var it in (ReadOnlySpan<Node>)
                [
                    obj,
                    objParent,
                    objGrade,
                    objDangerAlarm,
                    objQuest,
                    objMultitarget,
                    objHPbar.obj,
                    objHPCircle.obj,
                    objHPMini.obj,
                    uiTimeBar.obj,
                ]
        )
            it.SetActive(false);
        m_ItemHave.OrNull()?.SetActive(false);
        m_UIHorizontalRange.UpdatePostion();
        point.Hide();
    }

    /// <summary>Gives the marker to a ship or an object.</summary>
    public void SetEnemy(FieldShip ship)
    {
        this.ship = ship;
        enemy = ship as Enemy;
        uiBar = objHPbar;
        objHPCircle.obj.SetActive(false);
        objHPbar.obj.SetActive(false);
        objParent.SetActive(false);
        point.UpdatePoint();
        if (enemy != null)
            ShowSign(objGrade, enemy.data_enemy!.HasSign);
    }

    /// <summary>Updates the bar, which comes up with the first damage, and stays.</summary>
    public void UpdateHP(AIR_DATA data)
    {
        if (ship == null || data.type == AIR_DATA.PLAYER_TYPE.Item || IsItem)
        {
            uiBar.obj.SetActive(false);
            return;
        }
        if (objMultitarget.IsActive)
            return;
        FillBar(data, uiBar);
        if (IsWhole(data) || enemy != null && !enemy.is_target_doing)
            return;
        obj.SetActive(true);
        objParent.SetActive(true);
        uiBar.obj.SetActive(true);
    }

    /// <summary>Moves the marker to a place of the world.</summary>
    public void UpdateMove(Vector3 position)
    {
        point.UpdatePoint();
        if (point.uiHp.obj.IsActive && !objMultitarget.IsActive)
            uiBar.obj.SetActive(!point.is_view);
        var battle = PlayManager.ins;
        var place = position;
        battle.mgrCon.ConvertVecScreen(ref place);
        if (battle.player.OrNull() is { } lead && position.Z < lead.tran.Position.Z)
        {
            objParent.SetActive(false);
            m_ItemHave.OrNull()?.SetActive(false);
        }
        else
        {
            tran.LocalPosition = place;
            PutBars(MathF.Round(DepthOfBar(battle.mgrUI.aim)));
        }
        PutAim(place - tran.LocalPosition);
    }

    /// <summary>Brings up the sign of a strong enemy, which SetEnemy has chosen.</summary>
    public void ShowGrade()
    {
        if (ship == null)
            return;
        if (objGrade.IsActive)
        {
            objParent.SetActive(true);
            m_UIHorizontalRange.UpdatePostion();
        }
        UpdateMove(ship.tran.Position);
    }

    public void ShowQuest() => ShowSign(objQuest, isOn: true);

    /// <summary>Marks a place to aim at on a large enemy.</summary>
    public void ShowMultitarget()
    {
        ShowSign(objMultitarget, isOn: true);
        uiBar.obj.SetActive(false);
    }

    /// <summary>Shows that the enemy drops an item.</summary>
    public void SetItemHave()
    {
        obj.SetActive(true);
        m_ItemHave.OrNull()?.SetActive(true);
    }

    /// <summary>Shows the hull of a boss's part as a ring, in front of other markers.</summary>
    public void SetBossParts()
    {
        uiBar = objHPCircle;
        if (objHPCircle.obj.IsActive)
            return;
        objHPCircle.obj.SetActive(true);
        Node.ToFront();
        point.Node.ToFront();
    }

    /// <summary>Shows the hull of a large enemy with several targets, in the same way.</summary>
    public void SetMultiHp() => SetBossParts();

    /// <summary>Shows the hull in the small bar.</summary>
    public void SetMini()
    {
        uiBar = objHPMini;
        objHPMini.obj.SetActive(true);
    }

    /// <summary>Warns that something dangerous comes from the enemy.</summary>
    public void ShowDangerAlarm()
    {
        if (ship == null)
            return;
        obj.SetActive(true);
        objParent.SetActive(true);
        ShowSign(objDangerAlarm, isOn: true);
        UpdateMove(ship.tran.Position);
        if (!IsPending(hideAlarm))
            After(AlarmTime, this, hideAlarm);
    }

    /// <summary>Shows the time that a set-up object has left, from 1 to 0.</summary>
    public void UpdateTime(float fill)
    {
        uiTimeBar.obj.SetActive(true);
        uiTimeBar.img.Fill = fill;
        uiTimeBar.img.Color = ship.OrNull() is { data.is_player: true } ? Color.Accent : Color.Named("warn");
    }

    /// <summary>Whether the enemy can still be aimed at. If not, this ends all locks on it.</summary>
    public bool CheckEnemy()
    {
        if (ship != null && ship.objBody.IsActive && !ship.IsDown)
            return true;
        objParent.SetActive(false);
        uiBar.obj.SetActive(!objMultitarget.IsActive);
        EndLock();
        point.Hide();
        return false;
    }

    /// <summary>
    /// Shows shield and hull in a bar. With a second picture it shows both at once, else the shield first, then the hull.
    /// </summary>
    internal static void FillBar(AIR_DATA data, UIObject2 bar)
    {
        float shield = data.shieldmax > 0 ? MathF.Max(0, data.shield) / data.shieldmax : 0;
        float hull = data.hpmax > 0 ? MathF.Max(0, data.hp) / data.hpmax : 0;
        if (bar.img2 != null)
        {
            bar.img2.Fill = shield;
            bar.img.Fill = hull;
            return;
        }
        var ui = PlayManager.ins.mgrUI;
        if (shield > 0)
        {
            bar.img.Color = ui.col_shield;
            bar.img.Fill = shield;
        }
        else if (hull > 0)
        {
            bar.img.Color = hull > LowHull ? Color.White : ui.col_hp_red;
            bar.img.Fill = hull;
        }
    }

    /// <summary>Ends the locks and the alarm: the calls that would end them later are dropped now.</summary>
    protected override void OnDisabled()
    {
        m_ItemHave.OrNull()?.SetActive(false);
        HideDangerAlarm();
        EndLock();
    }

    /// <summary>The share of the hull below which its bar is red.</summary>
    const float LowHull = 0.3f;

    /// <summary>The seconds for which the sign of danger is seen.</summary>
    const float AlarmTime = 2;

    // Half the height of a crosshair of size 1, and the distance of the bars from it.
    const float HalfFrame = 25;
    const float BarGap = 15;

    static readonly Action<UIHP> hideAlarm = static it => it.HideDangerAlarm();

    // The last places of bars and aim. They seldom change, and hundreds of markers are updated in every frame.
    float barsAt;
    Vector3 aimAt;

    static bool IsWhole(AIR_DATA data) => data.hp >= data.hpmax && data.shield >= data.shieldmax;

    bool IsItem => enemy != null && enemy.data_enemy is { IsItem: true };

    /// <summary>
    /// The height of the bars: right below the crosshair, or the farther below the ship the nearer the ship is.
    /// </summary>
    float DepthOfBar(UIAim lead)
    {
        if (lead.targetEnemy != null && lead.targetEnemy == ship)
            return -lead.uiTarget.rect.Height * lead.uiTarget.rect.Node.LocalScale.X * 0.5f - BarGap;
        float depth = ship == null ? 0 : ship.GetTargetPos().Z;
        return lead.SizeAt(depth) * -HalfFrame - BarGap;
    }

    void PutBars(float below)
    {
        if (below == barsAt)
            return;
        barsAt = below;
        rectBar.Node.LocalPosition = new Vector3(0, below, 0);
        uiTimeBar.rect.Node.LocalPosition = new Vector3(0, -below, 0);
    }

    /// <summary>Keeps the aim on a ship that flies past.</summary>
    void PutAim(Vector3 place)
    {
        if (place == aimAt)
            return;
        aimAt = place;
        aim.Node.LocalPosition = place;
    }

    void HideDangerAlarm() => ShowSign(objDangerAlarm, isOn: false);

    void ShowSign(Node it, bool isOn)
    {
        if (it.IsActive == isOn)
            return;
        it.SetActive(isOn);
        m_UIHorizontalRange.UpdatePostion();
    }
}
