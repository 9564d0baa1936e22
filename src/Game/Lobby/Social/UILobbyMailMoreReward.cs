using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The popup of an open letter with rewards.</summary>
public sealed class UILobbyMailMoreReward : UILobbyMailMoreNoneReward
{
    public ScrollView itemScroll;
    public UIItemRow gifts;

    /// <summary>Collects the rewards.</summary>
    public ButtonObject btnOK;

    protected override void CreateList()
    {
        base.CreateList();
        btnOK.btn.Click.Add(ClickOK);
    }

    void ClickOK()
    {
        Hide();
        // The letter may have been emptied or deleted meanwhile.
        if (MailBox.Find(mailID) is { } mail && MailBox.IsPending(mail))
            MailBox.Collect(mail);
    }

    protected override void SetState(P_MailData mail)
    {
        base.SetState(mail);
        bool isAdvert = MailBox.IsAdvert(mail);
        bool isTaken = !MailBox.IsPending(mail);
        // The letter of the advert stays, because it brings another reward later.
        bool isDone = isTaken && !isAdvert;
        if (!IsOpen || gifts.isComplete != isDone)
        {
            gifts.SetItems(MailBox.ContentsOf(mail), isDone);
            itemScroll.Offset = default;
        }
        btnDel.SetActive(isDone);
        btnOK.SetActive(!isDone);
        btnOK.btn.IsInteractable = !isTaken;
        btnOK.txt!.Value = isAdvert ? AdvertText.State() : Text.Strings("SM_Btn_Receive");
    }
}
