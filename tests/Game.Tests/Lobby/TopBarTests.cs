/*
 * Fills an account up to its limits and checks that the lobby's top bar still shows the figures
 * legibly. The limits come from the game's own table in the content, so a change there is tested
 * against the room in the layout.
 */
using System.Text;

namespace Vimra.Game.Tests;

/// <summary>The room for the figures at the top of the lobby.</summary>
public sealed class TopBarTests : PopupTest
{
    [Fact]
    public void The_most_that_an_account_can_hold_is_readable()
    {
        Tables["SystemValueData"] = Encoding.UTF8.GetString(content.Read("tables/SystemValueData.csv")!);
        Tables["AccountLevelData"] = "Level,PlayToken_Max\n50,158";
        Data.LoadTables();
        var account = Hub.userData;
        account.Level = 50;
        account.Cash = Data.dataSystem.GetMaxCash();
        account.Money = Data.dataSystem.GetMaxMoney();
        Hub.CurrentPlayToken = account.PlayToken = (int)Data.dataSystem.GetMaxPlayToken();
        var top = Make<UILobbyTop>("lobby/top");
        top.Init();
        Pass(1.5f);
        Assert.Equal("9,999", top.txtToken.Value);
        Assert.Equal("100.00M", top.txtCash.Value);
        Assert.Equal("1000.00M", top.txtMoney.Value);
        foreach (var text in new[] { top.txtToken, top.txtTokenMax, top.txtCash, top.txtMoney })
            Assert.InRange(text.Rect.Width / text.PreferredWidth, 0.85f, 1);
    }
}
