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
        ground.SpriteName = isDone ? "row" : "panel";
        groupTexts.Alpha = groupGift.Alpha = isDone ? 0.56f : 1;
        txtTitle.Value = m_Data.Title;
        objNew.SetActive(!isDone && !m_Data.IsAdvert);
        txtMessage.Value = m_Data.Message;
        txtSender.Value = m_Data.Sender;
        objDone.SetActive(isDone || m_Data.IsAdvert && mail.Rewarded);
        item.SetActive(rewards.Count > 0);
        objNoticeIcon.SetActive(rewards.Count == 0);
        if (rewards is [var only])
            item.SetData(only);
        else if (rewards.Count > 1)
        {
            item.SetItems();
            item.btn.OrNull()?.SetActive(false);
        }
        ShowLight();
        ShowTimes();
    }

    /// <summary>Updates the texts that change with time.</summary>
    public void ShowTimes()
    {
        bool isAdvert = m_Data.IsAdvert;
        txtDate.Value = isAdvert ? AdvertText.Left() : m_Data.Age;
        objExpireDate.SetActive(MailBox.Expires(m_Data.Mail));
        txtExpireDate.Value = m_Data.TimeLeft;
        txtExpireDate.Color = Color.Named(MailText.IsEndingSoon(m_Data.Mail) ? "warn" : "soft");
        txtGet.SetActive(m_Data.Rewards.Count > 0);
        txtGet.Value = isAdvert ? AdvertText.State() : Text.Strings("SM_Btn_Receive");
        btnGet.btn.IsInteractable = !isAdvert || !m_Data.Mail.Rewarded;
    }

    public void ClickMore() => Opened?.Invoke(m_Data.Mail);

    public void ClickDelete() => NetworkManager.ins.SendDeleteMail(m_Data.Mail.MailID);

    public void ClickGet()
    {
        if (m_Data.Rewards.Count == 0)
            ClickMore();
        else
            MailBox.Collect(m_Data.Mail);
    }

    const float FadeSeconds = 0.4f;

    /// <summary>The id of the letter that the row showed last.</summary>
    string shownMail = "";

    /// <summary>Whether there was nothing more to do with that letter.</summary>
    bool wasDone;

    /// <summary>Whether the light is fading out.</summary>
    bool isFading;

    /// <summary>
    /// Shows the light of a reward, or the button to delete the letter. If the player has just collected the reward, the light fades
    /// out first.
    /// </summary>
    void ShowLight()
    {
        bool isDone = m_Data.IsDone;
        bool isJustCollected = isDone && !wasDone && shownMail == m_Data.Mail.MailID && m_Data.Rewards.Count > 0;
        shownMail = m_Data.Mail.MailID;
        wasDone = isDone;
        btnGet.SetActive(!isDone || isJustCollected);
        btnDelete.SetActive(isDone && !isJustCollected);
        Get<Animator>()!.Play(isJustCollected ? "Collected" : "Closed");
        if (isFading)
            CancelCall(EndFade);
        isFading = isJustCollected;
        if (isFading)
            After(FadeSeconds, EndFade);
    }

    void EndFade()
    {
        isFading = false;
        btnGet.SetActive(false);
        btnDelete.SetActive(true);
    }
}
