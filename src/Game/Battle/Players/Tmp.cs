/*
 * Gives ships short access to the battle's manager and the player's options, and blends numbers.
 */
using System.Numerics;
using Vimra.Engine;
namespace Vimra.Game;
public partial class Player
{
    static PlayManager Play => PlayManager.ins;
    bool IsLead => this == Play.player;
    bool IsWingman => pos_index >= 10;
    internal static float Option(PLAY_DATA.OP_KEY key) => PLAY_DATA.ins.GetOption(key);
    /// <summary>
    /// A share of 1.5 counts as 1, so 10 to 20 gives 20.
    /// </summary>
    static internal float Blend(float from, float to, float share) => from + (to - from) * Math.Clamp(share, 0, 1);
    internal void TurnGuns(Quaternion to, float passed) {}
}
