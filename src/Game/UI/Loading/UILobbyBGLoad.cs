using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The ground of a full screen: one of the lobby's large pictures, as high as the screen.</summary>
public sealed class UILobbyBGLoad : Component
{
    public Rect rect;
    public SpriteImageLoader bgLoader;

    /// <summary>Shows another picture than the usual one, until the screen opens again.</summary>
    public void Load(string imgName) => bgLoader.Load(ResourceManager.TEXTURE_LOBBY_PATH, imgName, rect.Height);

    protected override void OnEnabled() => Load(PLAY_DATA.BG_EX001_PNG);
}
