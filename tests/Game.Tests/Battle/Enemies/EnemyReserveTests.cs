namespace Vimra.Game.Tests;

/// <summary>Enemies that are kept for the next battle.</summary>
public sealed class EnemyReserveTests : BattleRig
{
    [Fact]
    public void The_first_wave_of_the_first_battle_finds_its_enemies_built()
    {
        Open();
        var (all, parent) = (Battle.mgrEnemy.list, Battle.mgrEnemy.tranParent);
        int built = 0;
        for (; all.Count == 0; Step())
            built = parent.ChildCount;
        Assert.InRange(all.Count, 2, built);
        Assert.Equal(built, parent.ChildCount);
    }

    /// <summary>
    /// If all were kept, each battle on a new stage would need more memory than the one before.
    /// </summary>
    [Fact]
    public void A_battle_keeps_only_those_enemies_of_earlier_ones_that_its_stage_needs()
    {
        Open();
        var data = PLAY_DATA.ins;
        var own = StageCast.From(data, data.COMMON_STAGE_DATA!).Found.m_Ships;
        string needed = own[0],
            stranger = data.groupEnemy.Values.Select(static it => it.model).First(it => !own.Contains(it));
        Assert.NotNull(Battle.mgrEnemy.GetEnemy(needed));
        Assert.NotNull(Battle.mgrEnemy.GetEnemy(stranger));
        // The next battle takes what it needs while it loads, and the rest is removed.
        Open();
        Pass(3);
        List<string> kept = [];
        foreach (var it in Battle.mgrEnemy.tranParent.Children)
            kept.Add(it.Name);
        Assert.Contains(needed, kept);
        Assert.DoesNotContain(stranger, kept);
    }
}
