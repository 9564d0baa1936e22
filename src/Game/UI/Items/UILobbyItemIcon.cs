using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// One thing that can be owned or won, in its frame: money, an item, a ship, a card, a portrait. All screens show goods with it.
/// </summary>
[Pooled]
public sealed partial class UILobbyItemIcon : Component
{
    public Image frame;
    public Image picture;
    public Text txtCount;

    /// <summary>The second layer of a boost card's drawing, behind the first one and in the colour of its grade.</summary>
    public Image? imgLight;

    /// <summary>The sign of the thing's kind, in the corner, where pictures of several kinds are alike.</summary>
    public Image? objItemIcon;

    /// <summary>How much larger a ship is drawn than other things, also on its data tape.</summary>
    public float shipScale = 1;

    /// <summary>Light over a ship that turns into its data tape.</summary>
    public Animator? objChangeTapeEffect;

    /// <summary>The amount that a bonus added.</summary>
    public Text? m_ItemCountPassive;

    /// <summary>Marks a reward that came through a friend.</summary>
    public Node? m_FriendReward;

    /// <summary>Marks a thing that the player hasn't seen yet.</summary>
    public Node? objNew;

    /// <summary>Marks a thing that is chosen for selling.</summary>
    public Node? objCheckSell;

    /// <summary>Whether a press on a boost card opens the card's own popup. Otherwise it does nothing.</summary>
    public bool explainsCards;

    /// <summary>The number that has just been sold.</summary>
    public Text? txtSellMinusCount;

    /// <summary>Marks a reward that has been taken.</summary>
    public Node? objComplete;

    /// <summary>Takes the clicks. Without it they go to what the icon lies on.</summary>
    public ButtonObject? btn;

    /// <summary>Seconds until a ship that the player had already turns into its data tape.</summary>
    public const float ShipSeconds = 1.2f;

    /// <summary>The thing that the icon shows.</summary>
    public P_RewardData Reward =>
        reward ??= new P_RewardData
        {
            Type = type,
            RecordID = recordID,
            Stack = stack,
        };

    /// <summary>The player's own stack, if the icon shows one; otherwise null.</summary>
    public P_ItemData? data { get; private set; }

    /// <summary>Whether the thing is chosen for selling.</summary>
    public bool isSelected { get; private set; }

    public void SetData(P_RewardData value) => SetData(value.Type, value.RecordID, value.Stack);

    /// <summary>
    /// Shows a reward. A ship that the player had already turns into the data tape that came instead, after a moment.
    /// </summary>
    /// <param name="delay">Seconds to wait longer, so that several ships turn one after the other.</param>
    public void SetData(P_RewardedData value, float delay = 0)
    {
        SetData(value.Type, value.RecordID, value.Stack);
        if (ShipBefore(value) is not { } ship)
            return;
        turnsInto = value;
        SetLook(ship.Type, Utility.ToId(ship.RecordID));
        txtCount.Value = "";
        After(ShipSeconds + delay, ChangeDataTape);
    }

    /// <summary>The ship that the player had already, for which the reward came instead; null for all other rewards.</summary>
    public static P_RewardData? ShipBefore(P_RewardedData value) =>
        value.Orig is { Type: RewardType.Ship } ship && value.Type != RewardType.Ship ? ship : null;

    /// <summary>Shows one picture for several rewards, such as those of a letter.</summary>
    public void SetItems() => SetData(RewardType.RewardPackData, "", 0);

    /// <summary>Shows an item by its id, or the portrait with this id if there is no such item.</summary>
    public void SetItemID(int value, int stack)
    {
        var data = PLAY_DATA.ins;
        bool isPortrait = !data.dataItem.dic.ContainsKey(value) && data.dataThumbnail.dic.ContainsKey(value);
        SetData(isPortrait ? RewardType.Thumbnail : RewardType.Item, $"{value}", stack);
    }

    /// <summary>Shows a stack of the player's inventory.</summary>
    /// <param name="isDPChange">Whether the player chooses tapes to give away. Tapes of ships that still need them are grey
    /// then.</param>
    public void SetData(P_ItemData value, bool isDPChange = false, bool countVisible = true)
    {
        SetData(RewardType.Item, value.RecordID, countVisible ? value.Stack : 0);
        data = value;
        objNew.OrNull()?.SetActive(value.newItem);
        SetGrayMaterial(isDPChange && TapeOf(RewardType.Item, GetRewardRecordID()) is not null && !IsItemGradeMax());
    }

    /// <summary>Shows a thing, and takes off all that belonged to the one before.</summary>
    /// <param name="stack">How many there are; 0 to show no number.</param>
    public void SetData(RewardType type, string recordID, long stack)
    {
        if (turnsInto is not null)
            CancelCall(ChangeDataTape);
        turnsInto = null;
        data = null;
        reward = null;
        this.type = type;
        this.recordID = recordID;
        this.stack = (int)Math.Min(stack, int.MaxValue);
        objComplete.OrNull()?.SetActive(false);
        objNew.OrNull()?.SetActive(false);
        objChangeTapeEffect.OrNull()?.SetActive(false);
        BatchSaleSelected(false);
        txtSellMinusCount.OrNull()?.Value = "";
        SetOrigin(bonus: 0, isFriend: false);
        SetGrayMaterial(false);
        btn.OrNull()?.btn.IsInteractable = true;
        ShowButton();
        fade.Cancel();
        picture.Alpha = 1;
        SetLook(type, Utility.ToId(recordID));
        if (IsCounted(type, Utility.ToId(recordID), stack))
            PLAY_DATA.ins.WriteQuantity(txtCount, "MaxCurrency_Item", stack);
        else
            txtCount.Value = "";
    }

    /// <summary>Marks where a reward comes from. Call it after SetData, which takes the marks off.</summary>
    /// <param name="bonus">The amount that a bonus added; 0 for none.</param>
    public void SetOrigin(int bonus, bool isFriend)
    {
        m_ItemCountPassive.OrNull()?.Value = bonus > 0 ? $"+{bonus:#,0}" : "";
        m_FriendReward.OrNull()?.SetActive(isFriend);
    }

    /// <summary>Sets what a click does; null to explain the thing.</summary>
    public void SetBtnClick(Action<UILobbyItemIcon>? clicked)
    {
        m_ClickItem = clicked;
        ShowButton();
    }

    public void OnClickItem()
    {
        if (m_ClickItem is not null)
            m_ClickItem(this);
        else if (explainsCards)
            Service<UIItemDescPopup>.Found.OrNull()?.ShowItemOrCard(Reward);
        else
            Service<UIItemDescPopup>.Found.OrNull()?.ShowItemIndex(Reward);
    }

    /// <summary>Marks the thing as chosen for selling, or takes the mark off.</summary>
    public void BatchSaleSelected(bool isChosen)
    {
        isSelected = isChosen;
        objCheckSell.OrNull()?.SetActive(isChosen);
    }

    /// <summary>Shows how many have just been sold: the number rises and fades.</summary>
    public void ShowSellMinus(int sold)
    {
        if (txtSellMinusCount.OrNull() is not { } text)
            return;
        Tween.Cancel(text.Node);
        text.Value = $"-{sold:#,0}";
        text.Alpha = 1;
        text.Rect.Anchored = Vector2.Zero;
        Tween.Anchored(text.Node, new Vector2(0, SoldRise), SoldRiseSeconds, Ease.OutQuart);
        Tween.Alpha(text, 0, SoldFadeSeconds, Ease.InQuart);
    }

    /// <summary>Takes the colours off a thing that is out of reach, or bought already.</summary>
    public void SetGrayMaterial(bool isGray)
    {
        picture.Material = frame.Material = isGray ? Material.Grey : null;
        imgLight.OrNull()?.Material = picture.Material;
    }

    /// <summary>Marks a reward that has been taken, which takes no presses any more.</summary>
    public void SetComplete(bool isComplete)
    {
        btn.OrNull()?.btn.IsInteractable = !isComplete;
        objComplete.OrNull()?.SetActive(isComplete);
        SetGrayMaterial(isComplete);
    }

    /// <summary>Lets the data tape that a ship has become come in with a light and a sound.</summary>
    public void PlayTurn()
    {
        if (!IsShown)
            return;
        SoundManager.Instance.UIPlaySound(SoundManager.TapeSound);
        objChangeTapeEffect.OrNull()?.SetActive(true);
        objChangeTapeEffect.OrNull()?.Play("UIFX_Fragment_Transform_Once");
        picture.Alpha = 0;
        fade = Tween.Alpha(picture, 1, TapeSeconds);
    }

    /// <summary>Lets a rare thing shine in the colour of its grade: a flash, and then a fainter glow that stays.</summary>
    /// <param name="glow">The light behind the icon.</param>
    public void Shine(Image glow, float delay)
    {
        Tween.Cancel(glow);
        glow.Alpha = 0;
        if (grade < FirstToShine)
            return;
        glow.Color = Color.Named($"g{grade}") with { A = 0 };
        Tween.Alpha(glow, FlashAlpha, FlashSeconds, Ease.OutQuart, delay, GlowOn);

        void GlowOn() => Tween.Alpha(glow, GlowAlpha, GlowSeconds, Ease.OutQuad);
    }

    /// <summary>The id of the item that explains the thing: its own, or that of its currency.</summary>
    public int GetRewardRecordID() =>
        type is RewardType.Item or RewardType.Thumbnail ? Utility.ToId(recordID) : Utility.GetRecoridID(type);

    /// <summary>Whether the thing is a data tape whose ship has the highest grade already.</summary>
    public bool IsItemGradeMax() =>
        ItemOf(type, GetRewardRecordID()) is { } item
        && PLAY_DATA.ins.dataShip.dic.TryGetValue(Utility.GetShipRecordId(item.Value), out var ship)
        && ship.Grade >= CDefine.MaxGrade;

    /// <summary>The ship that a data tape is for; null for all other things.</summary>
    public SHIP_DATA? ShipOfTape =>
        TapeOf(type, GetRewardRecordID()) is { } tape ? PLAY_DATA.ins.dataShip.GetShipDataToGroupID(tape.Value) : null;

    /// <summary>
    /// The name to show beside the icon. The icon of a data tape already shows that it is one, so the name is that of its ship.
    /// </summary>
    public string NameBeside => ShipOfTape?.ShipName ?? NameOf(type, recordID);

    // An icon that is hidden before the ship has turned shows the tape when it comes back.
    protected override void OnDisabled()
    {
        if (turnsInto is not null)
            ChangeDataTape();
    }

    // The first grade of things that shine.
    const int FirstToShine = 4;

    const float FlashAlpha = 0.9f;
    const float FlashSeconds = 0.15f;
    const float GlowAlpha = 0.3f;
    const float GlowSeconds = 0.8f;

    // Seconds in which a tape fades in after its ship.
    const float TapeSeconds = 0.35f;

    // How far the number that was sold rises, and the seconds in which it rises and fades.
    const float SoldRise = 40;
    const float SoldRiseSeconds = 0.39f;
    const float SoldFadeSeconds = 0.5f;

    // The names of the frames, the first grade's first.
    static readonly string[] frames = [.. Enumerable.Range(1, CDefine.MaxGrade).Select(static it => $"grade-{it}")];

    // The thing on the icon. Its P_RewardData is made only when it is asked for, so that scrolling lists make no garbage.
    RewardType type;
    string recordID = "";
    int stack;
    P_RewardData? reward;

    /// <summary>The data tape into which the ship on the icon turns in a moment; null for none.</summary>
    P_RewardedData? turnsInto;
    Tween fade;
    int grade;
    Action<UILobbyItemIcon>? m_ClickItem;

    /// <summary>Lets the icon take presses where they do something. On portraits they never do.</summary>
    void ShowButton() =>
        btn.OrNull()
            ?.SetActive(
                type != RewardType.Thumbnail
                    && (
                        m_ClickItem is not null
                        || UIItemDescPopup.Explains(type)
                        || type == RewardType.BoostCard && explainsCards
                    )
            );

    /// <summary>Whether the icon tells the number. One ship, card, skill, errand or paint goes without it.</summary>
    static bool IsCounted(RewardType type, int id, long count)
    {
        if (type is RewardType.Thumbnail or RewardType.PlanetSupportTime)
            return false;
        bool isSingle =
            type is RewardType.Ship or RewardType.BoostCard or RewardType.ShipSkill or RewardType.SpecialScout
            || ItemOf(type, id) is { } item && ITEM_DATA_LIST.IsDecal(item.MainType, item.SubType);
        return count > (isSingle ? 1 : 0);
    }

    /// <summary>Shows the data tape that has come instead of the ship.</summary>
    void ChangeDataTape()
    {
        var tape = turnsInto!;
        bool isFriend = m_FriendReward.OrNull()?.IsActive == true;
        SetData(tape.Type, tape.RecordID, tape.Stack);
        // SetData has taken the mark off, but the tape came through the same friend.
        m_FriendReward.OrNull()?.SetActive(isFriend);
        PlayTurn();
    }

    void SetLook(RewardType type, int id)
    {
        var look = RewardLook.Of(type, id);
        var tape = TapeOf(type, id);
        grade = Math.Clamp(look.Grade, 1, CDefine.MaxGrade);
        picture.Sprite = look.Icon ?? Sprite.Find(UIModelThumbs.DefaultIcon);
        // A tape shines by its own grade, but its frame tells the rarity of the ship.
        int framed = tape is null ? grade : ShipRarity.GradeOf(PLAY_DATA.ins.dataShip.GetShipDataToGroupID(tape.Value));
        frame.SpriteName = IsGraded(type, id) ? frames[framed - 1] : "card_item_basic_frame";
        objItemIcon.OrNull()?.SetActive(look.Kind is not null);
        objItemIcon.OrNull()?.Sprite = look.Kind;
        ShowCardLight(type, id);
        SetPictureScale(type == RewardType.Ship || tape is not null ? shipScale : 1);
    }

    void ShowCardLight(RewardType type, int id)
    {
        if (imgLight == null)
            return;
        imgLight.SetActive(type == RewardType.BoostCard);
        if (type == RewardType.BoostCard && PLAY_DATA.ins.dataBoostCard.m_Dic.TryGetValue(id, out var card))
            BoostCardFace.DrawLight(card, grade, imgLight);
    }

    void SetPictureScale(float scale)
    {
        // A picture that shrinks when pressed has to come back to this scale.
        if (btn.OrNull() is { } button && button.objAniNew == picture.Node)
            button.SetPartScale(scale);
        else
            picture.Node.LocalScale = new Vector3(scale);
    }

    /// <summary>Whether the frame tells the grade. Boxes have a grade, too, but only to shine when they are won.</summary>
    static bool IsGraded(RewardType type, int id) =>
        type is RewardType.Ship or RewardType.BoostCard or RewardType.SpecialScout
        || type == RewardType.Item
            && ItemOf(type, id) is { } item
            && (IsTape(item) || ITEM_DATA_LIST.IsGradeItem(item.MainType, item.SubType));

    static bool IsTape(ITEM_DATA item) => ITEM_DATA_LIST.IsDataTape(item.MainType, item.SubType);

    /// <summary>The item, if the thing is a data tape; otherwise null.</summary>
    static ITEM_DATA? TapeOf(RewardType type, int id) => ItemOf(type, id) is { } item && IsTape(item) ? item : null;

    /// <summary>The item, or the one that stands for a currency; null for all other things.</summary>
    static ITEM_DATA? ItemOf(RewardType type, int id) =>
        PLAY_DATA.ins.dataItem.dic.GetValueOrDefault(type == RewardType.Item ? id : Utility.GetRecoridID(type));
}
