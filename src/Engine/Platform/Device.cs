using System.Globalization;
using System.Runtime.InteropServices;
using SDL;

namespace Vimra.Engine;

/// <summary>Facts about the machine, and the few things that the game may ask of it.</summary>
public static unsafe class Device
{
    /// <summary>The language of the system in two small letters, such as "en".</summary>
    public static string Language => Locale.Language;

    /// <summary>The country of the system in two capital letters, such as "US"; empty if the system doesn't tell.</summary>
    public static string Country => Locale.Country;

    public static string Model => Environment.MachineName;

    public static string System => RuntimeInformation.OSDescription;

    /// <summary>The charge, 0 to 1; null on a machine without a battery.</summary>
    public static float? Battery
    {
        get
        {
            int seconds,
                percent;
            SDL3.SDL_GetPowerInfo(&seconds, &percent);
            return percent < 0 ? null : percent / 100f;
        }
    }

    public static string Clipboard
    {
        get => IsVideoOn ? SDL3.SDL_GetClipboardText() ?? "" : clipboard;
        set
        {
            clipboard = value;
            if (IsVideoOn)
                SDL3.SDL_SetClipboardText(value);
        }
    }

    /// <summary>Opens a page in the player's browser. Only whole http and https addresses; false when it was refused.</summary>
    public static bool OpenAddress(string address)
    {
        if (!IsWebAddress(address))
        {
            Log.Warning("An address was not opened, because it is no web address.");
            return false;
        }
        Opened?.Invoke(address);
        return Opened is not null || SDL3.SDL_OpenURL(new Uri(address).AbsoluteUri);
    }

    /// <summary>Takes the addresses instead of the browser, in tests and driven runs.</summary>
    public static event Action<string>? Opened;

    /// <summary>Shows words in a small window of the system's own, for when the game can't have one.</summary>
    public static void Tell(string title, string text)
    {
        try
        {
            // Some systems don't break lines: long ones would be cut off.
            text = text.Replace(". ", ".\n");
            SDL3.SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, text, null);
        }
        catch (DllNotFoundException)
        {
            // The library that would show it is what the game lacks.
        }
    }

    public static bool IsWebAddress(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var uri)
        && (uri.Scheme == Uri.UriSchemeHttp || uri.Scheme == Uri.UriSchemeHttps);

    /// <summary>Desktops have no such id: the answer is empty and comes with the next frame.</summary>
    public static void AskAdvertisingId(Action<string> answer) => World.Post(() => answer(""));

    // What was copied while there is no window, as in tests.
    static string clipboard = "";

    static bool IsVideoOn => SDL3.SDL_WasInit(SDL_InitFlags.SDL_INIT_VIDEO) != 0;

    static (string Language, string Country) Locale => locale ??= ReadLocale();
    static (string, string)? locale;

    static (string, string) ReadLocale()
    {
        using var preferred = SDL3.SDL_GetPreferredLocales();
        if (preferred is not { Count: > 0 })
            return ("en", "");
        var first = preferred[0];
        return (
            (Marshal.PtrToStringUTF8((nint)first.language) ?? "en").ToLower(CultureInfo.InvariantCulture),
            Marshal.PtrToStringUTF8((nint)first.country) ?? ""
        );
    }
}
