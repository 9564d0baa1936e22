using System.Globalization;

namespace Vimra.Game;

public partial class PLAY_DATA
{
    /// <summary>A number as it stands while it has room, and in thousands or millions beyond.</summary>
    /// <param name="systemValue">Which of the game's values tells how many digits have room; without it all have.</param>
    public string QuantityChange(string systemValue, string num)
    {
        int max = (int)MathF.Round(dataSystem.GetValue(systemValue, int.MaxValue));
        return num.Length <= max || !double.TryParse(num, CultureInfo.InvariantCulture, out double x) ? num
            : x > 999999 ? string.Create(CultureInfo.InvariantCulture, $"{x / 1_000_000:0.00}M")
            : string.Create(CultureInfo.InvariantCulture, $"{x / 1000:0.0}K");
    }
}
