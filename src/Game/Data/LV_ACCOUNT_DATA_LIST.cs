namespace Vimra.Game;

/// <summary>A level, and the experience that leads to the next one.</summary>
public class LV_DATA
{
    public int Level;

    /// <summary>The experience that leads from this level to the next.</summary>
    public int NeedExp;
}

/// <summary>A level of the account.</summary>
public sealed class LV_ACCOUNT_DATA : LV_DATA
{
    /// <summary>The fuel up to which the tank fills by itself.</summary>
    public int PlayToken_Max;

    /// <summary>The fuel that the player gets on reaching the level.</summary>
    public int PlayToken_Give;

    /// <summary>The highest number of friends.</summary>
    public int Friend_Max;

    /// <summary>The number of scouting missions at a time.</summary>
    public int ScoutCount;

    /// <summary>The event that statistics get when the level is reached; empty or "0" for none.</summary>
    public string LogEventKey = "";
}

/// <summary>The levels of the account.</summary>
public sealed class LV_ACCOUNT_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, LV_ACCOUNT_DATA> dic = [];

    /// <summary>Whether a level is the last one, at which there is no more experience to earn.</summary>
    public bool IsTop(int level) => !dic.ContainsKey(level + 1);

    /// <summary>The experience that leads from a level to the next; 0 for the last one.</summary>
    public int NeedOf(int level) => dic.GetValueOrDefault(level)?.NeedExp ?? 0;

    /// <summary>The share of the way to the next level, from 0 to 1. At the last level it is 1.</summary>
    public float ShareOf(int level, int exp) =>
        NeedOf(level) is > 0 and var need ? Math.Clamp((float)exp / need, 0, 1) : 1;

    protected override void Load() => dic = TableReader.Read("AccountLevelData", (LV_ACCOUNT_DATA row) => row.Level);
}

public partial class PLAY_DATA
{
    [Table(191)]
    public LV_ACCOUNT_DATA_LIST lvAccount = new();
}
