using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Brings large pictures of the lobby whenever its node is shown. The file tells which.</summary>
public sealed class EnableBgLoad : Component
{
    /// <summary>Pictures can be made as high as this.</summary>
    public Rect m_Rect = null!;
    public ImageLoadData[] m_Images = [];

    protected override void OnEnabled()
    {
        foreach (var it in m_Images)
            it.m_Loader.Load(
                ResourceManager.TEXTURE_LOBBY_PATH,
                it.m_Name + ".png",
                it.isRect ? m_Rect.Height : SpriteImageLoader.KeepSize,
                null
            );
    }
}

/// <summary>A picture by its name, and where it is shown.</summary>
public sealed class ImageLoadData : Component
{
    public SpriteImageLoader m_Loader = null!;
    public string m_Name = "";

    /// <summary>As high as the rectangle of all. Otherwise it fills its own place.</summary>
    public bool isRect;
}
