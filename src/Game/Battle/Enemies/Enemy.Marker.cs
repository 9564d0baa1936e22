using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// The marker of an enemy on the display: its bar, its signs, and the arrow that points to it.
public partial class Enemy
{
    /// <summary>Moves the marker to where the enemy is seen.</summary>
    public void SetPositionUI() => uiHP.OrNull()?.UpdateMove(GetTargetPos());

    /// <summary>Takes a free marker, if the enemy has none.</summary>
    void TakeMarker()
    {
        if (uiHP != null)
            return;
        uiHP = PlayManager.ins.mgrUI.listHp.GetUIHP();
        uiHP.tran.LocalScale = Vector3.One;
        uiHP.tran.LocalPosition = default;
    }

    /// <summary>Shows the enemy's values in its marker.</summary>
    void BindMarker()
    {
        TakeMarker();
        uiHP!.SetEnemy(this);
        uiHP.UpdateHP(data);
        SetPositionUI();
    }

    /// <summary>Gives the marker back, and the mark of a mission.</summary>
    void ReleaseMarker()
    {
        if (uiHP.OrNull() is { } marker)
        {
            marker.obj.SetActive(false);
            marker.point.Hide();
            marker.ship = null;
            marker.enemy = null;
        }
        uiHP = null;
        m_MissionTarget.OrNull()?.Hide();
        m_MissionTarget = null;
    }

    /// <summary>
    /// Shows or hides the mark of a place to aim at, by the state of the ship that it belongs to. The place is gone with the part
    /// that carried it.
    /// </summary>
    void MarkTarget(Enemy owner)
    {
        SetActiveBody(owner.shipModel!.mother!.Has(tran.Parent!));
        if (uiHP.OrNull() is not { } marker)
            return;
        marker.uiBar.obj.SetActive(false);
        bool isOn =
            !owner.is_intro && owner.actType != ACT.STANBY && owner.is_target_doing && owner.data.hp > 0 && IsOnField;
        if (isOn)
        {
            marker.ShowMultitarget();
            SetPositionUI();
        }
        else
            marker.objMultitarget.SetActive(false);
        ShowMarker(isOn);
    }

    /// <summary>Shows the marks of a boss's weapons, of ships with several targets, and of their parts.</summary>
    void MarkParts()
    {
        if (uiHP.OrNull() is not { } marker)
            return;
        if (enemy_mother != null && enemy_mother == PlayManager.ins.mgrBoss.emgBoss && IsWeapon)
            MarkBossWeapon(marker);
        if (listMultiTarget.Count > 0)
            MarkLargeShip(marker);
        if (enemy_mother.OrNull() is { listMultiTarget.Count: > 0 } mother)
            MarkPartOf(mother, marker);
    }

    /// <summary>Shows a bar for a boss's weapon while it takes part in the phase.</summary>
    void MarkBossWeapon(UIHP marker)
    {
        bool isOn = IsTarget && PlayManager.ins.mgrBoss.CheckBossWepon(this);
        if (isOn)
            ShowBar(marker, static it => it.SetBossParts());
        marker.uiBar.obj.SetActive(isOn);
    }

    /// <summary>Shows a bar for a ship with several places to aim at.</summary>
    void MarkLargeShip(UIHP marker)
    {
        // The bar of a boss is at the top of the display.
        bool hasOwnBar = PlayManager.ins.mgrUI.uiBoss.enemyMother == this;
        if (!hasOwnBar && !is_intro && IsOnField && IsTarget && is_damage_doing)
            ShowBar(marker, static it => it.SetMultiHp());
        else
            HideWhole(marker);
    }

    /// <summary>Shows a circle, without a bar, for a part of such a ship.</summary>
    void MarkPartOf(Enemy mother, UIHP marker)
    {
        bool isThere = IsOnField && !is_intro && mother.IsOnField && !mother.is_intro;
        bool isPart = show_data!.act_type != ACT_TYPE.CarrierEnemyCall;
        if (!isThere || !isPart || !IsTarget || !PlayManager.ins.mgrBoss.CheckBossWepon(this))
        {
            HideWhole(marker);
            return;
        }
        SetPositionUI();
        ShowMarker(isOn: true);
        marker.uiBar.obj.SetActive(false);
        marker.ShowAimCircle(isAI: true);
    }

    /// <summary>Shows what the marker has to tell. It was hidden while the enemy still belonged to a large ship.</summary>
    void BringMarkerBack()
    {
        if (uiHP.OrNull() is not { } marker)
            return;
        marker.obj.SetActive(true);
        marker.UpdateHP(data);
        marker.ShowGrade();
    }

    /// <summary>Whether players can aim at the enemy, and it is still alive.</summary>
    bool IsTarget => is_target_doing && data.hp > 0;

    /// <param name="form">Gives the marker the form that the bar needs.</param>
    void ShowBar(UIHP marker, Action<UIHP> form)
    {
        form(marker);
        SetPositionUI();
        marker.UpdateHP(data);
        ShowMarker(isOn: true);
    }

    /// <summary>Hides the marker with its bar and its arrow.</summary>
    void HideWhole(UIHP marker)
    {
        marker.point.Hide();
        ShowMarker(isOn: false);
        marker.uiBar.obj.SetActive(false);
    }

    /// <summary>Shows or hides the marker. Its arrow is hidden with it, but appears by itself.</summary>
    void ShowMarker(bool isOn)
    {
        if (uiHP.OrNull() is not { } marker)
            return;
        marker.obj.SetActive(isOn);
        marker.objParent.SetActive(isOn);
        if (!isOn)
            marker.point.Hide();
    }
}
