using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Blocks presses and the back key on all screens while something must run to its end, such as a list that comes in or a ship
/// that takes off. A holder that is hidden or destroyed lets go by itself. Messages lie in front of the lock.
/// </summary>
public sealed class InputLock : PressArea
{
    public static bool IsHeld
    {
        get
        {
            RemoveGone();
            return holders.Count > 0;
        }
    }

    public static void Hold(Component holder) => holders.Add(holder);

    public static void Release(Component holder) => holders.Remove(holder);

    /// <summary>
    /// Blocks the input until the server answers the request for a battle, and then until the battle's scene comes. With the
    /// answer the battle is paid for. Otherwise the player could open another screen, and the battle would begin over it, or
    /// leave, and it would never begin.
    /// </summary>
    public static void HoldUntilAnswered(Component holder, RequestInfo? request)
    {
        holder.StartRoutine(Steps());

        IEnumerator<Wait> Steps()
        {
            try
            {
                Hold(holder);
                while (NetworkConnector.ins.IsWaiting(request) || Scenes.AreLeaving)
                    yield return Wait.Frame;
            }
            finally
            {
                Release(holder);
            }
        }
    }

    protected override bool Contains(System.Numerics.Vector2 local) => IsHeld && base.Contains(local);

    protected override void OnCreated() => BackKey.Add(UIPopupBase.LockOrder, TakeBackKey, isSilent: true);

    protected override void OnDestroyed() => BackKey.Remove(TakeBackKey);

    static readonly HashSet<Component> holders = [];

    // A holder from a closed scene would keep all of that scene in memory.
    static InputLock() => Scenes.Emptied += RemoveGone;

    static void RemoveGone() => holders.RemoveWhere(static it => !it.IsAlive() || !it.IsShown);

    static bool TakeBackKey() => IsHeld;
}
