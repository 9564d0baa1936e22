using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A clock that an object borrows while a skill slows it, alone among all others.</summary>
static class OwnClock
{
    /// <summary>Slows an object down. If it is slow already, its speed stays as it is.</summary>
    /// <param name="own">The object's clock; null if it has none yet.</param>
    /// <param name="node">The node of the object. All that is seen of it goes as slowly.</param>
    /// <param name="scale">The speed; 1 is the usual one.</param>
    public static void Slow(ref CustomTime? own, Node node, float scale)
    {
        own ??= PlayManager.ins.mgrTime.GetCustomTime();
        node.Clock = own;
        if (!own.m_TimeScale)
            own.StartSkillTimeScale(scale);
    }

    /// <summary>Gives the clock back. The object goes by that of the battle again.</summary>
    public static void Release(ref CustomTime? own, Node node)
    {
        if (own is null)
            return;
        own.init();
        own = null;
        node.Clock = null;
    }
}
