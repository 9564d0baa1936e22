namespace Vimra.Game.Tests;

/// <summary>The figures with which ships begin a battle.</summary>
public sealed class SortieTests : BattleRig
{
    static PLAY_DATA Data => PLAY_DATA.ins;

    static P_UserData Account => NetworkManager.ins.userData;

    [Fact]
    public void Three_leaders_have_two_wingmen_each_and_the_first_one_flies()
    {
        Open();
        Assert.Equal([0, 1, 2], Battle.list_player.Select(it => it!.pos_index));
        Assert.Equal([10, 11, 12, 13, 14, 15], Battle.list_squad.Select(it => it!.pos_index));
        Assert.Equal(Battle.list_player[0], Lead);
        Assert.Equal(Lead, Battle.GetPlayer(999));
        Assert.Equal(Battle.list_player[1], Battle.GetPlayer(Data.PLAY_SHIP[1]));
    }

    [Fact]
    public void Higher_levels_and_parts_make_a_ship_stronger()
    {
        var row = Data.dataShip.dic[Data.PLAY_SHIP[0]];
        Data.PLAY_WING = [-1, -1, -1, -1, -1, -1];
        Open();
        float hp = Lead.data.hpmax,
            level = Lead.hp_level;
        Account.ShipList[$"{row.id}"].Level = 20;
        Account.ShipList[$"{row.id}"].Parts = [5, 5, 5];
        Battle.mgrStage.InitPlayer();
        Assert.True(Lead.hp_level > level && Lead.data.hpmax > hp);
        Assert.Equal(row.hpmax, Lead.hp_ship);
    }

    [Fact]
    public void A_ship_that_the_account_lacks_flies_at_its_first_level()
    {
        Account.ShipList.Clear();
        // A skill that stands twice in its table counts once.
        var skills = Data.dataShipSkill.m_DicGroup[Data.dataShip.dic[Data.PLAY_SHIP[0]].ShipGroupId];
        skills.Add(skills[0]);
        Open();
        Assert.Equal(0, Lead.hp_level + Lead.hp_total_ap);
        Assert.True(Lead.data.hp > 0);
    }

    [Fact]
    public void A_leader_carries_its_wingmens_hulls_within_its_limit()
    {
        Open();
        var row = Lead.data_ship;
        float own = Lead.hp_ship + Lead.hp_level + Lead.hp_parts + Lead.hp_total_ap;
        Assert.True(Lead.data.hpmax >= own);
        Assert.True(Lead.data.hpmax <= own * (1 + row.SquadHPShieldRate) * (1 + row.Era_Bonus) * 1.2f);
        Assert.Equal(Lead.data.hpmax, Lead.data.hp);
    }

    /// <summary>The account's strength in percents of what the stage asks for.</summary>
    [Theory]
    [InlineData(60, 5)]
    [InlineData(80, 4)]
    [InlineData(100, 3)]
    [InlineData(130, 2)]
    [InlineData(200, 1)]
    public void Enemies_are_as_strong_as_the_account_is_weak(int percent, int level)
    {
        Data.DATA_STAGE!.RecommentAP = 1000;
        Account.BoardData.Light[(int)BoardType.AP] = (long)percent * 10 << 36;
        Open();
        Assert.Equal(level, Battle.mgrStage.LOD);
        Assert.Equal(Math.Sign(level - 3), Math.Sign(Data.STAGE_STATE));
    }

    [Fact]
    public void A_second_sortie_forgets_the_first()
    {
        Open();
        var wingman = Battle.list_squad[0];
        int buffs = Battle.mgrStage.Passives.m_DicPassive.Sum(it => it.Count);
        Battle.mgrStage.InitPlayer();
        Step();
        Assert.True(wingman == null);
        var passives = Battle.mgrStage.Passives.m_DicPassive;
        Assert.Equal((10, buffs), (passives.Count, passives.Sum(it => it.Count)));
    }
}
