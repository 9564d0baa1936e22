using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Looks for landmarks, and points at the one that it has found.</summary>
public sealed class UIResearchRader : Component
{
    /// <summary>Over what comes out of the landmark.</summary>
    public FieldObject objIcon;

    public void Init() => objIcon.tran.SetParent(PlayManager.ins.mgrUI.listHp.tranList);

    /// <summary>A landmark is due.</summary>
    public void SetResearchRaderStartBtn()
    {
        if (PlayManager.ins is { is_play: true, is_Boss_CutScene: false } battle)
            battle.mgrLand.CheckLandMarkCreate();
    }
}
