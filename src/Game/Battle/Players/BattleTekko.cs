namespace Vimra.Game;

/// <summary>A robot that flies and fights beside a lead.</summary>
public sealed class BattleTekko
{
    /// <summary>The lead it belongs to.</summary>
    public int pos;

    /// <summary>Its place in the table; -1 for none.</summary>
    public int index = -1;
    public bool isLeft;
    public Player? ship;

    /// <param name="value">Its number in the table, from 1; 0 for none.</param>
    [ToBuild]
    public void Init(int value, int valuePos, bool valueLeft) { }

    [ToBuild]
    public void SetStartPosition() { }

    [ToBuild]
    public void UpdateBattleTekko() { }

    /// <summary>Sends a shot to the next enemy ahead.</summary>
    [ToBuild]
    public void SetBulletTarget(Bullet bullet) { }

    [ToBuild]
    public void IntroMotion() { }

    [ToBuild]
    public void FinishMotion() { }

    [ToBuild]
    public void OuttroMotion() { }
}
