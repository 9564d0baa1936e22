using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The widget in which a <see cref="SpriteImageLoader"/> shows its picture. Pictures in memory are shared by all widgets of the same
/// kind, under their file names.
/// </summary>
interface IPictureTarget
{
    /// <summary>The picture on show; null for none.</summary>
    Texture? Picture { get; }

    /// <summary>Whether the widget is drawn.</summary>
    bool Enabled { set; }

    /// <summary>Whether a picture is in memory, so that <see cref="Recall"/> can show it.</summary>
    bool IsKnown(string file);

    /// <summary>Shows a picture that is in memory.</summary>
    /// <returns>The size of the picture.</returns>
    Vector2 Recall(string file);

    /// <summary>Shows a picture that has just been loaded, and keeps it in memory.</summary>
    /// <param name="part">The part of the picture to show. Only an <see cref="Image"/> can leave out the rest.</param>
    void Show(Texture loaded, string file, Area part);

    /// <summary>Takes the picture off.</summary>
    void Clear();

    /// <summary>The name of the picture on show; empty for none.</summary>
    /// <param name="file">The file of the picture.</param>
    string NameOf(string file);
}

/// <summary>Shows pictures as sprites. Their names lack the file's ending.</summary>
sealed class ImageTarget(Image image) : IPictureTarget
{
    public Texture? Picture => image.Sprite?.Texture;

    public bool Enabled
    {
        set => image.Enabled = value;
    }

    public bool IsKnown(string file) => ResourceManager.Instance.CheckSprite(file);

    public Vector2 Recall(string file)
    {
        image.Sprite = ResourceManager.Instance.GetSprite(file);
        return image.Sprite!.Size;
    }

    public void Show(Texture loaded, string file, Area part)
    {
        image.Sprite = new Sprite(file.Replace(".png", ""), loaded, part);
        ResourceManager.Instance.SetSprite(file, image.Sprite);
    }

    public void Clear() => image.Sprite = null;

    public string NameOf(string file) => image.Sprite?.Name ?? "";
}

/// <summary>Shows pictures as textures, always whole.</summary>
sealed class RawImageTarget(RawImage image) : IPictureTarget
{
    public Texture? Picture => image.Texture;

    public bool Enabled
    {
        set => image.Enabled = value;
    }

    public bool IsKnown(string file) => ResourceManager.Instance.CheckTexture(file);

    public Vector2 Recall(string file)
    {
        image.Texture = ResourceManager.Instance.GetTexture(file);
        return new Vector2(image.Texture!.Width, image.Texture.Height);
    }

    public void Show(Texture loaded, string file, Area part)
    {
        image.Texture = loaded;
        ResourceManager.Instance.SetTexture(file, loaded);
    }

    public void Clear() => image.Texture = null;

    public string NameOf(string file) => image.Texture is null ? "" : file;
}
