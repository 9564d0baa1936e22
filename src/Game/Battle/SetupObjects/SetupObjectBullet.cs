namespace Vimra.Game;

/// <summary>What a thing looks like while it flies to its place. Nothing can hit it yet.</summary>
public sealed class SetupObjectBullet : FieldObject { }
