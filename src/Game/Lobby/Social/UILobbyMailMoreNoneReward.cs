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
            UIPostItem.Collect(mail);
    }

    protected override void SetState(P_MailData mail)
    {
        base.SetState(mail);
        bool isAdvert = MailBox.IsAdvert(mail);
        bool isTaken = !MailBox.IsPending(mail);
        if (!IsOpen || gifts.isComplete != (isTaken && !isAdvert))
        {
            gifts.isComplete = isTaken && !isAdvert;
            gifts.SetItems(InOrder(MailBox.RewardsOf(mail)));
            itemScroll.Offset = default;
        }
        btnDel.SetActive(isTaken && !isAdvert);
        btnOK.SetActive(!isTaken || isAdvert);
        btnOK.btn.IsInteractable = !isTaken;
        btnOK.txt!.Value = isAdvert ? UIPostItem.AdvertState() : Text.Strings("SM_Btn_Receive");
    }

    /// <summary>
    /// The rewards in their order: ships first, each with its paints. The first paint is left out, because every ship has it.
    /// </summary>
    static IEnumerable<P_RewardData> InOrder(List<P_RewardData> rewards)
    {
        var data = PLAY_DATA.ins;
        if (
            rewards is [{ Type: RewardType.Item } box]
            && data.dataItem.dic.TryGetValue(Utility.ToId(box.RecordID), out var item)
            && ITEM_DATA_LIST.IsPackgeBox(item.MainType, item.SubType)
            && data.dataReward.dicPackGroup.TryGetValue(item.Value, out var package)
        )
            return package.Select(static it => P_RewardData.Of(it.RewardType, it.RecordId, it.Stack));
        return rewards
            .Where(it => !(UIRewardPopup.PaintOf(it) is { SlotId: 1 }))
            .GroupBy(GroupOf)
            .OrderBy(static it => it.Key == 0)
            .SelectMany(static it => it.OrderBy(static one => one.Type != RewardType.Ship));
    }

    /// <summary>The group of the ship to which a reward belongs; 0 for other rewards.</summary>
    static int GroupOf(P_RewardData it) =>
        it.Type == RewardType.Ship
            ? PLAY_DATA.ins.dataShip.dic.GetValueOrDefault(Utility.ToId(it.RecordID))?.ShipGroupId ?? 0
            : UIRewardPopup.PaintOf(it)?.shipGroupId ?? 0;
}
