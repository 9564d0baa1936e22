using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The large pictures of a screen, which are loaded only when they are wanted.</summary>
public sealed class LoadingImageSet : Component
{
    public LoadingImageData[] m_ImageDatas = [];

    /// <summary>Whether the pictures are loaded when the screen opens for the first time.</summary>
    public bool m_IsAwake;

    /// <summary>Whether the pictures are loaded each time that the screen opens.</summary>
    public bool m_IsEnable;

    public void SetImage()
    {
        foreach (var it in m_ImageDatas)
            it.SetImage();
    }

    protected override void OnStarted()
    {
        if (m_IsAwake)
            SetImage();
    }

    protected override void OnEnabled()
    {
        if (m_IsEnable)
            SetImage();
    }
}

/// <summary>One picture of a set.</summary>
public sealed class LoadingImageData : Component
{
    public SpriteImageLoader m_Img;

    /// <summary>The file in the lobby's folder, without its ending.</summary>
    public string m_ImgName = "";

    /// <summary>Whether the picture fills the height of the screen.</summary>
    public bool m_IsBackground;

    public void SetImage()
    {
        if (m_ImgName.Length > 0)
            m_Img.Load(
                ResourceManager.TEXTURE_LOBBY_PATH,
                m_ImgName + ".png",
                m_IsBackground ? Canvas.DesignSize.Y : SpriteImageLoader.KeepSize
            );
    }
}
