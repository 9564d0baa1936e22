using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The account's level after a flight. It counts up what was earned, into the next level if need be.</summary>
public sealed class UIGameResultExp : Component
{
    public Node obj;
    public Rect rect;

    // What there was before, and over it what there is now.
    public Slider imgExp;
    public Slider imgExpPlus;
    public Node objExp;
    public Node objExpPlus;
    public Text txtExp;

    /// <summary>What is earned, and the part of it that is a bonus.</summary>
    public Text txtExpPlus;
    public Text txtExpPassive;
    public Rect rectTxtExpPlus;
    public Text txtLv;

    /// <summary>An event adds to it.</summary>
    public Node objExpEvent;

    /// <summary>The level before the flight.</summary>
    [Fresh]
    public int beforeLv;

    /// <param name="passive">The part of it that is a bonus.</param>
    [ToBuild]
    public void SetAddAccountExp(int value, int passive) { }
}
