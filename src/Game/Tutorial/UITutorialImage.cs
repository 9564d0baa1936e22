using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A picture over the element that a guide is about.</summary>
public sealed class UITutorialImage : TutorialFrame
{
    public SpriteImageLoader m_Img;

    public void SetImage(Rect rect, string id, TUTORIAL_UI_DATA look)
    {
        Show(rect, id, new(look.uiPositionX, look.uiPositionY));
        m_Img.rect.Anchored = new(look.uiImageX, look.uiImageY);
        m_Img.Load(ResourceManager.TEXTURE_LOBBY_PATH, $"{look.image}.png", SpriteImageLoader.NativeSize);
    }
}
