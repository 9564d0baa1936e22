/*
 * Checks that a guest keeps one identity through two key files in the data folder, and that other
 * logins can be linked to it. The damage tests share one path: CheckRepaired logs in so that the
 * files exist, harms one of them, logs in again and compares. LogIn returns the user id and the
 * token joined, so one comparison covers both. The tests of links depend on the order of logins,
 * because linking is refused before a login and applies to the account logged in last.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The player's id on this device, and the logins that lead to the same account.</summary>
public sealed class GuestTests : GameTest
{
    // The key of the guest, and a copy of it
    const string Key = "guest.key";
    const string Spare = "guest.key.spare";

    readonly string folder;

    public GuestTests()
    {
        // Comes before the folder is read, so that the paths built from it name the folder which
        // this test's logins use.
        UseOwnDataFolder();
        folder = App.DataFolder;
    }

    /// <summary>Damages a key, and expects that the guest is the same and that the key is whole again.</summary>
    void CheckRepaired(string file, Action<string> damage)
    {
        // The login has to come first: it writes both keys, and without them there would be
        // nothing to read or damage.
        string guest = LogIn();
        string path = Path.Combine(folder, file);
        byte[] whole = File.ReadAllBytes(path);
        damage(path);
        Assert.Equal(guest, LogIn());
        // The same guest alone would not show a repair, as the other key could have supplied it.
        // The bytes show that the harmed file was written again.
        Assert.Equal(whole, File.ReadAllBytes(path));
    }

    [Theory]
    [InlineData(Key, "")]
    [InlineData(Key, "0123456789ABCDEF 01")]
    [InlineData(Spare, "?")]
    public void A_guest_stays_the_same_when_one_key_is_damaged(string file, string text) =>
        CheckRepaired(file, path => File.WriteAllText(path, text));

    [Fact]
    public void A_guest_stays_the_same_when_one_key_is_missing() => CheckRepaired(Key, File.Delete);

    [Theory]
    [InlineData(3)] // in the id
    [InlineData(30)] // in the key
    public void One_wrong_letter_makes_nobody_else_of_a_guest(int place) =>
        CheckRepaired(
            Key,
            path =>
            {
                byte[] damaged = File.ReadAllBytes(path);
                // Writes '0', or '1' where a '0' stood, so the byte differs in either case. The
                // length stays the same, so only the content can give the damage away.
                damaged[place] = (byte)(damaged[place] == '0' ? '1' : '0');
                File.WriteAllBytes(path, damaged);
            }
        );

    [Fact]
    public void Whose_keys_are_both_damaged_is_told_before_beginning_anew()
    {
        string first = LogIn();
        string[] files = [Path.Combine(folder, Key), Path.Combine(folder, Spare)];
        // With both files spoilt, neither can restore the other.
        foreach (string file in files)
            File.WriteAllText(file, "?");
        int told = 0;
        Platform.m_LoginCallback = code => told = code;
        // Calls Login directly, since LogIn expects success and this attempt has to fail with a
        // code for the callback.
        Platform.Login(GamePlatformControlManager.Guest);
        Assert.EndsWith("INVALID_TOKEN_INFO", UIPopup.PlatformErrorName(told));
        Assert.False(Platform.IsLogin());
        // The unreadable keys are kept beside the old names with their content unchanged. Only the
        // next login makes a new guest.
        Assert.All(files, static it => Assert.Equal("?", File.ReadAllText(it + ".damaged")));
        Assert.NotEqual(first, LogIn());
    }

    [Fact]
    public void A_key_of_an_earlier_version_still_counts()
    {
        string id = new('A', 16),
            key = new('B', 64);
        // Only the first file is written, without a spare: 16 letters, a space and 64 letters.
        // LogIn joins id and token without the space, hence id + key below.
        File.WriteAllText(Path.Combine(folder, Key), $"{id} {key}");
        Assert.Equal(id + key, LogIn());
    }

    [Fact]
    public void A_linked_login_leads_to_the_same_account()
    {
        Assert.NotEqual(0, Platform.Link(GamePlatformControlManager.Google));
        string guest = LogIn();
        Assert.Empty(UILinkPopup.Linked);
        bool isLinked = false;
        // The flag is checked right after the call, so the callback has to run before AddMapping
        // returns.
        Platform.AddMapping(GamePlatformControlManager.Google, () => isLinked = true);
        Assert.True(isLinked);
        Assert.Equal([GamePlatformControlManager.Google], UILinkPopup.Linked);
        Assert.Equal(guest, LogIn(GamePlatformControlManager.Google));
        Assert.NotEqual(guest, LogIn(GamePlatformControlManager.Apple));
    }

    [Theory]
    [InlineData("guest", "CANNOT_ADD_GUEST_IDP")]
    [InlineData("google", "ALREADY_HAS_SAME_IDP")]
    [InlineData("appleid", "ALREADY_MAPPED_TO_OTHER_MEMBER")]
    [InlineData("line", "NOT_SUPPORTED_PROVIDER")]
    public void A_link_that_can_not_be_is_refused_and_told(string provider, string reason)
    {
        // The order sets up the refusals: Apple gets an account of its own, then the guest logs in
        // and links Google. So Apple belongs to another member, and Google is already on this one.
        LogIn(GamePlatformControlManager.Apple);
        LogIn();
        Platform.Link(GamePlatformControlManager.Google);
        Assert.EndsWith(reason, UIPopup.PlatformErrorName(Platform.Link(provider)));
        Assert.Equal([GamePlatformControlManager.Google], UILinkPopup.Linked);
    }

    static GamePlatformControlManager Platform => GamePlatformControlManager.Instance;

    static string LogIn(string provider = GamePlatformControlManager.Guest)
    {
        Platform.Login(provider);
        Assert.True(Platform.IsLogin());
        return Platform.GetUserID() + Platform.GetAccessToken();
    }
}
