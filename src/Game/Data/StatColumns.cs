namespace Vimra.Game;

/// <summary>Stats that stand in two columns of a table: their codes, and a value for each.</summary>
static class StatColumns
{
    /// <summary>The sum of the values for a stat; 0 if there is none.</summary>
    public static int SumOf(StatCode[] codes, int[] values, StatCode code)
    {
        int sum = 0;
        for (int i = 0; i < codes.Length; i++)
            if (codes[i] == code)
                sum += values[i];
        return sum;
    }
}
