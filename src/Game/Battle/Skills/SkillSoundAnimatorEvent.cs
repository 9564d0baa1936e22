using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The events in the animations of a ship in battle: sounds, engines, wings, a shaking camera.</summary>
public sealed class SkillSoundAnimatorEvent : Component
{
    /// <summary>The place that sounds come from.</summary>
    public Node m_Tran;

    /// <summary>The model whose engines and wings the events move.</summary>
    [NotCopied]
    public ShipModel? shipModel;

    /// <summary>Plays the sound of a ship that rolls. Outside battles ships roll without a sound.</summary>
    [ClipEvent]
    public void ShipRotation()
    {
        if (PlayManager.ins != null)
            SoundPlay3D(RotationSound);
    }

    /// <summary>Plays a sound where the ship is.</summary>
    /// <param name="value">The row of the table of sounds.</param>
    [ClipEvent]
    public void SoundPlay3D(int value) => SoundManager.PlayAt(value, m_Tran.Position);

    /// <summary>Plays a sound that is equally loud everywhere.</summary>
    /// <param name="value">The row of the table of sounds.</param>
    [ClipEvent]
    public void SoundPlay2D(int value) => SoundManager.Instance.UIPlaySound(value);

    /// <summary>Sets how strongly the engines burn.</summary>
    /// <param name="value">A number; 1 is full thrust.</param>
    [ClipEvent]
    public void SetPlayerEmission(string value) => shipModel.OrNull()?.SetEngines(Utility.ToNumber(value));

    /// <summary>Plays an animation of the ship's body, such as its wings.</summary>
    /// <param name="value">The name of the clip.</param>
    [ClipEvent]
    public void SetEventPlayString(string value) => shipModel.OrNull()?.PlayBody(value);

    [ClipEvent]
    public void ShakeCamera() => PlayManager.ins.OrNull()?.mgrCam.ShakeCamera(CameraManager.HeavyShake);

    /// <summary>A row of the table of sounds.</summary>
    const int RotationSound = 2047;
}
