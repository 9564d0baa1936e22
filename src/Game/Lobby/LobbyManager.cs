using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The root of the lobby. Its screens reach each other through its fields.</summary>
[One]
public partial class LobbyManager : Component
{
    /// <summary>The live lobby; nothing elsewhere.</summary>
    public static LobbyManager ins => live.OrNull()!;

    public UIModelThumbs uiSprites;

    /// <summary>The area of most screens, and the one over everything.</summary>
    public Rect rectFront;
    public Rect rectOver;

    static LobbyManager? live;

    protected override void OnCreated() => live = this;

    protected override void OnStarted() => ShowHangar();
}
