using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The gifts that each member gets as the guild's quests bring points, listed along a line.</summary>
public sealed class UIGuildQuestRewardPopup : UIPopupBase
{
    public Text txtCount;
    public Text txtNextReward;
    public UIReuseGrid m_Grid;

    public override void Show()
    {
        base.Show();
        Refresh();
        m_Grid.SetPosition(Next);
        m_Grid.PlayIntro();
    }

    public void OnClickRewardItem(GUILD_QUEST_REWARD_DATA step)
    {
        SoundManager.Instance.UIPlaySound(SoundManager.ClaimSound);
        // If there is no room for the gift, the player comes back here after making some.
        NetworkManager.ins.beforWindowInvenMove = LobbyManager
            .ins.Find<UILobbyGuild>()
            ?.GetGuildBeforWindow(UILobbyGuild.GuildContent.Quest);
        NetworkManager.ins.SendGuildQuestReward([step.Id], MoveOn);
    }

    protected override void CreateList()
    {
        m_Grid.Made = it => ((UIGuildQuestRewardListItem)it).screen = this;
        NetworkManager.Screens.Subscribe(ScreenEvent.Guild, this, Refresh);
    }

    /// <summary>The index of the first gift that the player hasn't taken.</summary>
    static int Next
    {
        get
        {
            var taken = PLAY_DATA.ins.pGuildData?.QRewarded ?? [];
            return Steps.Values.TakeWhile(it => taken.Contains(it.Id)).Count();
        }
    }

    static OrderedDictionary<int, GUILD_QUEST_REWARD_DATA> Steps => PLAY_DATA.ins.dataGuildQuestRewardData.m_Dic;

    void MoveOn()
    {
        Refresh();
        if (IsOpen)
            m_Grid.SetPosition(Next, seconds: 0.3f);
    }

    void Refresh()
    {
        if (!IsOpen)
            return;
        GuildDisplay.ShowNextGift(PLAY_DATA.ins.pGuildData?.GuildData?.GQPoint ?? 0, txtCount, txtNextReward);
        m_Grid.ChangeItem(Steps.Values, keepsPlace: true);
    }
}

/// <summary>A gift in the list.</summary>
public sealed class UIGuildQuestRewardListItem : UIReuseScrollViewCell<GUILD_QUEST_REWARD_DATA>
{
    /// <summary>The line before this gift, lit as far as the guild has come.</summary>
    public Image up;

    /// <summary>The line after this gift, lit as far as the guild has come.</summary>
    public Image down;

    /// <summary>The line to the next gift; hidden for the last one.</summary>
    public Node way;
    public PolygonGraphic ground;
    public PolygonGraphic ring;
    public Text m_TitleIdx;
    public UIItemRow m_Grid;

    /// <summary>Collects the gift. It looks closed and does nothing until the gift is reached.</summary>
    public ButtonObject btnReward;

    /// <summary>Marks a gift that can be collected.</summary>
    public Node objDot;
    public Node objComplete;

    public UIGuildQuestRewardPopup? screen;

    public override void ResetData()
    {
        var data = PLAY_DATA.ins;
        var steps = data.dataGuildQuestRewardData;
        int points = data.pGuildData?.GuildData?.GQPoint ?? 0;
        int place = steps.m_Dic.IndexOf(m_Data.Id);
        bool isReached = m_Data.Point <= points;
        bool isTaken = data.pGuildData?.QRewarded.Contains(m_Data.Id) == true;
        bool isReady = isReached && !isTaken;
        way.SetActive(place < steps.m_Dic.Count - 1);
        // Between two gifts, each has one half of the line.
        up.Fill = place > 0 ? WayTo(place, points) * 2 - 1 : WayTo(place, points);
        down.Fill = WayTo(place + 1, points) * 2;
        ground.Color = isReady ? Color.Accent : Color.Named("ink");
        ring.Color = isReached ? Color.Accent : GuildDisplay.Unreached;
        m_TitleIdx.Value = $"{m_Data.Point}";
        m_TitleIdx.Color = Color.Named(
            isReady ? "night"
            : isReached ? "paper"
            : "soft"
        );
        btnReward.SetActive(!isTaken);
        btnReward.Get<ButtonLook>()!.IsClosed = !isReady;
        objDot.SetActive(isReady);
        objComplete.SetActive(isTaken);
        var group = steps.GetRewards(m_Data.Id);
        m_Grid.SetItems([
            .. Enumerable
                .Range(0, group.RewardType.Length)
                .Where(it => group.RewardType[it] != RewardType.None)
                .Select(it => P_RewardData.Of(group.RewardType[it], group.RecordId[it], group.Stack[it])),
        ]);
    }

    public void OnClick()
    {
        if (!btnReward.Get<ButtonLook>()!.IsClosed)
            screen!.OnClickRewardItem(m_Data);
    }

    /// <summary>The share of the points between a gift and the one before it that the guild has. Above 1 if it has more.</summary>
    static float WayTo(int place, int points)
    {
        var steps = PLAY_DATA.ins.dataGuildQuestRewardData.m_Dic;
        if (place >= steps.Count)
            return 0;
        int from = place > 0 ? steps.GetAt(place - 1).Value.Point : 0;
        return (points - from) / (float)Math.Max(1, steps.GetAt(place).Value.Point - from);
    }
}
