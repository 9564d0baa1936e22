namespace Vimra.Packer;

/// <summary>The items that computed tables give or ask for: rows of ItemData.</summary>
static class ItemIds
{
    /// <summary>The commonest material for ship parts. The rarer ones follow it.</summary>
    public const int Plating = 3101;

    /// <summary>Gives a ship a little experience.</summary>
    public const int SmallLog = 5101;

    /// <summary>The data tape of a ship group.</summary>
    public static int Tape(int group) => 2100 + group;

    /// <summary>A paint of a ship group.</summary>
    /// <param name="number">1 for the one that each ship has, up to 3.</param>
    public static int Paint(int group, int number) => 4080 + 20 * number + group;
}
