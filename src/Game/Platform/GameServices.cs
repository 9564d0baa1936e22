namespace Vimra.Game;

/// <summary>The address of the server with the launching configuration, the packages and the game server.</summary>
public static class GameServices
{
    /// <summary>The address, such as "http://127.0.0.1:40123". The program sets it before the first scene opens.</summary>
    public static string Home { get; set; } = "";
}
