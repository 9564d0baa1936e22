using Vimra.Engine;
using PLAYER_TYPE = Vimra.Game.AIR_DATA.PLAYER_TYPE;

namespace Vimra.Game;

// What the full autopilot does for a lead that is hit: it fires the special skill, and changes to another lead.
public partial class Player
{
    /// <summary>How often the autopilot has handed over from this lead to another.</summary>
    public int auto_change_cnt;

    /// <summary>Changes to the strongest lead that is ready, by hull and shield. Returns false if there is none.</summary>
    public bool AutoChange()
    {
        if (data.type == PLAYER_TYPE.Friend || !Battle.IS_SHIP_TAG)
            return false;
        var leads = Battle.list_player;
        Player? best = null;
        for (int i = 0; i < leads.Length; i++)
            if (
                i != pos_index
                && PLAY_DATA.ins.PLAY_SHIP[i] >= 1
                && leads[i].OrNull() is { data.hp: >= 1 } it
                && Battle.mgrUI.change.IsReady(i)
                && (best is null || it.data.hp + it.data.shield > best.data.hp + best.data.shield)
            )
                best = it;
        return best is not null && Battle.mgrUI.change.ClickChange(best.pos_index);
    }

    /// <summary>
    /// Lets the full autopilot act: it fires the special skill, and changes to another lead when this one is weak.
    /// </summary>
    void HelpItself(UIChange change)
    {
        if (Battle.mgrCon.isPress || !Battle.mgrCon.CheckTouchTime())
            return;
        double now = Battle.mgrTime.GetTime();
        bool mayFire =
            Battle.m_PlayerSpecialSkill.IsShotSkill()
            && Battle.mgrUI.status.curTime > change.FullAuto_SpSkill_ReadyCoolTime
            && now > change.time_skill + change.FullAuto_SpSkill_UseCoolTime
            && now > change.time_tag + change.FullAuto_SpSkill_ShipChangeCoolTime
            && Battle.mgrEnemy.target_enemy_count >= change.FullAuto_SpSkill_MobCheck;
        if (mayFire)
            change.ClickVimra();
        bool mayHandOver =
            auto_change_cnt == 0
            && data.shield <= 0
            && now > change.time_skill + change.FullAuto_ChangeSkill_SpCoolTime
            && data.hp < change.FullAuto_ChangeSkill_HPCheck * data.hpmax;
        if (mayHandOver && AutoChange())
            auto_change_cnt++;
    }
}
