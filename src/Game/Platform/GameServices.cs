namespace Vimra.Game;

/// <summary>Where the launching configuration, the packages and the game server are found.</summary>
public static class GameServices
{
    /// <summary>Such as "http://127.0.0.1:40123". The program sets it before the first scene opens.</summary>
    public static string Home { get; set; } = "";
}
