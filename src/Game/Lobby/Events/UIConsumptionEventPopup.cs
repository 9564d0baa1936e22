using static Vimra.Game.BeforWindow;

namespace Vimra.Game;

/// <summary>
/// The popup of the event that gives back what players spend. It opens by itself on the main menu, once after each start of the
/// game, until the player switches it off.
/// </summary>
public sealed class UIConsumptionEventPopup : UIPopupBase, ILobbyNews
{
    public UIConsumptionEvent uiConsumptionEvent;
    public UIPopupTermOption uiPopupOption;

    /// <summary>Lower than for offers and presents, so that it comes before them.</summary>
    public int Order => -5;
    public bool IsEvent => true;

    /// <param name="closed">Not used, because the main menu goes on by itself when it returns.</param>
    public bool ShowNext(Action closed)
    {
        var data = PLAY_DATA.ins;
        if (
            data.IsConsumePopOpenCheck
            || !PLAY_DATA.HasLobbyPopups
            || !data.ContentsOpen(UNLOCK_CONTENTS.ZentriteEvent)
            || data.consumptionEvent.Running is not [var running, ..]
            || data.m_LocalData.m_PopupOptionData?.IsShow(LocalPopupOptionData.PopupName.ConsumptionEvent) == false
        )
            return false;
        data.IsConsumePopOpenCheck = true;
        option = running.PopOp;
        Show();
        LobbyManager.ins.uiLobby.SetLobbyActive(false);
        LobbyManager.ins.ShowStage(isShown: false);
        LobbyManager.ins.uiTop.HideTop();
        uiPopupOption.SetData(option);
        uiConsumptionEvent.Show(running.ID, WindowsName.None);
        return true;
    }

    public override void Hide()
    {
        if (!IsOpen)
            return;
        base.Hide();
        uiConsumptionEvent.Hide();
        PLAY_DATA.ins.m_LocalData.m_PopupOptionData?.PopupOptionResetSave(
            LocalPopupOptionData.PopupName.ConsumptionEvent,
            option,
            uiPopupOption.isCheck
        );
        if (LobbyManager.ins.IsAnyOpen)
            return;
        LobbyManager.ins.uiTop.ShowTop();
        LobbyManager.ins.uiLobby.SetLobbyActive(true, isConsumePopup: false);
    }

    protected override void OnCreated() => uiConsumptionEvent.Ended = Hide;

    PopupOption option;
}

public partial class PLAY_DATA
{
    /// <summary>Whether the popup of <see cref="UIConsumptionEventPopup"/> has opened since the start of the game.</summary>
    public bool IsConsumePopOpenCheck;
}
