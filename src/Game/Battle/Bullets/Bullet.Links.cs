using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// Skills that begin where a bullet has come to.
public partial class Bullet
{
    /// <summary>
    /// Once the bullet has flown this distance from here, it bursts and fires another skill, with all that follow that one.
    /// </summary>
    /// <param name="shot_skill">The row of the other skill.</param>
    public void MoveLinkSkill(float distance, int shot_skill, FieldShip ship)
    {
        linkSkill = shot_skill;
        linkDistance = distance;
        linkFrom = tran.Position;
        linkShip = ship;
        TryFireLink();
    }

    public void HideMoveLinkSkill() => linkSkill = 0;

    /// <summary>The skill to fire; 0 for none.</summary>
    int linkSkill;

    /// <summary>How far the bullet flies before.</summary>
    float linkDistance;

    /// <summary>The place from which that distance counts.</summary>
    Vector3 linkFrom;

    /// <summary>The ship whose skill it is.</summary>
    FieldShip? linkShip;

    /// <summary>Fires the linked skill once the bullet has come far enough. Returns true if the bullet is over.</summary>
    bool TryFireLink()
    {
        if (Vector3.Distance(linkFrom, tran.Position) < linkDistance)
            return false;
        int id = linkSkill;
        HideMoveLinkSkill();
        if (!PLAY_DATA.ins.dataSkill.dic.TryGetValue(id, out var skill))
            return false;
        vec_before = tran.Position;
        SetHitEffect(ship: null);
        FireLink(skill);
        for (int left = skill.LinkCount; left > 0; left--)
        {
            if (!PLAY_DATA.ins.dataSkill.dic.TryGetValue(skill.LinkSkill_Id, out skill))
                break;
            FireLink(skill);
        }
        Hide(isCancel: false);
        return true;
    }

    void FireLink(SKILL_DATA skill)
    {
        if (linkShip.OrNull() is not { } ship)
            return;
        var shot = ShipSkill.ShotOf(skill, 0);
        if (ship.data.is_player)
            mgr.ShotPlayerBullet(
                ship,
                ship.data,
                shot,
                valueTarget: null,
                isshoteffect: false,
                BulletManager.Launchers,
                is_add_shot: true,
                tran
            );
        else
            mgr.ShotEnemyBullet(ship, ship.data, shot, Aims.AtTarget, fieldTartget, BulletManager.Launchers, tran);
    }
}
