using Vimra.Engine;
using static Vimra.Game.EVENT_DATA_LIST;

namespace Vimra.Game;

// The popup's layout for the present of an event without an end, such as one for new players.
public sealed partial class UILobbyShopPackageInformPopup : ILobbyNews
{
    public UIImageLoader imgEvent;
    public ButtonObject btnGet;

    public int Order => -1;
    public bool IsEvent => false;

    /// <summary>Whether a present is due. The main menu shows it before it begins a guide.</summary>
    public bool IsPresentDue => PLAY_DATA.ins.m_LocalData.m_ReservationEventData is not null && Due is not null;

    public bool ShowNext(Action closed) => ShowFirst(closed) || ShowReviewOnce(closed);

    /// <param name="closed">Called when the player closes the popup, or has taken the present and seen it.</param>
    public void Show(EVENT_DATA data, Action? closed = null)
    {
        Open(closed);
        eventData = data;
        SetLayout(Layout.Present);
        imgEvent.LoadAddress(data.ImageMain);
        txtTitle.Value = data.Name;
        txtDesc.Value = Utility.GetString(data.StringId, PLAY_DATA.ins.strEvent);
        SetRewradItem(
            data.type == EVENT_TYPE.FirstCashType && eventRewardData is { } row
                ? P_RewardData.Of(row.RewardType, row.Value, row.Stack)
                : null
        );
        btnGet.btn.IsInteractable = IsPurchase;
    }

    public void ClickGet()
    {
        if (!IsPurchase)
            return;
        if (eventData!.type == EVENT_TYPE.ReservationType)
            AttributionManger.Instance.SendData(AttributionManger.CIick_Get_PRE_REGISTER_EVENT_REWARD);
        NetworkManager.ins.SendAlwaysEventReward($"{eventData.Id}", ConfirmEventRewarded);
    }

    /// <summary>The event whose present was shown last.</summary>
    EVENT_DATA? eventData;

    /// <summary>Closes the popup, and lists what is in the present if it is a package or a lucky box.</summary>
    void ConfirmEventRewarded()
    {
        var present = eventRewardData;
        string title = txtTitle.Value;
        var next = Close();
        if (
            present is { RewardType: RewardType.Item, Value: var box }
            && PLAY_DATA.ins.dataItem.GetRewardDatas(box) is { Count: > 0 }
        )
            Service<UIShopPackageRewardPopup>.Found!.SetItems(
                BoxContents.Of(box),
                title,
                Text.Strings("SM_GachaPackageMailGet"),
                next
            );
        else
            next?.Invoke();
    }

    EVENT_REWARD_DATA? eventRewardData => PLAY_DATA.ins.dataEventReward.dic.GetValueOrDefault(eventData?.RewardID ?? 0);

    /// <summary>Whether the present can be taken now.</summary>
    bool IsPurchase =>
        eventRewardData is { } row
        && PLAY_DATA.ins.IsContentOpen(row.Condition, row.ConditionValue)
        && !IsTaken(eventData!);

    /// <summary>Shows the present once for each of its conditions that is met, until it has been taken.</summary>
    public bool ShowFirst(Action closed)
    {
        if (Due is not var (present, value))
            return false;
        PLAY_DATA.ins.m_LocalData.m_ReservationEventData?.Save(present.Id, value);
        PLAY_DATA.ins.m_LocalData.Save();
        Show(present, closed);
        return true;
    }

    /// <summary>
    /// The present that the player hasn't been told of, and the value of the condition that has been met; null if there is none.
    /// </summary>
    static (EVENT_DATA Present, int Value)? Due
    {
        get
        {
            var data = PLAY_DATA.ins;
            if (data.dataEvent.GetAlwaysEventData(EVENT_TYPE.ReservationType) is not { } present || IsTaken(present))
                return null;
            foreach (var (code, value) in present.PopupConditions.Zip(present.PopupValues))
            {
                bool isTold = data.m_LocalData.m_ReservationEventData?.IsOpen(present.Id, value) == true;
                if (!isTold && code != UNLOCK_CONTENS_CODE.None && data.IsContentOpen(code, value))
                    return (present, value);
            }
            return null;
        }
    }

    static bool IsTaken(EVENT_DATA data) => NetworkManager.ins.ExtraData.AlwaysEventHistory.Contains($"{data.Id}");
}
