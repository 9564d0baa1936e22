using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Marks over enemies that a mission is about.</summary>
public sealed class UIMissionTargets : Component, IBattleWidget
{
    /// <summary>The mark that all others are copied from.</summary>
    public MissionTarget m_Prerab;

    [NotCopied]
    public List<MissionTarget> m_MissionTargetObjs = [];

    public void Init()
    {
        AllObjectHide();
        m_MissionTargetObjs.EnsureCapacity(Reserve.Prewarm());
    }

    void IBattleWidget.NextStage() => Init();

    /// <summary>A free mark, still hidden. Set its target and show it.</summary>
    public MissionTarget GetMissionTarget()
    {
        foreach (var it in m_MissionTargetObjs)
            if (!it.m_Obj.IsActive)
                return it;
        var made = Reserve.Take()!;
        made.m_Tran.LocalScale = Vector3.One;
        m_MissionTargetObjs.Add(made);
        return made;
    }

    /// <summary>Moves the marks after their enemies. Called each frame.</summary>
    public void UpdatePosition()
    {
        foreach (var it in m_MissionTargetObjs)
            if (it.m_Obj.IsActive)
                it.UpdatePosition();
    }

    public void AllObjectHide()
    {
        foreach (var it in m_MissionTargetObjs)
            if (it.m_Obj.IsActive)
                it.Hide();
    }

    Reserve<MissionTarget> Reserve => field ??= new(m_Prerab.Name, _ => Node.Copy(m_Prerab, Node));
}
