/*
 * Measures what the first passive skill of each ship changes, by opening the same battle twice:
 * once with no skill learnt and once with only that skill. FiguresOfLeads writes the learnt skills
 * into the user's ship list, opens the battle and reads the figures of the three leads through
 * FiguresOf. The test then compares both sets ship by ship and expects exactly one figure to
 * differ, the one that raised names for the buff code of the skill.
 */
using BUFF_CODE = Vimra.Game.BUFF_DATA_LIST.BUFF_CODE;

namespace Vimra.Game.Tests;

/// <summary>The first passive skill of each ship. The second one is measured in <see cref="PassiveWordTests"/>.</summary>
public sealed class ShipPassiveTests : BattleRig
{
    // The figures that a passive skill can raise
    const string Power = "power",
        Hull = "hull",
        Shield = "shield",
        Speed = "speed",
        Protection = "protection",
        Guns = "guns",
        Missiles = "missiles",
        HeavyShots = "heavy shots",
        Errands = "time saved on errands";

    /// <summary>
    /// The figure that each buff code must raise. A first passive with a code that is missing here
    /// makes the test fail at the lookup.
    /// </summary>
    static readonly Dictionary<BUFF_CODE, string> raised = new()
    {
        [BUFF_CODE.PS_LaserRatePowerUpPer] = Guns,
        [BUFF_CODE.PS_MissileRatePowerUpPer] = Missiles,
        [BUFF_CODE.PS_MaxHPUpPer] = Hull,
        [BUFF_CODE.PS_MaxShieldUpPer] = Shield,
    };

    /// <summary>Three ships lead at a time, so some of the last ones are tried twice.</summary>
    /// <param name="first">The group of the first ship. The next two fly with it.</param>
    [Theory]
    [InlineData(1)]
    [InlineData(4)]
    [InlineData(7)]
    [InlineData(10)]
    [InlineData(13)]
    [InlineData(14)]
    public void The_passive_skill_of_a_ship_raises_its_figure_and_changes_no_other(int first)
    {
        var data = PLAY_DATA.ins;
        SHIP_DATA[] ships = [.. Enumerable.Range(first, 3).Select(it => data.dataShip.dicGroup[it])];
        // Has to be set before the figures are taken, since it decides which ships get skills and
        // lead.
        data.PLAY_SHIP = [.. ships.Select(static it => it.id)];
        var unskilled = FiguresOfLeads(static _ => false);
        var skilled = FiguresOfLeads(static it => it.SkillKind == SHIP_SKILL_DATA.FirstPassive);
        for (int i = 0; i < ships.Length; i++)
        {
            var (before, after) = (unskilled[i], skilled[i]);
            var code = data.dataBuff.m_Dic[ships[i].GetSkillId(SHIP_SKILL_DATA.FirstPassive)].BuffCode;
            // An exact comparison is enough, as both battles are set up alike but for the skill.
            // All changed names are joined below, so a side effect would read "guns, hull" and
            // fail.
            var changed = before.Keys.Where(it => after[it] != before[it]);
            Assert.Equal($"{ships[i].model}: {raised[code]}", $"{ships[i].model}: {string.Join(", ", changed)}");
            Assert.True(after[raised[code]] > before[raised[code]], $"The skill of {ships[i].model} is a loss.");
        }
    }

    /// <summary>Opens a battle whose leads have learnt nothing but some skills, and returns their figures.</summary>
    static Dictionary<string, float>[] FiguresOfLeads(Func<SHIP_SKILL_DATA, bool> isLearnt)
    {
        var data = PLAY_DATA.ins;
        // Replaces the user's record of each ship, with every chosen skill at level 1. This comes
        // before Open, so that the battle starts with these skills.
        foreach (int id in data.PLAY_SHIP)
            NetworkManager.ins!.userData.ShipList[$"{id}"] = new()
            {
                RecordID = $"{id}",
                Level = 1,
                SkillList = new(
                    data.dataShipSkill.m_DicGroup[data.dataShip.dic[id].ShipGroupId]
                        .Where(isLearnt)
                        .Select(static it => KeyValuePair.Create($"{it.SkillId}", 1))
                ),
            };
        Open();
        return [.. Battle.list_player.Select(static it => FiguresOf(it!))];
    }

    /// <summary>
    /// Each figure is arranged so that more is better. Protection is therefore turned round: a
    /// damage_down_per of 0.9 gives 0.1.
    /// </summary>
    static Dictionary<string, float> FiguresOf(Player it) =>
        new()
        {
            [Power] = it.data.power,
            [Hull] = it.data.hpmax,
            [Shield] = it.data.shieldmax,
            [Speed] = it.data.add_move_speed,
            [Protection] = 1 - it.damage_down_per,
            [Guns] = it.shotData[0].add_skill_rate_power,
            [Missiles] = it.shotData[1].add_skill_rate_power,
            [HeavyShots] = it.shotData[2].add_skill_rate_power,
            [Errands] = (float)
                ScoutCrew.MinutesSaved(
                    new() { ScoutTime = 1000 },
                    [NetworkManager.ins!.userData.ShipList[$"{it.data_ship.id}"]]
                ),
        };
}
