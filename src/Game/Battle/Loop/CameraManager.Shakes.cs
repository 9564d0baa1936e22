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

    /// <summary>Plays one of five shakes: 1 to 3 for explosions from near to far, 4 for the lead's own, 0 to try one out.</summary>
    public void ShakeCamera(int value)
    {
        var (_, seconds, far, swings) = ShakeOf(value);
        Tween.Cancel(tranCamEffect);
        tranCamEffect.LocalPosition = Vector3.Zero;
        tranCamEffect.LocalRotation = Quaternion.Identity;
        if (swings < 1)
            return;
        var type = DESIGN_VALUES.ins.TYPE_CAM_EFF;
        var to = type switch
        {
            CAM_EFF_TYPE.ROTATION_X or CAM_EFF_TYPE.POSITION_X => Vector3.UnitX,
            CAM_EFF_TYPE.ROTATION_Y or CAM_EFF_TYPE.POSITION_Y => Vector3.UnitY,
            _ => Vector3.UnitZ,
        };
        var shake =
            type <= CAM_EFF_TYPE.ROTATION_Z
                ? Tween.Rotate(tranCamEffect, to * far, seconds / swings)
                : Tween.Move(tranCamEffect, to * far, seconds / swings);
        shake.Swing((int)swings);
    }

    /// <summary>Plays the shake for an explosion at some depth.</summary>
    public void DistanceShakeCamera(float value)
    {
        if (IsTopView)
            return;
        for (int i = 1; i < Shakes; i++)
            if (ShakeOf(i).Reach > value - StageManager.ShipZ)
            {
                ShakeCamera(i);
                return;
            }
    }

    const int Shakes = 5;

    Vector3 m_CamBeforPos;

    /// <summary>The values of a shake: how far off it is felt, its seconds, how far it swings, and how often.</summary>
    static (float Reach, float Seconds, float Far, float Swings) ShakeOf(int value)
    {
        var it = DESIGN_VALUES.ins;
        return value switch
        {
            0 => (0, it.TIME_CAM_EFF00, it.Y_CAM_EFF00, it.CNT_CAM_EFF00),
            1 => (it.DIS_CAM_EFF01, it.TIME_CAM_EFF01, it.Y_CAM_EFF01, it.CNT_CAM_EFF01),
            2 => (it.DIS_CAM_EFF02, it.TIME_CAM_EFF02, it.Y_CAM_EFF02, it.CNT_CAM_EFF02),
            3 => (it.DIS_CAM_EFF03, it.TIME_CAM_EFF03, it.Y_CAM_EFF03, it.CNT_CAM_EFF03),
            _ => (0, it.TIME_CAM_EFF_BOMB, it.Y_CAM_EFF_BOMB, it.CNT_CAM_EFF_BOMB),
        };
    }
}
