using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// One thing that can be owned or won, in its frame: money, an item, a ship, a card, a portrait. All screens show goods with it.
/// </summary>
public class UILobbyItemIcon : Component
{
    public Image frame;
    public Image picture;
    public Text count;

    /// <summary>It has been taken.</summary>
    public Node? objComplete;

    /// <summary>What it shows.</summary>
    public P_RewardData Reward { get; private set; } = new();

    public void SetData(P_RewardData value) => SetData(value.Type, value.RecordID, value.Stack);

    /// <summary>An item by its id.</summary>
    public void SetItemID(int value, int stack) => SetData(RewardType.Item, $"{value}", stack);

    public void SetData(RewardType type, string recordID, long stack)
    {
        Reward = new P_RewardData
        {
            Type = type,
            RecordID = recordID,
            Stack = (int)Math.Min(stack, int.MaxValue),
        };
        objComplete.OrNull()?.SetActive(false);
        SetGray(false);
        int id = Utility.ToId(recordID);
        var (icon, grade) = Look(type, id);
        picture.Sprite = icon ?? UIModelThumbs.Current?.GetSprite(UIModelThumbs.DefaultIcon);
        frame.SpriteName = $"grade-{Math.Clamp(grade, 1, 5)}";
        bool isCounted = stack > 0 && type is not (RewardType.Thumbnail or RewardType.Ship or RewardType.BoostCard);
        count.Value = isCounted ? PLAY_DATA.ins.QuantityChange("MaxCurrency_Item", $"{stack}") : "";
    }

    /// <summary>Out of reach, or bought already.</summary>
    public void SetGray(bool isGray) => picture.Material = frame.Material = isGray ? Material.Grey : null;

    public void SetComplete(bool isComplete)
    {
        objComplete.OrNull()?.SetActive(isComplete);
        SetGray(isComplete);
    }

    /// <summary>The record that explains it: its own, or the one of its currency.</summary>
    public int GetRewardRecordID() =>
        Reward.Type is RewardType.Item or RewardType.Thumbnail
            ? Utility.ToId(Reward.RecordID)
            : Utility.GetRecoridID(Reward.Type);

    /// <summary>What it is called; empty for what has no name.</summary>
    public static string NameOf(RewardType type, string recordID)
    {
        var data = PLAY_DATA.ins;
        int id = Utility.ToId(recordID);
        return type switch
        {
            RewardType.Ship => Called(data.dataShip.dic.GetValueOrDefault(id)?.StringId, data.strShip),
            RewardType.BoostCard => Called(data.dataBoostCard.m_Dic.GetValueOrDefault(id)?.StringId, data.strBoostCard),
            RewardType.Thumbnail => Called(data.dataThumbnail.dic.GetValueOrDefault(id)?.StringId, data.strThumbnail),
            _ => Called(ItemOf(type, id)?.StringId, data.strItem),
        };
    }

    static string Called(int? text, STRING_DATA_LIST texts) => Utility.GetString(text ?? 0, texts, isName: true);

    static ITEM_DATA? ItemOf(RewardType type, int id) =>
        PLAY_DATA.ins.dataItem.dic.GetValueOrDefault(type == RewardType.Item ? id : Utility.GetRecoridID(type));

    static (Sprite? Icon, int Grade) Look(RewardType type, int id)
    {
        var data = PLAY_DATA.ins;
        if (UIModelThumbs.Current is not { } sprites)
            return default;
        return type switch
        {
            RewardType.Item when data.dataItem.dic.TryGetValue(id, out var item) => (
                ItemIcon(sprites, item),
                item.Grade
            ),
            RewardType.Ship when data.dataShip.dic.TryGetValue(id, out var ship) => (ShipIcon(sprites), ship.Grade),
            RewardType.BoostCard when data.dataBoostCard.m_Dic.TryGetValue(id, out var card) => (
                sprites.GetSpriteCard("icon_boostcard_on_05"),
                card.Grade
            ),
            RewardType.Thumbnail when data.dataThumbnail.dic.TryGetValue(id, out var portrait) => (
                sprites.GetSpriteThumnail(portrait.Resource),
                1
            ),
            RewardType.RewardPackData => (sprites.GetItemSprite("Mail_PakegeBox"), 1),
            _ => (sprites.GetSpriteItem(type), 1),
        };
    }

    static Sprite? ItemIcon(UIModelThumbs sprites, ITEM_DATA item) =>
        ITEM_DATA_LIST.IsDataTape(item.MainType, item.SubType) ? ShipIcon(sprites) : sprites.GetSpriteItem(item);

    static Sprite? ShipIcon(UIModelThumbs sprites) => sprites.GetSpriteCard("Ship_Fighter");
}
