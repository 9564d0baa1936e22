namespace Vimra.Game;

/// <summary>A screen that leads from one scene to the next, and may take a picture along.</summary>
public interface IPictureKeeper
{
    /// <summary>The file name of the picture; empty if none stays.</summary>
    string KeptPicture { get; }
}
