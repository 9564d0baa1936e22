using Vimra.Engine;

namespace Vimra.Game;

// The names of the things that icons show.
public partial class UILobbyItemIcon
{
    /// <summary>The name of a reward; for saved time, also its length.</summary>
    public static string NameOf(P_RewardData reward) =>
        reward.Type == RewardType.PlanetSupportTime
            ? Utility.Fill(
                Text.Strings("SM_Planet_MissionReward"),
                Utility.RemainDateTimeStringSec(TimeSpan.FromSeconds(reward.Stack))
            )
            : NameOf(reward.Type, reward.RecordID);

    /// <summary>The name of a thing; empty if it has none.</summary>
    public static string NameOf(RewardType type, string recordID)
    {
        var data = PLAY_DATA.ins;
        int id = Utility.ToId(recordID);
        return type switch
        {
            RewardType.Ship => Called(data.dataShip.dic.GetValueOrDefault(id)?.StringId, data.strShip),
            RewardType.BoostCard => Called(data.dataBoostCard.m_Dic.GetValueOrDefault(id)?.StringId, data.strBoostCard),
            RewardType.Thumbnail => Called(data.dataThumbnail.dic.GetValueOrDefault(id)?.StringId, data.strThumbnail),
            RewardType.ShipSkill => Called(data.dataShipSkill.dic.GetValueOrDefault(id)?.StingId, data.strShipSkill),
            _ => Called(ItemOf(type, id)?.StringId, data.strItem),
        };
    }

    /// <summary>"100 Crystals", in the order and with the counting word of the player's language.</summary>
    public static string AmountOf(RewardType type, string recordID, long count) =>
        Utility.Fill(
            Text.Strings(
                type switch
                {
                    RewardType.Cash => "SM_Amount_Crystals",
                    RewardType.Item or RewardType.Ship or RewardType.BoostCard or RewardType.Thumbnail =>
                        "SM_Amount_Things",
                    _ => "SM_Amount",
                }
            ),
            $"{count:#,0}",
            NameOf(type, recordID)
        );

    /// <summary>The kind of an item or a boost card, or the pilot of a ship; empty for all other things.</summary>
    /// <param name="isForMoney">Whether a currency has a kind, too: that of the item that stands for it.</param>
    public static string KindOf(P_RewardData reward, bool isForMoney = false)
    {
        var data = PLAY_DATA.ins;
        int id = Utility.ToId(reward.RecordID);
        if (reward.Type == RewardType.Ship)
            return Utility.GetString(
                data.dataShip.dic.GetValueOrDefault(id)?.StringId ?? 0,
                data.strShip,
                isCode: true
            );
        if (reward.Type == RewardType.BoostCard && data.dataBoostCard.m_Dic.TryGetValue(id, out var card))
            return Text.Strings($"SM_BoostType_{card.Card_Type}");
        return
            (isForMoney || reward.Type == RewardType.Item)
            && ItemOf(reward.Type, id) is { } item
            && data.dataItemType.typeDic.TryGetValue((item.MainType, item.SubType), out var kind)
            ? Called(kind.StringId, data.strItemType)
            : "";
    }

    static string Called(int? text, STRING_DATA_LIST texts) => Utility.GetString(text ?? 0, texts, isName: true);
}
