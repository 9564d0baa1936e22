namespace Vimra.Game;

/// <summary>
/// A widget of the battle's display that makes itself ready. <see cref="UIManager"/> finds it wherever it stands below it, and asks
/// one after the other in the order of the file.
/// </summary>
public interface IBattleWidget
{
    /// <summary>Once, when the ships of the stage stand.</summary>
    void Init();

    /// <summary>The league flies on into its next stage. Most widgets stay as they are.</summary>
    void NextStage() { }
}
