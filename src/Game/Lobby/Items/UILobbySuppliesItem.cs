using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Goods in a store of the supplies. For data tapes it shows how many the ship still needs.</summary>
public sealed class UILobbySuppliesItem : UIReuseScrollViewCell<P_SuppliesData>
{
    public UILobbyItemIcon supplyItem;
    public UILobbyBoostCard boostCard;
    public Text txtName;

    /// <summary>The number that the player has.</summary>
    public Text txtHave;

    /// <summary>
    /// The number of data tapes that the player has and that the ship's next grade takes. Shown instead of txtHave.
    /// </summary>
    public UITapeGauge objSlide;
    public UILobbyPriceButton btn;

    /// <summary>Shown instead of the price if the goods are free.</summary>
    public ButtonObject objFree;

    /// <summary>The mark of free goods in the corner.</summary>
    public Node objFreeBg;

    /// <summary>Three labels: a word from the server, "new", and the discount.</summary>
    public UILabel[] Label = [];

    /// <summary>Covers goods that have been bought.</summary>
    public UILabel btnSoldout;

    /// <summary>The light around goods that have just replaced others.</summary>
    public Image objFX;

    public Action<UILobbySuppliesItem>? Clicked;

    public override void ResetData()
    {
        var reward = m_Data.RewardData!;
        bool isFree = m_Data.IsFree;
        bool isCard = reward.Type == RewardType.BoostCard;
        supplyItem.SetData(reward);
        supplyItem.picture.SetActive(!isCard);
        boostCard.SetActive(isCard);
        if (isCard)
        {
            boostCard.SetDataRecordID(Utility.ToId(reward.RecordID));
            boostCard.SetCount(reward.Stack);
            // The card has an icon and a number of its own.
            supplyItem.objItemIcon.OrNull()?.SetActive(false);
            supplyItem.txtCount.Value = "";
        }
        txtName.Value = UILobbyItemIcon.NameOf(reward);
        ShowOwned(reward);
        supplyItem.SetGrayMaterial(m_Data.Purchased);
        if (isCard)
            boostCard.SetGrayMaterial(m_Data.Purchased);
        btnSoldout.SetActive(m_Data.Purchased);
        btnSoldout.txt.Value = Text.Strings(isFree ? "SM_Supply_BtnGetCom" : "SM_Supply_BtnPurCom");
        objFree.SetActive(isFree && !m_Data.Purchased);
        objFreeBg.SetActive(isFree && !m_Data.Purchased);
        btn.SetActive(!isFree && !m_Data.Purchased);
        if (!isFree)
            btn.SetPrice(GoodsPrice.Of(m_Data));
        // Free goods have their dot instead.
        ShowLabels(isFree ? "" : m_Data.Label, isFree ? 0 : m_Data.Sale);
    }

    /// <summary>Hides the price and what invites to buy, for goods that the player can't buy yet.</summary>
    public void HidePrice()
    {
        btn.SetActive(false);
        objFree.SetActive(false);
        Label[NewLabel].SetActive(false);
    }

    public void OnClick() => Clicked?.Invoke(this);

    public void OnClickDetail() => LobbyManager.ins.uiItemDescPopup.ShowItemOrCard(m_Data.RewardData!);

    /// <summary>Fades in the cover after a purchase.</summary>
    public void SoldOut()
    {
        var group = btnSoldout.Get<Group>()!;
        group.Alpha = 0;
        Tween.Alpha(group, 1, 0.3f, Ease.OutQuart);
    }

    /// <summary>Lights up the edge for a moment, because the player has paid for these goods to come.</summary>
    public void ShowNew()
    {
        Tween.Cancel(objFX);
        objFX.Alpha = 1;
        Tween.Alpha(objFX, 0, 0.8f, Ease.InQuad, delay: 0.3f);
    }

    // The places in Label.
    const int WordLabel = 0;
    const int NewLabel = 1;
    const int SaleLabel = 2;

    void ShowOwned(P_RewardData reward)
    {
        int? have = reward.Type switch
        {
            RewardType.Item => Utility.GetItemCount(reward.RecordID),
            RewardType.BoostCard => NetworkManager.ins.userData.BoostCardList.Values.Count(it =>
                it.RecordID == reward.RecordID
            ),
            _ => null,
        };
        bool isTape = objSlide.SetData(reward.Type == RewardType.Item ? Utility.ToId(reward.RecordID) : 0);
        txtHave.SetActive(!isTape && have is not null);
        txtHave.Value = Utility.Fill(Text.Strings("SM_Supply_Have"), $"{have:#,0}");
    }

    /// <param name="label">The server's words for the goods, joined by '_'; empty or "0" for none.</param>
    /// <param name="sale">The discount in percent.</param>
    void ShowLabels(string label, int sale)
    {
        string[] names = label is "" or "0" ? [] : label.Split('_');
        bool isNew = names.Contains("new", StringComparer.OrdinalIgnoreCase);
        string other = names.LastOrDefault(static it => !it.Equals("new", StringComparison.OrdinalIgnoreCase)) ?? "";
        var word = Label[WordLabel];
        var news = Label[NewLabel];
        var discount = Label[SaleLabel];
        word.SetActive(other.Length > 0);
        word.txt.Value = other;
        news.SetActive(isNew);
        discount.SetActive(sale > 0);
        discount.txt.Value = $"{sale}{Text.Strings("SM_Shop_PercentOff")}";
    }
}
