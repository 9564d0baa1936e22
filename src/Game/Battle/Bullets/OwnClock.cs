using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A clock that an object borrows while a skill slows it, alone among all others.</summary>
static class OwnClock
{
    /// <param name="node">The node of the object. All that is seen of it goes as slowly.</param>
    public static void Slow(ref CustomTime? own, Node node, float scale)
    {
        own ??= PlayManager.ins.mgrTime.GetCustomTime();
        node.Clock = own;
        if (!own.m_TimeScale)
            own.StartSkillTimeScale(scale);
    }

    public static void Release(ref CustomTime? own, Node node)
    {
        if (own is null)
            return;
        own.init();
        own = null;
        node.Clock = null;
    }
}
