namespace Vimra.Game;

/// <summary>The look of an object while it flies to its place. Nothing can hit it yet.</summary>
public sealed class SetupObjectBullet : FieldObject { }
