namespace Vimra.Game;

/// <summary>Everything that the game takes out of its packages.</summary>
public partial class ResourceManager : SingletonTemplate<ResourceManager>;
