/*
 * Checks the bars of UIGameResultExp, which show experience as a share of what the level needs.
 * Ship and account state is set as it stands after the flight, and the gauge works back from the
 * gain.
 */
namespace Vimra.Game.Tests;

/// <summary>The gauge of experience after a flight.</summary>
public sealed class ShipExperienceTests : PopupTest
{
    // Level 1 takes 100, level 2 takes 200.
    [Theory]
    [InlineData(1, 70, 60, 0.1f, 0.7f)]
    [InlineData(2, 30, 60, 0.7f, 0.15f)]
    public void A_ship_that_has_learnt_rises_into_its_next_level(int level, int exp, int gain, float from, float to)
    {
        for (int i = 1; i <= 2; i++)
            Data.lvShip.dic[i] = new() { Level = i, NeedExp = 100 * i };
        Data.PLAY_SHIP[0] = 11;
        NetworkManager.ins.userData.ShipList["11"] = new() { Level = level, Exp = exp };
        var gauge = Make<UIGameResultExp>("result/exp");
        // Exp is the state after the gain. With 30 in level 2 and a gain of 60, the ship had 70 of
        // 100 in level 1, so the bar goes from 0.7 to 30 / 200 = 0.15.
        gauge.beforeLv = 1;
        gauge.SetAddShipExp(gain, 0, 0);
        Assert.Equal(from, gauge.imgExp.Value, 0.001);
        Pass(2.5f);
        Assert.Equal(to, MathF.Round(gauge.imgExpPlus.Value, 3));
        Assert.Equal($"+{gain}", gauge.txtExpPlus.Value);
    }

    [Fact]
    public void At_the_top_level_the_gauge_is_full_without_a_number()
    {
        // NeedExp stays 0 in this row, so it gives no share to show; the bar is full instead.
        Data.lvAccount.dic[50] = new() { Level = 50 };
        NetworkManager.ins.userData.Level = 50;
        var gauge = Make<UIGameResultExp>("result/exp");
        gauge.SetAddAccountExp(0, 0);
        Pass(1.5f);
        Assert.Equal(1f, gauge.imgExp.Value);
        Assert.Equal("", gauge.txtExp!.Value);
    }
}
