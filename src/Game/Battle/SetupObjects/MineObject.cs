using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A mine: thrown out, it drifts until somebody comes near, and bursts a moment later.</summary>
public sealed class MineObject : Component
{
    public enum MineStep
    {
        Move,
        Battle,
        Reaction,
    }

    public Node m_Tran;
    public Node m_Obj;

    [Fresh]
    public MineStep m_ObjectStep;

    [Fresh]
    public CustomTime? m_CustomTime;

    /// <param name="move">Where it flies, as seen from its parent.</param>
    /// <param name="endeffect">Seen when it goes without bursting.</param>
    [ToBuild]
    public void SetData(
        SetupObject parent,
        Vector3 move,
        SKILL_DATA skill,
        float reactarea,
        float deamgearea,
        float movespeed,
        float reactexplosiontime,
        FIELD_SHIP_AIR_DATA data,
        string endeffect
    ) { }

    [ToBuild]
    public void UpdateMineObject() { }

    [ToBuild]
    public void Hide(bool iseffect) { }

    [ToBuild]
    public CustomTime? GetCustomtime() => m_CustomTime;

    [ToBuild]
    public void StartTimeScale(float scale) { }

    [ToBuild]
    public void EndTimeScale() { }

    [ToBuild]
    public void HideTIme() { }
}
