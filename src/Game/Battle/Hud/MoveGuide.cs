using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Shows how to steer, until the player does or lets the ship fly by itself.</summary>
public sealed class MoveGuide : Component
{
    protected override void OnUpdate()
    {
        var change = PlayManager.ins.mgrUI.change;
        bool isSteering = !change.is_obj_visible,
            isAutomatic = change.idx_auto != 0;
        if (isSteering || isAutomatic)
            SetActive(false);
    }
}
