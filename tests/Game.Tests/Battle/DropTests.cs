/*
 * Follows items from the moment they are dropped to what they bring: points, a boost for the lead,
 * or a find that is reported to the server. An item is an Enemy that mgrWave creates from a row of
 * the drop data and keeps in its list; one that has been taken has no hull left. The tests either
 * let it drift to the ships or hand it to one with TakeItem. Drop prepares the fight for the
 * latter.
 */
namespace Vimra.Game.Tests;

/// <summary>Items that destroyed ships leave behind.</summary>
public sealed class DropTests : BattleRig
{
    [Fact]
    public void Items_have_a_sign_until_they_are_taken()
    {
        Begin();
        Pass(1);
        foreach (var drop in PLAY_DATA.ins.dataItemDrop.dic.Values.Where(static it => it.Effect > 0))
        {
            var item = Battle.mgrWave.CreateItem(drop.ShardEnemyId, Foes.Make(20, 300), drop)!;
            string sign = Utility.GetEffectName(drop.Effect);
            // The sign may come some frames after its item, so it is waited for.
            Until(() => Sign() != null, $"{drop.Id} has no sign.", 2);
            // Kept for the check below, since Sign finds only signs that are shown.
            var shown = Sign()!;
            item.Hide(false);
            Step(2);
            Assert.False(shown.Node.IsActive, $"{drop.Id} keeps its sign.");

            // Searches below the item at each call, by the name that belongs to the effect of the
            // row.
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
            // An item that has drifted away is hidden too. Only the empty hull tells that it was
            // taken.
            Assert.Equal(0, item.data.hp);
        }
    }

    /// <param name="other">What the row of item 1 names for the league: 0 for itself, -1 for nothing.</param>
    /// <param name="falls">The item that the league drops in its place.</param>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(2, 2)]
    [InlineData(-1, null)]
    public void The_league_replaces_some_items_by_others_or_by_none(int other, int? falls)
    {
        var data = PLAY_DATA.ins;
        var rows = data.dataItemDrop.dic;
        // Both rows hold nothing but what the rule needs, so the result does not hang on the
        // game's own data.
        rows[1] = new() { Id = 1, Change_ItemDropId_Challenge = other };
        rows[2] = new() { Id = 2 };
        // Asked before the league is chosen: in another mode the row stands for itself, whatever
        // it names.
        Assert.Same(rows[1], BattleRules.Now.DropOf(rows[1]));
        SampleBattle.Choose(PLAY_DATA.PLAYMODE.CHALLENGE, data.dataChallengeBattleListData.m_Dic.GetAt(0).Value);
        // With 0 the answer is row 1, with 2 it is row 2, and with -1 it is null, which the
        // question mark passes on.
        Assert.Equal(falls, BattleRules.Now.DropOf(rows[1])?.Id);
    }

    /// <summary>The server gives items of this kind after the battle.</summary>
    [Fact]
    public void A_find_that_is_taken_is_reported_once()
    {
        var item = Drop(Finds);
        double before = Battle.mgrUI.status.dirScore;
        Lead.TakeItem(item);
        // The item was used up by the first call, so this one must not count again.
        Lead.TakeItem(item);
        Assert.Equal(before, Battle.mgrUI.status.dirScore);
        var (kind, count) = Assert.Single(Battle.DropItemList);
        // The key joins the group, here 4, and the type of the item.
        Assert.Equal("4_2", kind);
        Assert.Equal(1, count);
    }

    [Fact]
    public void Points_that_are_taken_score_once()
    {
        var item = Drop(Points);
        double before = Battle.mgrUI.status.dirScore;
        Lead.TakeItem(item);
        Lead.TakeItem(item);
        // The range is wide enough for one item and too narrow for two: twice the least value
        // would be 300.
        Assert.InRange(Battle.mgrUI.status.dirScore - before, 150, 250);
        Assert.Empty(Battle.DropItemList);
    }

    [Theory]
    [InlineData(Repairs, RepairBuff)]
    [InlineData(Lights, LightBuff)]
    public void A_boost_that_is_taken_helps_the_lead(int group, int buff)
    {
        var item = Drop(group);
        double before = Battle.mgrUI.status.dirScore;
        Lead.TakeItem(item);
        // The boost shows as a buff on the lead. It gives no points and is not reported.
        Assert.True(Lead.BuffCheck(buff));
        Assert.Equal(before, Battle.mgrUI.status.dirScore);
        Assert.Empty(Battle.DropItemList);
    }

    [Fact]
    public void A_boost_is_not_wasted_on_a_ship_that_does_not_lead()
    {
        var item = Drop(Repairs);
        Battle.list_player[1]!.TakeItem(item);
        // The hull is untouched, so the lead can still take the item.
        Assert.True(item.data.hp > 0);
    }

    // Groups of items. Each drops one kind.
    const int Finds = 4;
    const int Repairs = 9;
    const int Lights = 10;
    const int Points = 11;

    // What two of them give to the lead
    const int RepairBuff = 9011;
    const int LightBuff = 9012;

    /// <summary>Begins a fight in which an enemy drops an item of a group.</summary>
    static Enemy Drop(int group)
    {
        Begin();
        HoldFire();
        PLAY_DATA.ins.dataItemDrop.CreateItem(group, Foes.Make(20, 300));
        // Single makes sure that the group has dropped exactly one item.
        return Battle.mgrWave.m_ItemList.Single();
    }

    [Fact]
    public void Items_that_drift_at_the_moment_of_victory_still_count()
    {
        var server = Connect();
        // Nothing is said at the end, which would give them time.
        PLAY_DATA.ins.stage!.succese_wave = null;
        Begin();
        HoldFire();
        var drop = PLAY_DATA.ins.dataItemDrop.dic.Values.First(static it => it is { Type: 2, IS_Follows: false });
        // Puts the items at X -60, 0 and 60, and so far ahead that no ship can have reached them
        // when the battle ends.
        for (int i = 0; i < 3; i++)
            Battle.mgrWave.CreateItem(drop.ShardEnemyId, Foes.Make(60 * i - 60, 1500), drop)!.idx_item_drop = drop.Id;
        // Without a delay the victory comes while the three still drift.
        Battle.mgrWave.NextWaveGameEnd(WaveManager.GameResult.Succese, delay: 0);
        UntilTold(server);
        // They share one key, so the report holds a count of 3 and not three entries.
        Assert.Equal(3, Json.Read<C2S_StageEnd>(server.Last.Body!).DropItemList[$"{drop.GroupId}_2"]);
    }
}
