namespace Vimra.Game;

/// <summary>The tags by which things in a battle know what they have met. That of enemies stands with them.</summary>
public static partial class Utility
{
    public const string PLAYER = "Player";
    public const string FRIEND = "Friend";
    public const string SUMMONPLAYER = "SummonPlayer";
    public const string BULLET = "Bullet";
    public const string SETUPOBJECT = "SetupObject";
    public const string EFFECT = "Effect";
}
