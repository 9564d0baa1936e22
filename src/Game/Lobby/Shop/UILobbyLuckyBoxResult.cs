using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Shows the opening of the cases that the player has bought: the case itself, then new ships, then all rewards. If a step fails,
/// the next one follows, because the player owns the rewards already and must see them.
/// </summary>
[SceneSingleton]
public sealed partial class UILobbyLuckyBoxResult : UIPopupBase
{
    public Image ground;
    public Text txtBox;
    public Text txtTitle;
    public Node layout_Try;

    /// <summary>The first card, from which the others are copied.</summary>
    public UILuckyBoxResultTryItem card;

    /// <summary>The extra rewards: a present for opening ten at once, and points.</summary>
    public Node layout_Bonus;
    public Node try10BonusItem;
    public UILobbyItemIcon resultItem;
    public Text txtName;
    public Node tryBonusTicket;
    public Text txtBonusCount;

    /// <summary>Both extra rewards, for the animation. They appear after the cards.</summary>
    public Group[] groupBonus = [];

    public Text txtNews;
    public Node objBtns;
    public UILobbyPriceButton btnAgain;
    public ButtonObject btnSkip;

    /// <summary>The goods that have been opened.</summary>
    public SHOP_DATA? shop_data { get; private set; }

    /// <param name="next">Called when the player has closed the popup.</param>
    public void ShowPurchase(SHOP_DATA goods, S2C_BuyShop reply, Action? next = null)
    {
        // The player may open more cases from here.
        follow += next;
        shop_data = UILuckyBoxTicketCheck.ShownFor(goods);
        pReward_List = [.. reply.RewardedList.Where(IsSeen)];
        bonus = reply.RewardedList10.Find(IsSeen);
        gachaTicket = reply.GachaPoint;
        // Hidden rewards have no card, so the place can be another one than in the reply.
        confirmRewardIdx = pReward_List.IndexOf(reply.RewardedList.ElementAtOrDefault(reply.Change10)!);
        // Supplies are shown without the opening.
        if (goods.GachaTypes.FirstOrDefault() == GachaTicketType.Supply)
            Show();
        else if (playing is not { IsRunning: true })
            playing = LobbyManager.ins.StartRoutine(Play_DataValut());
    }

    public override void Show()
    {
        base.Show();
        SetResultGacha();
        StopRoutine(intro);
        intro = StartRoutine(Co_IntroCardList());
    }

    public override void Hide()
    {
        if (!IsOpen)
            return;
        StopRoutine(intro);
        Crossfade.Begin(seconds: 0.4f);
        base.Hide();
        Leave();
        Once.Call(ref follow);
    }

    /// <summary>Shows all cards at once.</summary>
    public void ClickSkip()
    {
        StopRoutine(intro);
        foreach (var it in Cards)
            it.ShowAtOnce();
        foreach (var it in groupBonus)
        {
            Tween.Cancel(it);
            it.Alpha = 1;
        }
        Sound(CardSound);
        EndIntro();
    }

    /// <summary>Opens as many cases again. If the player goes to get more money, this popup closes.</summary>
    public void ClickAgain()
    {
        UILuckyBoxTicketCheck.Ask(
            shop_data!,
            OpenedCount,
            offerMore: coinType => Purchase.OfferMore(coinType, CloseQuietly)
        );

        void CloseQuietly()
        {
            follow = null;
            Hide();
        }
    }

    /// <summary>Explains the points that came with the cases.</summary>
    public void OnClickBonusItem() => LobbyManager.ins.uiItemDescPopup.ShowItemIndex(RewardType.GachaPoint, 0);

    /// <summary>Opens the shop for these points.</summary>
    public void ClickPoints() => Service<UILobbyLuckyShopPopup>.Found!.Show();

    protected override bool IsMoved => false;

    // The first press of the back key skips the animation, the next one closes the popup.
    protected override void ClickBack()
    {
        if (btnSkip.obj.IsActive)
            ClickSkip();
        else
            Hide();
    }

    protected override void CreateList()
    {
        // The player may get more money for the next case meanwhile.
        NetworkManager.Screens.Subscribe(
            ScreenEvent.Goods,
            this,
            () =>
            {
                if (IsOpen)
                    ShowAgain();
            }
        );
        for (int i = 0; i < MostCards; i++)
            tryItems.Add(i == 0 ? card : Node.Copy(card, layout_Try));
        corner = card.Rect.Anchored;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        playing?.Stop();
        FadeMusic(isOut: false);
    }

    const int MostCards = 10;
    const int Columns = 4;

    // The distances between the columns and between the rows.
    const float ColumnStep = 144;
    const float RowStep = 192;

    /// <summary>How much lower the outer columns stand.</summary>
    const float OuterDrop = 96;

    /// <summary>The size of a single card, compared with one of several.</summary>
    const float SingleSize = 1.6f;

    /// <summary>The seconds between two cards.</summary>
    const float NextCard = 0.24f;

    /// <summary>The seconds before ships turn into tapes.</summary>
    const float changeWaitTime = 0.4f;

    /// <summary>The seconds in which an extra reward fades in.</summary>
    const float BonusSeconds = 0.3f;

    const int CardSound = 90060;

    /// <summary>All cards, from which each opening takes as many as it needs.</summary>
    readonly List<UILuckyBoxResultTryItem> tryItems = [];

    /// <summary>The position of the first card.</summary>
    Vector2 corner;

    /// <summary>The rewards of the cases, one for each card.</summary>
    List<P_RewardedData> pReward_List = [];

    /// <summary>The present for opening ten at once; null for none.</summary>
    P_RewardedData? bonus;

    /// <summary>The points that came with the cases; null for none.</summary>
    P_RewardedData? gachaTicket;

    /// <summary>The card of the reward that ten cases at once guarantee; -1 for none.</summary>
    int confirmRewardIdx = -1;

    /// <summary>Called once when the player closes the popup.</summary>
    Action? follow;
    Routine? intro;

    int OpenedCount => pReward_List.Count > 1 ? UILuckyBoxTicketCheck.VALUE_TEN : 1;

    /// <summary>The rewards of the cases, and the present for opening ten at once.</summary>
    IEnumerable<P_RewardedData> AllRewards => bonus is null ? pReward_List : pReward_List.Append(bonus);

    IEnumerable<UILuckyBoxResultTryItem> Cards => tryItems.Take(pReward_List.Count);

    static bool IsSeen(P_RewardedData it) =>
        it.Type != RewardType.Item
        || PLAY_DATA.ins.dataItem.dic.GetValueOrDefault(Utility.ToId(it.RecordID)) is not { Is_View: 0 };

    void SetResultGacha()
    {
        var goods = shop_data!;
        // The sky of the scene shines through the background. Without the scene the background must hide the shop.
        ground.Alpha = Scenes.Find(LuckBox) is null ? 1 : 0.55f;
        txtBox.Value = Purchase.NameOf(goods);
        txtTitle.Value = Text.Strings(OpenedCount > 1 ? "SM_Shop_OpenedTen" : "SM_Shop_OpenedOne");
        for (int i = 0; i < tryItems.Count; i++)
        {
            tryItems[i].SetActive(i < pReward_List.Count);
            if (i >= pReward_List.Count)
                continue;
            tryItems[i].SetData(pReward_List[i], i == confirmRewardIdx);
            tryItems[i].Rect.Anchored = corner + PlaceOf(i);
            tryItems[i].Node.LocalScale = new Vector3(pReward_List.Count == 1 ? SingleSize : 1);
        }
        ShowBonus();
        txtNews.Value = News();
        ShowAgain();
    }

    void ShowBonus()
    {
        try10BonusItem.SetActive(bonus is not null);
        if (bonus is not null)
        {
            resultItem.SetData(bonus);
            txtName.Value = UILobbyItemIcon.NameOf(bonus);
        }
        tryBonusTicket.SetActive(gachaTicket is not null);
        txtBonusCount.Value = $"{gachaTicket?.Stack:#,0}";
        layout_Bonus.SetActive(bonus is not null || gachaTicket is not null);
    }

    /// <summary>Names the new ships, or else a single reward.</summary>
    string News()
    {
        string[] ships =
        [
            .. pReward_List.Where(static it => it.Type == RewardType.Ship).Select(UILobbyItemIcon.NameOf).Distinct(),
        ];
        if (ships.Length > 0)
            return Utility.Fill(Text.Strings("SM_Shop_NewShips"), Utility.ListOf(ships));
        if (pReward_List is not [var only])
            return "";
        return only.Orig is { Type: RewardType.Ship } twin
            ? Utility.Fill(Text.Strings("SM_Shop_ShipToTapes"), UILobbyItemIcon.NameOf(twin), only.Stack)
            : UILobbyItemIcon.NameOf(only);
    }

    void ShowAgain()
    {
        var goods = shop_data!;
        btnAgain.txt!.Value = Utility.Fill(Text.Strings("SM_GachaRetry"), OpenedCount);
        UILuckyBoxTicketCheck.ShowPrice(btnAgain, goods, OpenedCount);
        // Both tell what the player will have less.
        btnAgain.txtTicket.Value = $"-{OpenedCount}";
        if (btnAgain.Get<PriceTag>() is { imgPrice.Node.IsActive: true } price)
            price.txtPrice.Value = $"-{price.txtPrice.Value}";
        // Some cases can only be opened with tickets, so without enough of them there is no button.
        btnAgain.SetActive(
            goods.Sell_CoinType != RewardType.Item || !UILuckyBoxTicketCheck.IsShort(goods, OpenedCount)
        );
    }

    /// <summary>The position of a card: three rows of four, four and two. A single card stands in the middle of them.</summary>
    Vector2 PlaceOf(int i)
    {
        if (pReward_List.Count == 1)
            return new((Columns - 1) / 2f * ColumnStep, -1.5f * RowStep);
        int row = i / Columns;
        // The two cards of the last row stand in its middle.
        int column = i % Columns + (row == 2 ? 1 : 0);
        return new(column * ColumnStep, -row * RowStep - (column is 0 or Columns - 1 ? OuterDrop : 0));
    }

    IEnumerator<Wait> Co_IntroCardList()
    {
        btnSkip.obj.SetActive(true);
        objBtns.SetActive(false);
        foreach (var it in Cards)
            it.HideForIntro();
        foreach (var it in groupBonus)
        {
            Tween.Cancel(it);
            it.Alpha = 0;
        }
        foreach (var it in Cards)
        {
            it.ComeIn();
            Sound(CardSound);
            yield return Wait.Seconds(NextCard);
        }
        foreach (var it in groupBonus)
            if (it.Node.IsActive)
            {
                Tween.Alpha(it, 1, BonusSeconds, Ease.OutQuart);
                if (it.Node != tryBonusTicket)
                    Sound(CardSound);
                yield return Wait.Seconds(NextCard);
            }
        yield return Wait.Seconds(changeWaitTime);
        // All ships that the player already had turn into tapes at once.
        bool turned = false;
        foreach (var it in Cards)
            turned |= it.ChangeDataTape();
        if (turned)
            Sound(SoundManager.TapeSound);
        EndIntro();
    }

    void EndIntro()
    {
        btnSkip.obj.SetActive(false);
        objBtns.SetActive(true);
    }

    static void Sound(int id) => SoundManager.Instance.UIPlaySound(id);
}
