using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>What hangs on an enemy or a thing in the battle: its hull, signs, locks, and where it is when it can't be seen.</summary>
[Pooled]
public partial class UIHP : Component
{
    public Node obj;
    public Node tran;

    /// <summary>The one of the three bars that is in use.</summary>
    [Fresh]
    public UIObject2 uiBar;
    public UIObject2 objHPbar;
    public UIObject2 objHPCircle;
    public UIObject2 objHPMini;
    public Rect rectBar;

    /// <summary>The rest of the life of something that was set up.</summary>
    public UIObject2 uiTimeBar;
    public UIAim aim;
    public UIHPPoint point;
    public Node objGrade;
    public Node objDangerAlarm;
    public Node objQuest;
    public Node objMultitarget;
    public Node objParent;
    public Node objLayout;
    public UIHorizontalRange m_UIHorizontalRange;
    public Node? m_ItemHave;

    [Fresh]
    public FieldShip? ship;

    [Fresh]
    public Enemy? enemy;

    [ToBuild]
    public void Init() { }

    [ToBuild]
    public void SetEnemy(FieldShip ship) { }

    [ToBuild]
    public void UpdateHP(AIR_DATA data) { }

    [ToBuild]
    public void UpdateMove(Vector3 position) { }

    [ToBuild]
    public void ShowGrade() { }

    [ToBuild]
    public void ShowQuest() { }

    [ToBuild]
    public void ShowMultitarget() { }

    [ToBuild]
    public void SetBossParts() { }

    [ToBuild]
    public void SetMultiHp() { }

    [ToBuild]
    public void SetItemHave() { }

    /// <summary>It is about to do something dangerous.</summary>
    [ToBuild]
    public void ShowDangerAlarm() { }

    /// <summary>A missile is on its way to it.</summary>
    [ToBuild]
    public void ShowAim(float delay) { }

    [ToBuild]
    public void ShowAimCircle(bool isAI) { }

    [ToBuild]
    public void ShowAimTurret() { }

    [ToBuild]
    public void HideAim() { }

    [ToBuild]
    public void UpdateTime(float fill) { }

    [ToBuild]
    public bool CheckEnemy() => default;
}
