using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Shows how to steer, until the player does.</summary>
public sealed class MoveGuide : Component
{
    protected override void OnUpdate()
    {
        var hands = PlayManager.ins.mgrUI.change;
        if (!hands.is_obj_visible || hands.idx_auto != 0)
            SetActive(false);
    }
}
