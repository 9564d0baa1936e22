namespace Vimra.Game;

public partial class Enemy
{
    /// <summary>Brings it into the battle.</summary>
    /// <param name="isSet">Only puts it in its place, as the stage editor needs it.</param>
    [ToBuild]
    public void Show(ENEMY_DATA value, SHOW_ENEMY_DATA valueshow, bool isSet) { }

    [ToBuild]
    public void InitShot() { }

    [ToBuild]
    public void PlayIntroMotion() { }
}
