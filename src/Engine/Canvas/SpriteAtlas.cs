namespace Vimra.Engine;

/// <summary>
/// Sprites that belong together under one name, such as "card". Those that a sheet of its own lacks come from all that are known
/// by name.
/// </summary>
public sealed class SpriteAtlas(string name, SpriteSheet? sheet = null)
{
    public string Name { get; } = name;

    public Sprite? Find(string name) => sheet?.Sprites.TryGetValue(name, out var own) == true ? own : Sprite.Find(name);
}
