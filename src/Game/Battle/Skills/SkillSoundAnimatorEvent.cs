using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The events in the animations of a ship in battle: sounds, engines, wings, a shaking camera.</summary>
public sealed class SkillSoundAnimatorEvent : Component
{
    /// <summary>The place that sounds come from.</summary>
    public Node m_Tran;

    [NotCopied]
    public ShipModel? shipModel;

    [ClipEvent]
    public void ShipRotation()
    {
        if (PlayManager.ins != null)
            SoundPlay3D(RotationSound);
    }

    [ClipEvent]
    public void SoundPlay3D(int value) => SoundManager.PlayAt(value, m_Tran.Position);

    [ClipEvent]
    public void SoundPlay2D(int value) => SoundManager.Instance.UIPlaySound(value);

    /// <summary>Sets how strongly the engines burn.</summary>
    [ClipEvent]
    public void SetPlayerEmission(string value) => shipModel.OrNull()?.SetEngines(Utility.ToNumber(value));

    [ClipEvent]
    public void SetEventPlayString(string value) => shipModel.OrNull()?.PlayBody(value);

    [ClipEvent]
    public void ShakeCamera() => PlayManager.ins.OrNull()?.mgrCam.ShakeCamera(CameraManager.HeavyShake);

    const int RotationSound = 2047;
}
