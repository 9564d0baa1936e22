namespace Vimra.Game.Tests;

/// <summary>The first passive skill of each ship. The second one is measured in <see cref="PassiveWordTests"/>.</summary>
public sealed class ShipPassiveTests : BattleRig
{
    /// <summary>Three ships lead at a time, so some of the last ones are tried twice.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(4)]
    [InlineData(7)]
    [InlineData(10)]
    [InlineData(13)]
    [InlineData(14)]
    public void The_passive_skill_of_a_ship_makes_it_better(int first)
    {
        var data = PLAY_DATA.ins;
        SHIP_DATA[] ships = [.. Enumerable.Range(first, 3).Select(it => data.dataShip.dicGroup[it])];
        data.PLAY_SHIP = [.. ships.Select(static it => it.id)];
        string[] bare = Fly(0),
            one = Fly(6);
        for (int i = 0; i < 3; i++)
            Assert.True(bare[i] != one[i], $"{ships[i].model}'s does nothing.");
    }

    /// <summary>The figures of three leads that have learnt nothing but their skill of this kind.</summary>
    static string[] Fly(int kind)
    {
        var data = PLAY_DATA.ins;
        foreach (int id in data.PLAY_SHIP)
            NetworkManager.ins!.userData.ShipList[$"{id}"] = new()
            {
                RecordID = $"{id}",
                Level = 1,
                SkillList = new(
                    data.dataShipSkill.m_DicGroup[data.dataShip.dic[id].ShipGroupId]
                        .Where(it => it.SkillKind == kind)
                        .Select(static it => KeyValuePair.Create($"{it.SkillId}", 1))
                ),
            };
        Open();
        return [.. Battle.list_player.Select(static it => FiguresOf(it!))];
    }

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
