using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The calendar for new and returning players: seven days that lead to a great gift.</summary>
public sealed class UILobbyNewUser : UILobbyAttendBase
{
    /// <summary>The number of the last day.</summary>
    public Text txtLast;

    /// <summary>The name of the last gift, or its amount if there are several.</summary>
    public Text txtGift;

    /// <summary>The side and era of the last gift, if it is a ship. It may have to wait until flights of its era open.</summary>
    public Text txtEra;

    /// <summary>Shown if the last gift has been taken.</summary>
    public Node objLastComplete;

    /// <summary>The road through all days.</summary>
    public RoadLine way;

    /// <summary>The days before the last one.</summary>
    public UILobbyAttendItem[] m_ItemList;

    /// <summary>Lies on the picture of the last gift, if that can be explained.</summary>
    public Node btnLast;

    /// <summary>Explains the gift of the last day. It is part of the picture and has no icon of its own.</summary>
    public void ClickLast()
    {
        if (last is not null)
            LobbyManager.ins.uiItemDescPopup.ShowItemIndex(last);
    }

    protected override void Fill(IReadOnlyList<ATTEND_REWARD_DATA> gifts, int taken)
    {
        lastDay = gifts.Count - 1;
        ShowLast(gifts);
        objLastComplete.SetActive(gifts.Count > 0 && taken > lastDay);
        for (int i = 0; i < m_ItemList.Length; i++)
        {
            m_ItemList[i].SetActive(i < lastDay);
            if (i < lastDay)
                m_ItemList[i]
                    .SetData(GiftOf(gifts[i]), DayText(i), isTaken: i < taken, isToday: IsToday(i), comesTomorrow);
            way.places[i].LocalScale = i == today ? new(TodayScale, TodayScale, 1) : Vector3.One;
        }
        way.Reached = today;
    }

    protected override void Stamp(int day)
    {
        if (day < lastDay)
            m_ItemList.ElementAtOrDefault(day).OrNull()?.Stamp();
        else
            UILobbyAttendItem.Stamp(objLastComplete, objLastComplete);
    }

    // How much larger today is on the road.
    const float TodayScale = 1.2f;

    // The index of the last day; -1 if the calendar has no gifts.
    int lastDay;

    // The last gift; null if the calendar has none.
    P_RewardData? last;

    void ShowLast(IReadOnlyList<ATTEND_REWARD_DATA> gifts)
    {
        txtLast.Value = DayText(lastDay);
        last = gifts.Count > 0 ? GiftOf(gifts[^1]) : null;
        btnLast.SetActive(last is not null && UIItemDescPopup.Explains(last.Type));
        txtGift.Value =
            last is null ? ""
            : last.Stack > 1 ? UILobbyItemIcon.AmountOf(last.Type, last.RecordID, last.Stack)
            : UILobbyItemIcon.NameOf(last);
        txtEra.Value =
            last?.Type == RewardType.Ship
            && PLAY_DATA.ins.dataShip.dic.GetValueOrDefault(Utility.ToId(last.RecordID)) is { } ship
                ? Utility.GetEraName(ship.Era_Type, ship.type_side)
                : "";
    }
}
