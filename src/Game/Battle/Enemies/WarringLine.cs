using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A blinking line that shows where an attack will go.</summary>
public sealed class WarringLine : Component
{
    public Lines m_Line;
    public Node m_Obj;
    public Node m_Tran;

    /// <param name="endx">Where it aims; 10000 follows the lead ship.</param>
    [ToBuild]
    public void Show(float showtime, Node start, float endx, SKILL_DATA skill) { }
}
