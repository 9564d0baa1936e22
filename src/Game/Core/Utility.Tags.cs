namespace Vimra.Game;

// Tags that tell what a collider in battle belongs to. The tag of enemies is in another file.
public static partial class Utility
{
    public const string PLAYER = "Player";
    public const string FRIEND = "Friend";
    public const string SUMMONPLAYER = "SummonPlayer";
    public const string BULLET = "Bullet";
    public const string SETUPOBJECT = "SetupObject";
    public const string EFFECT = "Effect";
}
