using System.Security.Cryptography;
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

    /// <summary>Whoever has this file is the guest: only the device's user can read it.</summary>
    static Player GuestOfDevice()
    {
        string path = Path.Combine(App.DataFolder, "guest.key");
        if (File.Exists(path) && File.ReadAllText(path).Split(' ') is [{ Length: > 0 } id, { Length: > 0 } key])
            return new Player(id, key);
        var guest = new Player(NewKey(8), NewKey(32));
        Directory.CreateDirectory(App.DataFolder);
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using var file = new StreamWriter(path, options);
        file.Write($"{guest.Id} {guest.Key}");
        return guest;
    }

    static string NewKey(int bytes) => Convert.ToHexString(RandomNumberGenerator.GetBytes(bytes));
}
