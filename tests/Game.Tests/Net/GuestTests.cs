using Vimra.Engine;

namespace Vimra.Game.Tests;

public sealed class GuestTests : GameTest
{
    readonly string before = App.DataFolder;
    readonly string folder = Directory.CreateTempSubdirectory("guest").FullName;

    public GuestTests() => App.DataFolder = folder;

    public override void Dispose()
    {
        App.DataFolder = before;
        Directory.Delete(folder, true);
        base.Dispose();
    }

    [Theory]
    [InlineData("guest.key", "")]
    [InlineData("guest.key", "0123456789ABCDEF 01")]
    [InlineData("guest.key", null)]
    [InlineData("guest.key.spare", "?")]
    public void A_guest_stays_the_same_when_one_key_is_damaged(string file, string? text)
    {
        string first = LogIn();
        string path = Path.Combine(folder, file);
        byte[] whole = File.ReadAllBytes(path);
        if (text is null)
            File.Delete(path);
        else
            File.WriteAllText(path, text);
        Assert.Equal(first, LogIn());
        Assert.Equal(whole, File.ReadAllBytes(path));
    }

    static string LogIn()
    {
        var platform = GamePlatformControlManager.Instance;
        platform.Login(GamePlatformControlManager.Guest);
        Assert.True(platform.IsLogin());
        return platform.GetUserID() + platform.GetAccessToken();
    }
}
