namespace Vimra.Game.Tests;

/// <summary>Enemies that are kept for the next battle.</summary>
public sealed class EnemyReserveTests : BattleRig
{
    /// <summary>
    /// If all were kept, each battle on a new stage would need more memory than the one before.
    /// </summary>
    [Fact]
    public void A_battle_keeps_only_those_enemies_of_earlier_ones_that_its_stage_needs()
    {
        Open();
        var data = PLAY_DATA.ins;
        var own = StageCast.From(data, data.COMMON_STAGE_DATA!).Found.m_Ships;
        string stranger = data.groupEnemy.Values.Select(static it => it.model).First(it => !own.Contains(it));
        foreach (string model in (string[])[own[0], stranger])
            Assert.NotNull(Battle.mgrEnemy.GetEnemy(model));
        Open();
        Pass(3);
        var ready = Battle.mgrEnemy.tranParent.Children;
        var names = new List<string>();
        foreach (var it in ready)
            names.Add(it.Name);
        Assert.Contains(own[0], names);
        Assert.DoesNotContain(stranger, names);
    }
}
