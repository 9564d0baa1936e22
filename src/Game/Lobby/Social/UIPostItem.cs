using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A letter in the mail box. Its reward shines on the row. A press on the picture explains it, and one beside it collects it.
/// </summary>
[Needs(typeof(Animator))]
public sealed class UIPostItem : UIReuseScrollViewCell<UIPostData>
{
    public Image ground;
    public Group groupTexts;
    public Text txtTitle;
    public Node objNew;
    public Text txtMessage;
    public Text txtSender;
    public Text txtDate;
    public Node objExpireDate;
    public Text txtExpireDate;

    /// <summary>The light behind the reward, as long as it can be collected.</summary>
    public ButtonObject btnGet;

    /// <summary>The reward, or the sign of a letter without one.</summary>
    public Group groupGift;
    public UILobbyItemIcon item;
    public Node objNoticeIcon;

    /// <summary>"Collect", or the state of the advert.</summary>
    public Text txtGet;

    /// <summary>Shown while there is nothing to collect.</summary>
    public Node objDone;
    public ButtonObject btnDelete;

    public Action<P_MailData>? Opened;

    public override void ResetData()
    {
        var mail = m_Data.Mail;
        var rewards = m_Data.Rewards;
        bool isDone = m_Data.IsDone;
        // If the player has just collected the reward, the light fades out.
        bool isLeaving = isDone && shownMail == mail.MailID && !wasDone && rewards.Count > 0;
        shownMail = mail.MailID;
        wasDone = isDone;
        ground.SpriteName = isDone ? "row" : "panel";
        groupTexts.Alpha = groupGift.Alpha = isDone ? 0.56f : 1;
        txtTitle.Value = m_Data.Title;
        objNew.SetActive(!isDone && !m_Data.IsAdvert);
        txtMessage.Value = m_Data.Message;
        txtSender.Value = m_Data.Sender;
        btnGet.SetActive(!isDone || isLeaving);
        objDone.SetActive(isDone || m_Data.IsAdvert && mail.Rewarded);
        btnDelete.SetActive(isDone && !isLeaving);
        item.SetActive(rewards.Count > 0);
        objNoticeIcon.SetActive(rewards.Count == 0);
        if (rewards is [var only])
            item.SetData(only);
        else if (rewards.Count > 1)
        {
            item.SetItems();
            item.btn.OrNull()?.SetActive(false);
        }
        Get<Animator>()!.Play(isLeaving ? "Collected" : "Closed");
        if (leaves)
            CancelCall(Settle);
        leaves = isLeaving;
        if (isLeaving)
            After(LeaveSeconds, Settle);
        ShowTimes();
    }

    /// <summary>Updates the texts that change with time.</summary>
    public void ShowTimes()
    {
        bool isAdvert = m_Data.IsAdvert;
        txtDate.Value = isAdvert ? AdvertsLeft() : m_Data.Age;
        objExpireDate.SetActive(MailBox.Expires(m_Data.Mail));
        txtExpireDate.Value = m_Data.TimeLeft;
        txtExpireDate.Color = Color.Named(MailText.IsEndingSoon(m_Data.Mail) ? "warn" : "soft");
        txtGet.SetActive(m_Data.Rewards.Count > 0);
        txtGet.Value = isAdvert ? AdvertState() : Text.Strings("SM_Btn_Receive");
        btnGet.btn.IsInteractable = !isAdvert || !m_Data.Mail.Rewarded;
    }

    public void ClickMore() => Opened?.Invoke(m_Data.Mail);

    public void ClickDelete() => NetworkManager.ins.SendDeleteMail(m_Data.Mail.MailID);

    public void ClickGet()
    {
        if (m_Data.Rewards.Count == 0)
            ClickMore();
        else
            Collect(m_Data.Mail);
    }

    /// <summary>Collects the rewards of a letter, if the account has room for them.</summary>
    public static void Collect(P_MailData mail)
    {
        if (MailBox.IsAdvert(mail))
        {
            if (!PLAY_DATA.ins.ContentsOpen(UNLOCK_CONTENTS.Mail_AD))
                Utility.ShowUnLockContentsTootip(UNLOCK_CONTENTS.Mail_AD);
            else if (UILobbyMaxValue.CheckInven(UILobbyCharge.MoveInventory, LobbyManager.ins.Find<UIPost>()?.Here))
                AdvertMgr.Instance.ShowRewardedAd();
            return;
        }
        if (!MailBox.HasRoomFor(mail))
            return;
        NetworkManager.ins.beforWindowInvenMove = LobbyManager.ins.Find<UIPost>()?.Here;
        NetworkManager.ins.SendPostReward(mail.MailID);
    }

    /// <summary>Tells whether an advert can be watched, or when the next one can.</summary>
    public static string AdvertState() =>
        LobbyManager.ins.GetAdsPostState() switch
        {
            AdsPostState.StateShow => Text.Strings("SM_Btn_Get"),
            AdsPostState.StateCoolTime => Utility.RemainTimeString(
                TimeSpan.FromSeconds(LobbyManager.ins.GetAdsCoolTime())
            ),
            _ => Text.Strings("SM_AddComplete"),
        };

    /// <summary>The number of adverts left today as text, like "2/3".</summary>
    static string AdvertsLeft()
    {
        int most = PLAY_DATA.ins.dataSystem.GetInt("AdsMailGet", 0);
        int left = Math.Max(0, most - NetworkManager.ins.userData.DailyData.AdsCount);
        if ((adverts.Left, adverts.Most) != (left, most))
            adverts = (left, most, $"{left}/{most}");
        return adverts.Words;
    }

    // The text is kept, because scrolling asks for it again and again.
    static (int Left, int Most, string Words) adverts = (0, 0, "0/0");

    const float LeaveSeconds = 0.4f;

    string shownMail = "";
    bool wasDone;

    // Whether the light is fading out.
    bool leaves;

    void Settle()
    {
        leaves = false;
        btnGet.SetActive(false);
        btnDelete.SetActive(true);
    }
}
