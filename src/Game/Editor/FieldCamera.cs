namespace Vimra.Game;

/// <summary>The cameras of the field, by their places in <see cref="ToolManager.cams"/>.</summary>
public static class FieldCamera
{
    /// <summary>Looks as in the game. The others are flat.</summary>
    public const int Game = 0;
    public const int Top = 1;
    public const int Side = 2;
    public const int Front = 3;
}
