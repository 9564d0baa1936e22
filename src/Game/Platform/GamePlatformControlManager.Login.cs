using System.Security.Cryptography;
using System.Text;
using Vimra.Engine;

namespace Vimra.Game;

public sealed partial class GamePlatformControlManager
{
    /// <summary>Called once at the end of a login, with the error code or 0.</summary>
    public Action<int>? m_LoginCallback;

    /// <summary>The provider for players without an account elsewhere.</summary>
    public const string Guest = "guest";

    public const string Google = "google";
    public const string Apple = "appleid";

    public string LastProvider => Preferences.GetString(ProviderKey);

    /// <summary>Whether somebody has logged in on this device before.</summary>
    public bool isBeforLogin() => LastProvider.Length > 0;

    public bool IsLogin() => player is not null;

    public string GetUserID() => player?.Id ?? "";

    public string GetAccessToken() => player?.Key ?? "";

    /// <param name="providerName">The provider; empty for the last one used.</param>
    public void Login(string providerName)
    {
        if (providerName.Length == 0)
            providerName = LastProvider;
        if (providerName.Length == 0)
            return;
        int error = 0;
        player = null;
        try
        {
            if (!providers.Contains(providerName))
                error = NotSupported;
            else if (PutAsideDamaged(providerName))
                error = KeyDamaged;
            else
                player = PlayerOf(providerName);
        }
        catch (Exception reason) when (reason is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The player of this device can't be read or kept: {reason.Message}");
            error = NotKept;
        }
        if (player is not null)
        {
            Preferences.Set(ProviderKey, providerName);
            Watch();
        }
        Once.Call(ref m_LoginCallback, error);
    }

    public void Logout(Action<bool> done)
    {
        player = null;
        Forget();
        done(true);
    }

    /// <summary>The providers whose login leads to the player's account, including the guest login of this device.</summary>
    public IEnumerable<string> Mappings => providers.Where(it => player is not null && Known(it)?.Id == player.Id);

    /// <summary>Links the account with one more provider.</summary>
    /// <param name="fncCallback">Called when the account is linked.</param>
    /// <param name="refused">Called with the error code if it can't be linked.</param>
    public void AddMapping(string providerName, Action fncCallback, Action<int>? refused = null)
    {
        int error = Link(providerName);
        if (error == 0)
            fncCallback();
        else
            refused?.Invoke(error);
    }

    const string ProviderKey = "PLATFORM_PROVIDER";

    // The bytes of a player's id and key. As text they are twice as long.
    const int IdBytes = 8;
    const int KeyBytes = 32;

    // What the errors of the platform stand for here.
    const int NotLoggedIn = (int)PlatformError.NOT_LOGGED_IN;
    const int NotSupported = (int)PlatformError.AUTH_NOT_SUPPORTED_PROVIDER;
    const int NotKept = (int)PlatformError.AUTH_EXTERNAL_LIBRARY_ERROR;
    const int KeyDamaged = (int)PlatformError.AUTH_TOKEN_LOGIN_INVALID_TOKEN_INFO;
    const int LinkFailed = (int)PlatformError.AUTH_ADD_MAPPING_FAILED;
    const int LinkedWithOther = (int)PlatformError.AUTH_ADD_MAPPING_ALREADY_MAPPED_TO_OTHER_MEMBER;
    const int LinkedAlready = (int)PlatformError.AUTH_ADD_MAPPING_ALREADY_HAS_SAME_IDP;
    const int GuestCantBeLinked = (int)PlatformError.AUTH_ADD_MAPPING_CANNOT_ADD_GUEST_IDP;

    // The providers that exist here. Each knows one player, the user of this device.
    static readonly string[] providers = [Guest, Google, Apple];

    sealed record Player(string Id, string Key);

    Player? player;

    /// <returns>The error's code, 0 for none.</returns>
    internal int Link(string provider)
    {
        if (player is null)
            return NotLoggedIn;
        if (provider == Guest)
            return GuestCantBeLinked;
        if (!providers.Contains(provider))
            return NotSupported;
        try
        {
            if (Known(provider) is { } other)
                return other.Id == player.Id ? LinkedAlready : LinkedWithOther;
            Keep(provider, player);
            return 0;
        }
        catch (Exception reason) when (reason is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The link can't be kept: {reason.Message}");
            return LinkFailed;
        }
    }

    /// <summary>
    /// The player of a provider's file, which only the user of this device can read. There are two copies, because the account
    /// would be lost without it.
    /// </summary>
    static Player PlayerOf(string provider)
    {
        var known = Known(provider) ?? new Player(NewKey(IdBytes), NewKey(KeyBytes));
        Keep(provider, known);
        return known;
    }

    /// <summary>
    /// Renames the copies if none of them can be read, so that the next login creates a new player. Returns whether it did.
    /// </summary>
    static bool PutAsideDamaged(string provider)
    {
        string[] copies = [.. new[] { PathOf(provider), SpareOf(provider) }.Where(File.Exists)];
        if (copies.Length == 0 || Known(provider) is not null)
            return false;
        foreach (string copy in copies)
            File.Move(copy, copy + ".damaged", overwrite: true);
        return true;
    }

    static Player? Known(string provider) => Read(PathOf(provider)) ?? Read(SpareOf(provider));

    static void Keep(string provider, Player player)
    {
        if (Known(provider) is null)
            Files.Write(PathOf(provider), Write(player), isPrivate: true);
        foreach (string copy in (string[])[PathOf(provider), SpareOf(provider)])
            if (Read(copy) is null)
                Files.TryWrite(copy, Write(player), isPrivate: true);
    }

    static string PathOf(string provider) => Path.Combine(App.DataFolder, provider + ".key");

    static string SpareOf(string provider) => PathOf(provider) + ".spare";

    static byte[] Write(Player player) => Encoding.ASCII.GetBytes($"{player.Id} {player.Key} {SumOf(player)}");

    /// <summary>
    /// The player in a file; null if it is damaged, because the server would refuse it or take it for a new player.
    /// </summary>
    static Player? Read(string path)
    {
        if (
            !File.Exists(path)
            || File.ReadAllText(path).Split(' ')
                is not [{ Length: 2 * IdBytes } id, { Length: 2 * KeyBytes } key, .. var sum]
        )
            return null;
        var player = new Player(id, key);
        // Files of earlier versions have no checksum.
        return sum.Length == 0 || sum[0] == SumOf(player) ? player : null;
    }

    static string SumOf(Player player) =>
        Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(player.Id + player.Key)))[..8];

    static string NewKey(int bytes) => Convert.ToHexString(RandomNumberGenerator.GetBytes(bytes));
}
