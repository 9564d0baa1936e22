namespace Vimra.Game.Tests;

/// <summary>The first passive skill of each ship. The second one is measured in <see cref="PassiveWordTests"/>.</summary>
public sealed class ShipPassiveTests : BattleRig
{
    /// <summary>Three ships lead at a time, so some of the last ones are tried twice.</summary>
    /// <param name="first">The group of the first ship. The next two fly with it.</param>
    [Theory]
    [InlineData(1)]
    [InlineData(4)]
    [InlineData(7)]
    [InlineData(10)]
    [InlineData(13)]
    [InlineData(14)]
    public void The_passive_skill_of_a_ship_changes_one_of_its_figures(int first)
    {
        var data = PLAY_DATA.ins;
        SHIP_DATA[] ships = [.. Enumerable.Range(first, 3).Select(it => data.dataShip.dicGroup[it])];
        data.PLAY_SHIP = [.. ships.Select(static it => it.id)];
        string[] unskilled = FiguresOfLeads(static _ => false),
            skilled = FiguresOfLeads(static it => it.SkillKind == SHIP_SKILL_DATA.FirstPassive);
        for (int i = 0; i < ships.Length; i++)
            Assert.True(unskilled[i] != skilled[i], $"The skill of {ships[i].model} does nothing.");
    }

    /// <summary>Opens a battle whose leads have learnt nothing but some skills, and returns their figures.</summary>
    static string[] FiguresOfLeads(Func<SHIP_SKILL_DATA, bool> isLearnt)
    {
        var data = PLAY_DATA.ins;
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

    /// <summary>All figures that a passive skill can change.</summary>
    static string FiguresOf(Player it) =>
        string.Join(
            ' ',
            [
                it.data.power,
                it.data.hpmax,
                it.data.shieldmax,
                it.data.add_move_speed,
                it.damage_down_per,
                // Some ships have a passive skill that only helps on errands.
                ScoutCrew.MinutesSaved(
                    new() { ScoutTime = 1000 },
                    [NetworkManager.ins!.userData.ShipList[$"{it.data_ship.id}"]]
                ),
                .. it.shotData.Select(static gun => gun.add_skill_rate_power),
            ]
        );
}
