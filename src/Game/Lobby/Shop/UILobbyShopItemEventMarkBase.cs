using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The common parts of goods in the shop's list: labels, the purchases left, and the time left.</summary>
public abstract class UILobbyShopItemEventMarkBase : UILobbyShopItemBase
{
    /// <summary>The labels of the goods, such as "new".</summary>
    public UILabel[] basicLabel = [];

    // Each kind of cell has only those that it needs.
    public UIObjectTxt? pickupLabel;
    public UILabel? saleLabel;
    public UIObjectTxt? daysLabel;
    public UIObjectTxt? leftDayLabel;
    public UIObjectTxt? efficiencyLabel;

    /// <summary>The current price of the goods.</summary>
    protected GoodsPrice price { get; private set; }

    public override void ResetData()
    {
        price = GoodsPrice.Of(shopData);
        Show(leftDayLabel, price.LeftText);
        Show(pickupLabel, IsGiven(shopData.ChanceUpString) ? Text.Strings(shopData.ChanceUpString) : "");
        Show(efficiencyLabel, IsGiven(shopData.Efficiency) ? $"{shopData.Efficiency}%" : "");
        saleLabel.OrNull()?.SetActive(shopData.Sale > 0);
        saleLabel.OrNull()?.txt.Value = $"{shopData.Sale}";
        SetBasicLabel();
        CancelCall(ShowDays);
        ShowDays();
    }

    /// <summary>The labels by their names in the table: the picture behind the words, and the key of the words.</summary>
    static readonly Dictionary<string, (string Ground, string Text)> labels = new(StringComparer.OrdinalIgnoreCase)
    {
        ["hot"] = ("img_bg_hot", "SM_ShopHot"),
        ["new"] = ("img_bg_new", "SM_ShopNew"),
        ["sale"] = ("img_bg_sale", "SM_ShopSale"),
        ["event"] = ("img_bg_event", "SM_ShopEvent"),
    };

    /// <summary>Whether a cell of the table has a value. Empty ones can also contain a zero.</summary>
    static bool IsGiven(string cell) => cell is not ("" or "0");

    static void Show(UIObjectTxt? label, string text)
    {
        if (label == null)
            return;
        label.SetActive(text.Length > 0);
        label.txt.Value = text;
    }

    void SetBasicLabel()
    {
        string[] names = IsGiven(shopData.Label) ? shopData.Label.Split('_') : [];
        for (int i = 0; i < basicLabel.Length; i++)
        {
            bool isShown = labels.TryGetValue(names.ElementAtOrDefault(i) ?? "", out var look);
            basicLabel[i].SetActive(isShown);
            if (!isShown)
                continue;
            basicLabel[i].img.SpriteName = look.Ground;
            basicLabel[i].txt.Value = Text.Strings(look.Text);
        }
    }

    /// <summary>Shows the time left for goods of an event.</summary>
    void ShowDays()
    {
        if (!shopData.IsLimit || PLAY_DATA.ins.pickUpEvent.Find(shopData.Id) is not { } running)
        {
            Show(daysLabel, "");
            return;
        }
        var (left, next) = Utility.ShortTimeLeft(running.EndDate);
        Show(daysLabel, left);
        After(next, ShowDays);
    }
}
