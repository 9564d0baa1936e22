using System.Numerics;
using Vimra.Engine;
using FUNCTION = Vimra.Game.SKILLFUNCTION_DATA_LIST.FUNCTION;
using SKILLFNC_VALUE_TYPE = Vimra.Game.SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE;

namespace Vimra.Game;

// Lightning that holds enemies.
public partial class ShipSkill
{
    /// <summary>A row of the table of effects.</summary>
    const int LightningEffect = 160;

    /// <summary>A row of the table of sounds.</summary>
    const int LightningSound = 2003;

    /// <summary>The enemies that lightning holds now.</summary>
    readonly List<Arc> arcs = new(4);

    /// <summary>Holds several enemies ahead with lightning, and hits each of them again and again.</summary>
    [SkillKind(FUNCTION.VimraLightning)]
    IEnumerable<Wait> VimraLightning(RoutinePool<SkillUse> its)
    {
        var (fnc, skill, org_skill) = its.Argument;
        double end = GetTime() + fnc.GetTime(data, org_skill);
        float reach = GetSkillFncValue(SKILLFNC_VALUE_TYPE.Area, fnc, org_skill);
        float pause = GetSeconds(SKILLFNC_VALUE_TYPE.DotTime, fnc, org_skill);
        int most = GetSkillFncValue(SKILLFNC_VALUE_TYPE.MaxVimraCount, fnc, org_skill);
        var hum = PlaySound(LightningSound);
        hum.OrNull()?.StartTargetMove(tran);
        try
        {
            while (GetTime() < end)
            {
                LetGo(reach);
                Seize(most, reach, pause);
                for (int i = 0; i < arcs.Count; i++)
                    if (arcs[i] is var arc && arc.NextHit < GetTime())
                    {
                        arcs[i] = arc with { NextHit = Time.IntervalStart(arc.NextHit, GetTime()) + pause };
                        ShowHit(arc.Enemy, skill);
                        Strike(arc.Enemy, fnc, skill);
                    }
                yield return Wait.Frame;
            }
        }
        finally
        {
            hum.OrNull()?.Hide();
            foreach (var arc in arcs)
                arc.Light.End();
            arcs.Clear();
        }
    }

    /// <summary>Lightning between the ship and an enemy.</summary>
    /// <param name="NextHit">The time of the next hit, by the ship's clock.</param>
    readonly record struct Arc(Enemy Enemy, ShownEffect Light, double NextHit);

    /// <summary>Ends the lightning to enemies that are gone, too far away or passed.</summary>
    void LetGo(float reach)
    {
        for (int i = arcs.Count - 1; i >= 0; i--)
            if (!CanHold(arcs[i].Enemy, reach))
            {
                arcs[i].Light.End();
                arcs.RemoveAt(i);
            }
    }

    /// <summary>Lets lightning hold further enemies, as long as there are fewer than the most.</summary>
    /// <param name="pause">Seconds until the first hit.</param>
    void Seize(int most, float reach, float pause)
    {
        var enemies = PlayManager.ins.mgrEnemy;
        for (int i = 0; i < enemies.list.Count && arcs.Count < most; i++)
        {
            var enemy = enemies.list[i];
            if (!enemies.CheckEnemy(enemy) || !CanHold(enemy, reach) || IsHeld(enemy))
                continue;
            var from = modelinterface.OrNull()?.tranMissile is [var launcher, ..] ? launcher : tran;
            var light = ShownEffect.Request(
                this,
                LightningEffect,
                tran.Position,
                (From: from, To: enemy.tran),
                static (on, it) =>
                {
                    it.AttachTo(on.From);
                    it.time_hide = -1;
                    it.SetStartEnd(on.From, on.To);
                }
            );
            arcs.Add(new(enemy, light, GetTime() + pause));
        }
    }

    /// <summary>Whether lightning holds the enemy already.</summary>
    bool IsHeld(Enemy enemy)
    {
        foreach (var arc in arcs)
            if (arc.Enemy == enemy)
                return true;
        return false;
    }

    /// <summary>Whether lightning can reach the enemy.</summary>
    bool CanHold(Enemy enemy, float reach) =>
        enemy.IsShown
        && enemy.data.hp > 0
        && IsAhead(enemy)
        && Vector3.Distance(enemy.tran.Position, tran.Position) <= reach;

    /// <summary>Shows the flash of a hit by a skill, and plays its sound.</summary>
    static void ShowHit(FieldShip ship, SKILL_DATA skill)
    {
        PlayManager.ins.mgrEffect.ShowEffectBundle(
            Utility.GetHitEffectName(Bullet.EFFECT_TYPE.EffectHitPlayer, skill.model),
            ship.tran.Position
        );
        SoundManager.PlayAt(skill.GetDamageSound(ship.data.shield > 0), ship.tran.Position);
    }
}
