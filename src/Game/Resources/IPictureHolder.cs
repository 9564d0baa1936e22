using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A widget that shows one of the large pictures, which stays in memory as long.</summary>
public interface IPictureHolder
{
    /// <summary>The picture on show; null for none.</summary>
    Texture? Picture { get; }
}
