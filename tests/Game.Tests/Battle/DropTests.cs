using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Items that destroyed ships leave behind.</summary>
public sealed class DropTests : BattleRig
{
    [Fact]
    public void Items_have_a_sign_until_they_are_taken()
    {
        Begin();
        Pass(1);
        foreach (var drop in PLAY_DATA.ins.dataItemDrop.dic.Values.Where(static it => it.Effect > 0).ToArray())
        {
            var item = Battle.mgrWave.CreateItem(drop.ShardEnemyId, Foes.Make(20, 300), drop)!;
            string sign = Utility.GetEffectName(drop.Effect);
            Until(() => Sign() != null, $"{drop.Id} has no sign.", 2);
            var shown = Sign()!;
            item.Hide(false);
            Step(2);
            Assert.False(shown.Node.IsActive, $"{drop.Id} keeps its sign.");

            EffectObject? Sign() =>
                item.Node.GetAllBelow<EffectObject>().FirstOrDefault(it => it.IsShown && it.Node.Name == sign);
        }
    }

    [Fact]
    public void Items_that_drift_past_a_ship_are_drawn_to_it_and_taken()
    {
        Begin();
        Pass(1);
        foreach (
            var drop in PLAY_DATA.ins.dataItemDrop.dic.Values.Where(static it =>
                it is { Effect: > 0, IS_Follows: false }
            )
        )
        {
            var item = Battle.mgrWave.CreateItem(drop.ShardEnemyId, Foes.Make(20, 300), drop)!;
            Until(() => !item.IsShown, $"{drop.Id} stays.", 10);
            Assert.Equal(0, item.data.hp);
        }
    }

    /// <summary>The cases give what a row names for the league.</summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(2, 2)]
    [InlineData(-1, null)]
    public void The_league_replaces_some_items_by_others_or_by_none(int other, int? falls)
    {
        var data = PLAY_DATA.ins;
        var rows = data.dataItemDrop.dic;
        rows[1] = new() { Id = 1, Change_ItemDropId_Challenge = other };
        rows[2] = new() { Id = 2 };
        Assert.Same(rows[1], BattleRules.Now.DropOf(rows[1]));
        SampleBattle.Choose(PLAY_DATA.PLAYMODE.CHALLENGE, data.dataChallengeBattleListData.m_Dic.GetAt(0).Value);
        Assert.Equal(falls, BattleRules.Now.DropOf(rows[1])?.Id);
    }

    /// <summary>Each group drops one kind of item. The server gives those that are reported after the battle.</summary>
    [Theory]
    [InlineData(4, "4_2", false, 0)]
    [InlineData(11, "", true, 0)]
    [InlineData(9, "", false, 9011)]
    [InlineData(10, "", false, 9012)]
    public void Items_that_are_taken_are_reported_to_the_server_or_score_or_help_the_lead(
        int group,
        string told,
        bool scores,
        int buff
    )
    {
        Begin();
        Battle.m_ShipNoramlSkillsStop = true;
        PLAY_DATA.ins.dataItemDrop.CreateItem(group, Foes.Make(20, 300));
        var item = Battle.mgrWave.m_ItemList.Single();
        double score = Battle.mgrUI.status.dirScore;
        if (buff != 0)
        {
            Battle.list_player[1]!.TakeItem(item);
            Assert.True(item.data.hp > 0, "It is wasted on a ship that doesn't lead.");
        }
        Lead.TakeItem(item);
        Lead.TakeItem(item);
        Assert.Equal(told, string.Join(' ', Battle.DropItemList.Keys));
        Assert.All(Battle.DropItemList.Values, static it => Assert.Equal(1, it));
        Assert.Equal(scores, Battle.mgrUI.status.dirScore - score is >= 150 and <= 250);
        Assert.Equal(buff != 0, Lead.BuffCheck(buff));
    }

    [Fact]
    public void Items_that_drift_at_the_moment_of_victory_still_count()
    {
        var server = Connect();
        // Nothing is said at the end, which would give them time.
        PLAY_DATA.ins.stage!.succese_wave = null;
        Begin();
        Battle.m_ShipNoramlSkillsStop = true;
        var drop = PLAY_DATA.ins.dataItemDrop.dic.Values.First(static it => it is { Type: 2, IS_Follows: false });
        for (int i = 0; i < 3; i++)
            Battle.mgrWave.CreateItem(drop.ShardEnemyId, Foes.Make(60 * i - 60, 1500), drop)!.idx_item_drop = drop.Id;
        Battle.mgrWave.NextWaveGameEnd(WaveManager.GameResult.Succese, 0, true, false);
        Until(() => server.Got.Count > 0, "The server isn't told.");
        Assert.Equal(3, Json.Read<C2S_StageEnd>(server.Last.Body!).DropItemList[$"{drop.GroupId}_2"]);
    }
}
