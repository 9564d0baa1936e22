namespace Vimra.Game;

// The notices of the lobby and the banners of its main menu. They come along with replies.
public sealed partial class NetworkManager
{
    /// <summary>The notices of the game.</summary>
    public P_NoticeData[] notices = [];

    /// <summary>The notices of events, which have a page of their own.</summary>
    public P_NoticeData[] eventNotices = [];

    /// <summary>The banners of the main menu.</summary>
    public P_BannerData[] m_pBannerDatas = [];

    [Renewal(RenewalType.RenewalNoticeList)]
    void UpdateNoticeData(P_NoticeData[] value)
    {
        notices = value;
        PLAY_DATA.ins.m_LocalData.m_NoticeData?.Save(NoticeType.Notice, value);
        Screens.Publish(ScreenEvent.Notices);
    }

    [Renewal(RenewalType.RenewalEventNoticeList)]
    void UpdateEventNoticeData(P_NoticeData[] value)
    {
        eventNotices = value;
        PLAY_DATA.ins.m_LocalData.m_NoticeData?.Save(NoticeType.Event, value);
        Screens.Publish(ScreenEvent.EventNotices);
    }

    [Renewal(RenewalType.RenewalBannerList)]
    void UpdateBannerData(P_BannerData[] value)
    {
        m_pBannerDatas = value;
        Screens.Publish(ScreenEvent.Banners);
    }
}
