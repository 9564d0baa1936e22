using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The ruler of seconds below the time line of a wave.</summary>
static class SecondsRuler
{
    /// <summary>The last second that has a mark.</summary>
    public const int Length = 9;

    /// <param name="zero">The mark of the beginning, and the template for the others.</param>
    /// <param name="pitch">Canvas units that a second takes.</param>
    public static void Make(Node zero, float pitch)
    {
        for (int i = 0; i <= Length; i++)
        {
            var mark = i == 0 ? zero : zero.Copy(zero.Parent);
            mark.Rect.Anchored += new Vector2(i * pitch, 0);
            mark.GetBelow<Text>()!.Value = i == 0 ? "0" : Utility.Fill(Text.Strings("SM_Tool_Seconds"), i);
        }
    }
}
