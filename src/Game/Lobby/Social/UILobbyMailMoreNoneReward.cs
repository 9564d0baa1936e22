using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The popup of an open letter.</summary>
public class UILobbyMailMoreNoneReward : UIPopupBase
{
    public Text txtTitle;
    public Text txtSender;
    public Node objExpireDate;
    public Text txtExpireDate;
    public Text txtMessage;
    public ScrollView scroll;
    public ButtonObject btnDel;

    public void Show(P_MailData mail)
    {
        mailID = mail.MailID;
        txtTitle.Value = MailText.Title(mail);
        txtSender.Value = MailText.Sender(mail);
        txtMessage.Value = MailText.Message(mail);
        SetState(mail);
        Show();
        scroll.StopMovement();
        scroll.Offset = default;
    }

    protected string mailID = "";

    /// <summary>Updates the parts that can change while the letter is open.</summary>
    protected virtual void SetState(P_MailData mail)
    {
        objExpireDate.SetActive(MailBox.Expires(mail));
        txtExpireDate.Value = MailText.TimeLeft(mail);
    }

    protected override void CreateList()
    {
        btn!.btn.Click.Add(Hide);
        btnLockPlane!.btn.Click.Add(Hide);
        btnDel.btn.Click.Add(ClickDel);
        NetworkManager.Screens.Subscribe(ScreenEvent.Mails, this, Follow);
        Every(1, Follow);
    }

    void ClickDel()
    {
        Hide();
        NetworkManager.ins.SendDeleteMail(mailID);
    }

    /// <summary>Updates the letter, or closes it if it has been deleted or has expired.</summary>
    void Follow()
    {
        if (!IsOpen)
            return;
        if (MailBox.Find(mailID) is { } mail)
            SetState(mail);
        else
            Hide();
    }
}
