using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Lays a picture behind a screen of the lobby whenever the screen is shown.</summary>
public sealed class UILobbyBGLoad : Component
{
    public SpriteImageLoader bgLoader;

    /// <summary>Its file among the pictures of the lobby.</summary>
    public string picture = "img_bg_ex001.png";

    protected override void OnEnabled() =>
        bgLoader.Load(ResourceManager.TEXTURE_LOBBY_PATH, picture, SpriteImageLoader.KeepSize, null);
}
