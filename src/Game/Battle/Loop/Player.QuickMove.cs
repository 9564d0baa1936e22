namespace Vimra.Game;

// The dodge: a flick, a roll in which nothing hits, a pause.
public partial class Player
{
    [ToBuild]
    public void QuickMove() { }

    [ToBuild]
    public void UpdateQuickMoveCool() { }
}
