using System.Globalization;
using System.Runtime.CompilerServices;
using Vimra.Engine;

namespace Vimra.Game;

public partial class PLAY_DATA
{
    /// <summary>A number as it stands while it has room, and in thousands or millions beyond.</summary>
    /// <param name="systemValue">Which of the game's values tells how many digits have room; without it all have.</param>
    public string QuantityChange(string systemValue, string num) =>
        long.TryParse(num, CultureInfo.InvariantCulture, out long count)
            ? ShortOf(systemValue, count).ToStringAndClear()
            : num;

    /// <summary>The same into a text of a list that scrolls, in groups of three digits. It leaves no garbage.</summary>
    public void WriteQuantity(Text text, string systemValue, long num)
    {
        var letters = ShortOf(systemValue, num, "#,0");
        text.Write(ref letters);
    }

    DefaultInterpolatedStringHandler ShortOf(string systemValue, long count, string? whole = null)
    {
        int room = (int)MathF.Round(dataSystem.GetValue(systemValue, int.MaxValue));
        var letters = new DefaultInterpolatedStringHandler(0, 1, CultureInfo.InvariantCulture);
        if (room > 18 || Math.Abs(count) < (long)Math.Pow(10, room))
            letters.AppendFormatted(count, whole);
        else if (count > 999999)
            letters.AppendFormatted(count / 1_000_000.0, "0.00M");
        else
            letters.AppendFormatted(count / 1000.0, "0.0K");
        return letters;
    }
}
