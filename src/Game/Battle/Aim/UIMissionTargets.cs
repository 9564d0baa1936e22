using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Marks over enemies that a mission is about.</summary>
public sealed class UIMissionTargets : Component
{
    public MissionTarget m_Prerab;

    [Fresh]
    public List<MissionTarget> m_MissionTargetObjs = [];

    [ToBuild]
    public void Init() { }

    [ToBuild]
    public MissionTarget GetMissionTarget() => default!;

    [ToBuild]
    public void UpdatePosition() { }

    [ToBuild]
    public void AllObjectHide() { }
}
