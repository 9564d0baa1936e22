using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Keeps turning a node towards another one.</summary>
/// <param name="speed">Times the seconds of a frame, the share of the remaining turn that is done in it; 0 turns at once.</param>
/// <param name="distance">Kept for whoever made the motion. Turning doesn't depend on it.</param>
public sealed class MotionLookat(Node tranLook, Node tranTarget, float speed, float distance = 0)
{
    public readonly Node tranLook = tranLook;
    public readonly Node tranTarget = tranTarget;
    public readonly float speed = speed;
    public readonly float distance = distance;
    public Quaternion rot_cur = tranLook.LocalRotation;

    public void Turn()
    {
        if (tranLook == null || tranTarget == null)
            return;
        tranLook.LookAt(tranTarget.Position);
        if (speed != 0)
            tranLook.LocalRotation = rot_cur = Quaternion.Normalize(
                Quaternion.Lerp(rot_cur, tranLook.LocalRotation, Math.Clamp(speed * Time.SmoothDelta, 0, 1))
            );
    }
}
