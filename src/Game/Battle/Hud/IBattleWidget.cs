namespace Vimra.Game;

/// <summary>
/// A widget of the battle's display that prepares itself. <see cref="UIManager"/> finds all widgets below it, and calls them in
/// the order of the file.
/// </summary>
public interface IBattleWidget
{
    /// <summary>Prepares the widget. Called once, when the ships of the stage stand.</summary>
    void Init();

    /// <summary>Prepares the widget for the next stage of a league. Most widgets stay as they are.</summary>
    void NextStage() { }
}
