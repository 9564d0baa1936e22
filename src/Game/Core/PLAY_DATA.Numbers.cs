using System.Globalization;
using System.Runtime.CompilerServices;
using Vimra.Engine;

namespace Vimra.Game;

public partial class PLAY_DATA
{
    /// <summary>Writes a number in full if it fits, else in thousands or millions.</summary>
    /// <param name="systemValue">The system value that holds the number of digits that fit; without it, all do.</param>
    public string QuantityChange(string systemValue, string num) =>
        long.TryParse(num, CultureInfo.InvariantCulture, out long count)
            ? ShortOf(systemValue, count).ToStringAndClear()
            : num;

    /// <summary>
    /// Writes a number into a text in the same way, with groups of three digits and without garbage, for lists that scroll.
    /// </summary>
    public void WriteQuantity(Text text, string systemValue, long num)
    {
        var letters = ShortOf(systemValue, num, "#,0");
        text.Write(ref letters);
    }

    const int Million = 1_000_000;

    // A room for more digits than this holds every number.
    const int MostDigits = 18;

    DefaultInterpolatedStringHandler ShortOf(string systemValue, long count, string? whole = null)
    {
        int room = (int)MathF.Round(dataSystem.GetValue(systemValue, int.MaxValue));
        var letters = new DefaultInterpolatedStringHandler(0, 1, CultureInfo.InvariantCulture);
        if (room > MostDigits || Math.Abs(count) < (long)Math.Pow(10, room))
            letters.AppendFormatted(count, whole);
        else if (count >= Million)
            letters.AppendFormatted((double)count / Million, "0.00M");
        else
            letters.AppendFormatted(count / 1000.0, "0.0K");
        return letters;
    }
}
