using System.Security.Cryptography;
using System.Text;
using Vimra.Engine;

namespace Vimra.Game;

public sealed partial class GamePlatformControlManager
{
    /// <summary>Told once how a login has ended: the error's code, 0 for none.</summary>
    public Action<int>? m_LoginCallback;

    /// <summary>The provider that this device knows; the others have no server here.</summary>
    public const string Guest = "guest";

    public string LastProvider => Preferences.GetString(ProviderKey);

    /// <summary>Somebody has logged in on this device before.</summary>
    public bool isBeforLogin() => LastProvider.Length > 0;

    public bool IsLogin() => player is not null;

    public string GetUserID() => player?.Id ?? "";

    public string GetAccessToken() => player?.Key ?? "";

    /// <param name="providerName">Empty for the one before.</param>
    public void Login(string providerName)
    {
        if (providerName.Length == 0)
            providerName = LastProvider;
        if (providerName.Length == 0)
            return;
        int error = NotSupported;
        player = null;
        try
        {
            if (providerName == Guest)
                (player, error) = (GuestOfDevice(), 0);
        }
        catch (Exception reason) when (reason is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The guest of this device can't be read or kept: {reason.Message}");
            error = NoGuest;
        }
        if (player is not null)
            Preferences.Set(ProviderKey, providerName);
        var told = m_LoginCallback;
        m_LoginCallback = null;
        told?.Invoke(error);
    }

    public void Logout(Action<bool> done)
    {
        player = null;
        done(true);
    }

    const string ProviderKey = "PLATFORM_PROVIDER";
    const int NotSupported = 3002;
    const int NoGuest = 3003;

    sealed record Player(string Id, string Key);

    Player? player;

    /// <summary>
    /// Whoever has this file is the guest: only the device's user can read it. Without it the account is lost, so there are two.
    /// </summary>
    static Player GuestOfDevice()
    {
        string path = Path.Combine(App.DataFolder, "guest.key"),
            spare = path + ".spare";
        var guest = Read(path) ?? Read(spare);
        if (guest is null)
        {
            guest = new Player(NewKey(IdBytes), NewKey(KeyBytes));
            Files.Write(path, Write(guest), isPrivate: true);
        }
        foreach (string copy in (string[])[path, spare])
            if (Read(copy) is null)
                Files.TryWrite(copy, Write(guest), isPrivate: true);
        return guest;
    }

    const int IdBytes = 8;
    const int KeyBytes = 32;

    static byte[] Write(Player guest) => Encoding.ASCII.GetBytes($"{guest.Id} {guest.Key}");

    static Player? Read(string path) =>
        File.Exists(path)
        && File.ReadAllText(path).Split(' ') is [{ Length: 2 * IdBytes } id, { Length: 2 * KeyBytes } key]
            ? new Player(id, key)
            : null;

    static string NewKey(int bytes) => Convert.ToHexString(RandomNumberGenerator.GetBytes(bytes));
}
