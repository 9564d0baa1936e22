using static Vimra.Game.BeforWindow;

namespace Vimra.Game;

/// <summary>The same event, come up by itself when the main menu opens: once a start, until the player wants to be left alone.</summary>
public sealed class UIConsumptionEventPopup : UIPopupBase, ILobbyNews
{
    public UIConsumptionEvent uiConsumptionEvent;
    public UIPopupTermOption uiPopupOption;

    /// <summary>Before offers and presents.</summary>
    public int Order => -5;
    public bool IsEvent => true;

    /// <param name="closed">Not needed: the menu that comes back goes on by itself.</param>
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
        LobbyManager.ins.ShowStage(false);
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
    /// <summary>The event in which spending comes back has come up by itself since the game was started.</summary>
    public bool IsConsumePopOpenCheck;
}
