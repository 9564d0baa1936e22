using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.DESIGN_VALUES;

namespace Vimra.Game;

// The shaking of the picture.
public sealed partial class CameraManager
{
    /// <summary>Starts the long shaking of scripts and shows, which goes on until it is stopped.</summary>
    public void EnableCamShake()
    {
        if (m_StageCamAni == null || m_StageCamAni.Enabled)
            return;
        m_CamBeforPos = tranCamStageChild.LocalPosition;
        m_StageCamAni.Enabled = true;
        m_StageCamAni.Play("Shake");
    }

    public void DisableCamShake()
    {
        if (m_StageCamAni == null || !m_StageCamAni.Enabled)
            return;
        m_StageCamAni.Stop();
        m_StageCamAni.Enabled = false;
        tranCamStageChild.LocalPosition = m_CamBeforPos;
    }

    /// <summary>The shake for trying values out: see <see cref="DESIGN_VALUES.TEST_CAM_EFF"/>.</summary>
    public const int TrialShake = 0;

    /// <summary>The shake when the lead crashes or is lost, and for heavy skills.</summary>
    public const int HeavyShake = 4;

    /// <summary>Plays one of the shakes, in place of one that still runs.</summary>
    /// <param name="value"><see cref="TrialShake"/>, <see cref="HeavyShake"/>, or 1 to 3 for explosions from near to far.</param>
    public void ShakeCamera(int value)
    {
        var shake = ShakeOf(value);
        Tween.Cancel(tranCamEffect);
        tranCamEffect.LocalPosition = Vector3.Zero;
        tranCamEffect.LocalRotation = Quaternion.Identity;
        if (shake.Swings < 1)
            return;
        var type = DESIGN_VALUES.ins.TYPE_CAM_EFF;
        var axis = type switch
        {
            CAM_EFF_TYPE.ROTATION_X or CAM_EFF_TYPE.POSITION_X => Vector3.UnitX,
            CAM_EFF_TYPE.ROTATION_Y or CAM_EFF_TYPE.POSITION_Y => Vector3.UnitY,
            _ => Vector3.UnitZ,
        };
        bool isTurned = type is CAM_EFF_TYPE.ROTATION_X or CAM_EFF_TYPE.ROTATION_Y or CAM_EFF_TYPE.ROTATION_Z;
        float seconds = shake.Seconds / shake.Swings;
        var swing = isTurned
            ? Tween.Rotate(tranCamEffect, axis * shake.Size, seconds)
            : Tween.Move(tranCamEffect, axis * shake.Size, seconds);
        swing.Swing((int)shake.Swings);
    }

    /// <summary>Plays the shake for an explosion, if it is near enough to be felt.</summary>
    /// <param name="value">The depth of the explosion, as a Z of the world.</param>
    public void DistanceShakeCamera(float value)
    {
        if (IsTopView)
            return;
        for (int i = NearShake; i <= FarShake; i++)
            if (ShakeOf(i).Reach > value - StageManager.ShipZ)
            {
                ShakeCamera(i);
                return;
            }
    }

    // Shakes for explosions.
    internal const int NearShake = 1;
    internal const int MiddleShake = 2;
    internal const int FarShake = 3;

    /// <param name="Reach">The metres up to which an explosion is felt; 0 for shakes without one.</param>
    /// <param name="Seconds">The seconds of all ways out; the ways back take as long again.</param>
    /// <param name="Size">Degrees if the camera is turned, metres if it is moved.</param>
    readonly record struct Shake(float Reach, float Seconds, float Size, float Swings);

    /// <summary>The place of the camera before the long shaking.</summary>
    Vector3 m_CamBeforPos;

    /// <summary>The values of a shake, as they are now: developers can change them in a battle.</summary>
    static Shake ShakeOf(int value)
    {
        var feel = DESIGN_VALUES.ins;
        return value switch
        {
            TrialShake => new(0, feel.TIME_CAM_EFF00, feel.Y_CAM_EFF00, feel.CNT_CAM_EFF00),
            NearShake => new(feel.DIS_CAM_EFF01, feel.TIME_CAM_EFF01, feel.Y_CAM_EFF01, feel.CNT_CAM_EFF01),
            MiddleShake => new(feel.DIS_CAM_EFF02, feel.TIME_CAM_EFF02, feel.Y_CAM_EFF02, feel.CNT_CAM_EFF02),
            FarShake => new(feel.DIS_CAM_EFF03, feel.TIME_CAM_EFF03, feel.Y_CAM_EFF03, feel.CNT_CAM_EFF03),
            _ => new(0, feel.TIME_CAM_EFF_BOMB, feel.Y_CAM_EFF_BOMB, feel.CNT_CAM_EFF_BOMB),
        };
    }
}
