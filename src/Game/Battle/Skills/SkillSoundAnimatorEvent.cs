using Vimra.Engine;

namespace Vimra.Game;

/// <summary>What the movements of a ship in battle call: sounds, engines, wings, a shaking camera.</summary>
public sealed class SkillSoundAnimatorEvent : Component
{
    /// <summary>Where sounds come from.</summary>
    public Node m_Tran;

    [Fresh]
    public ShipModel? shipModel;
}
