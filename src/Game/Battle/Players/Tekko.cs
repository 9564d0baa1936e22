namespace Vimra.Game;

/// <summary>A robot that makes a lead stronger and now and then fires a skill from it.</summary>
public sealed class Tekko
{
    /// <summary>Its place in the table; -1 for none.</summary>
    public int index = -1;
    public double next_shot;

    /// <param name="value">Its number in the table, from 1; 0 for none.</param>
    [ToBuild]
    public void Init(int value) { }

    [ToBuild]
    public void ShowTekko() { }

    [ToBuild]
    public void AddData(AIR_DATA value) { }

    [ToBuild]
    public void UpdateTekko() { }

    [ToBuild]
    public void ShotSkill() { }
}
