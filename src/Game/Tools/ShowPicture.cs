using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Lies in a <see cref="SpriteImageLoader"/> of a screen that is shown alone, and has it load a picture.</summary>
public sealed class ShowPicture : Component
{
    /// <summary>One of the folders that <see cref="ResourceManager"/> names.</summary>
    public string folder = "";
    public string file = "";

    protected override void OnStarted() =>
        GetAbove<SpriteImageLoader>()!.Load(folder, file, SpriteImageLoader.KeepSize);
}
