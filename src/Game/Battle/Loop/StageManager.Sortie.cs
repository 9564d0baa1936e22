namespace Vimra.Game;

// Who flies: three leaders, their wingmen, a friend.
public sealed partial class StageManager
{
    [ToBuild]
    public void InitPlayer() { }

    /// <summary>Makes the enemies stronger or weaker, from 1 to 5.</summary>
    [ToBuild]
    public void SetLOD(int value) { }
}
