using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A letter in the mail box. What is in it shines through, and a press on that light collects it.</summary>
[Needs(typeof(Animator))]
public sealed class UIPostItem : UIReuseScrollViewCell<P_MailData>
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

    /// <summary>The light, with the gift in it.</summary>
    public ButtonObject btnGet;
    public UILobbyItemIcon item;
    public Node objNoticeIcon;

    /// <summary>How it stands with an advert.</summary>
    public Text txtGet;

    /// <summary>Nothing is left to take.</summary>
    public Node objDone;
    public ButtonObject btnDelete;

    public Action<P_MailData>? Opened;

    public override void ResetData()
    {
        var rewards = MailBox.RewardsOf(m_Data);
        bool isDone = MailBox.IsDone(m_Data),
            // The light goes before the eyes of who has just taken it.
            isLeaving = isDone && shown == m_Data.MailID && !wasDone && rewards.Count > 0;
        (shown, wasDone) = (m_Data.MailID, isDone);
        ground.SpriteName = isDone ? "row" : "panel";
        groupTexts.Alpha = isDone ? 0.56f : 1;
        txtTitle.Value = MailText.Title(m_Data);
        objNew.SetActive(!m_Data.Read && !isDone);
        txtMessage.Value = MailText.Message(m_Data).ReplaceLineEndings(" ");
        txtSender.Value = MailText.Sender(m_Data);
        btnGet.SetActive(!isDone || isLeaving);
        objDone.SetActive(isDone);
        btnDelete.SetActive(!isLeaving);
        item.SetActive(rewards.Count > 0);
        objNoticeIcon.SetActive(rewards.Count == 0);
        if (rewards is [var only])
            item.SetData(only);
        else if (rewards.Count > 1)
            item.SetItems();
        Get<Animator>()!.Play(isLeaving ? "Collected" : "Closed");
        CancelCall(Settle);
        if (isLeaving)
            After(LeaveSeconds, Settle);
        ShowTimes();
    }

    /// <summary>Brings up to date what changes just because time passes.</summary>
    public void ShowTimes()
    {
        bool isAdvert = MailBox.IsAdvert(m_Data);
        txtDate.Value = isAdvert ? "" : MailText.Age(m_Data);
        objExpireDate.SetActive(MailBox.Expires(m_Data));
        txtExpireDate.Value = MailText.TimeLeft(m_Data);
        txtExpireDate.Color = Color.Named(MailText.IsEndingSoon(m_Data) ? "warn" : "soft");
        txtGet.SetActive(isAdvert);
        btnGet.btn.IsInteractable = !isAdvert || !m_Data.Rewarded;
        if (isAdvert)
            txtGet.Value = AdvertState();
    }

    public void ClickMore() => Opened?.Invoke(m_Data);

    public void ClickDelete() => NetworkManager.ins.SendDeleteMail(m_Data.MailID);

    public void ClickGet()
    {
        if (MailBox.RewardsOf(m_Data).Count == 0)
            ClickMore();
        else
            Collect(m_Data);
    }

    /// <summary>Takes what is in a letter, if the account has room for it.</summary>
    public static void Collect(P_MailData mail)
    {
        if (MailBox.IsAdvert(mail))
        {
            if (PLAY_DATA.ins.ContentsOpen(UNLOCK_CONTENTS.Mail_AD))
                AdvertMgr.Instance.ShowRewardedAd();
            return;
        }
        if (!MailBox.HasRoomFor(mail))
            return;
        NetworkManager.ins.beforWindowInvenMove = LobbyManager.ins.Find<UIPost>()?.Here;
        NetworkManager.ins.SendPostReward(mail.MailID);
    }

    /// <summary>When the next advert can be watched.</summary>
    public static string AdvertState() =>
        LobbyManager.ins.GetAdsPostState() switch
        {
            AdsPostState.StateShow => Text.Strings("SM_Btn_Get"),
            AdsPostState.StateCoolTime => Utility.RemainTimeString(
                TimeSpan.FromSeconds(LobbyManager.ins.GetAdsCoolTime())
            ),
            _ => Text.Strings("SM_AddComplete"),
        };

    const float LeaveSeconds = 0.4f;

    string shown = "";
    bool wasDone;

    void Settle()
    {
        btnGet.SetActive(false);
        btnDelete.SetActive(true);
    }
}
