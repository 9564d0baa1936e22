using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The screen of an event that gives back what players spend.</summary>
public sealed class UILobbyConsumptionEvent : UILobbyPopupBase
{
    public UIConsumptionEvent uiConsumptionEvent;

    public override void Init()
    {
        base.Init();
        uiConsumptionEvent.Ended = UILobbyEventList.LeaveEnded;
        var place = new ShortcutPlace
        {
            WhyNot = static to =>
                !PLAY_DATA.ins.ContentsOpen(UNLOCK_CONTENTS.ZentriteEvent)
                    ? Utility.WhyClosed(UNLOCK_CONTENTS.ZentriteEvent)
                : Find(to.Number) is null ? Text.Strings("SM_EventEnd")
                : "",
            Open = to => Show(Find(to.Number)!.ID),
        };
        LobbyManager.ins.Places[RADER_DATA_LIST.RaderCode.EventConsumeMove] = place;
        LobbyManager.ins.EventPlaces[EVENT_DATA_LIST.EVENT_TYPE.ConsumeType] = place;
    }

    /// <summary>Opens the screen with the first running event.</summary>
    public override void Show() => Show(0);

    /// <param name="index">The id of the running event; 0 for the first one.</param>
    public void Show(int index)
    {
        ID = index;
        base.Show();
        LobbyManager.ins.uiTop.HideTop();
        uiConsumptionEvent.Show(index, CURRENT_POPUP);
    }

    public override void Hide()
    {
        uiConsumptionEvent.Hide();
        base.Hide();
    }

    public override void BackAddBeforeWindow() => PLAY_DATA.ins.AddBeforeWindowMove(new BeforWindow(CURRENT_POPUP, ID));

    public override void Restore(BeforWindow from) => Show(from.args is [int id, ..] ? id : 0);

    // The id of the running event; 0 for the first one.
    int ID;

    /// <summary>The running event of a row in the table; null if it doesn't run.</summary>
    /// <param name="eventId">The id of the row, which isn't that of the running event; 0 for the first one.</param>
    static P_ResourceEvent? Find(int eventId) =>
        PLAY_DATA.ins.consumptionEvent.Running.FirstOrDefault(it => eventId == 0 || it.EventID == eventId);
}
