using Vimra.Engine;

namespace Vimra.Game;

public static partial class Utility
{
    /// <summary>What an item is for. A data tape tells which grade of its ship it helps to.</summary>
    public static string WordsOf(ITEM_DATA item)
    {
        var data = PLAY_DATA.ins;
        string words = GetString(item.StringId, data.strItem);
        if (!ITEM_DATA_LIST.IsDataTape(item.MainType, item.SubType))
            return words;
        var own = NetworkManager
            .ins.userData.ShipList.Values.Select(it => data.dataShip.dic.GetValueOrDefault(ToId(it.RecordID)))
            .FirstOrDefault(it => it?.ShipGroupId == item.Value);
        var next = data.dataShip.GetGrupGradeData(item.Value, (own?.Grade ?? 0) + 1);
        return next is null ? words : Fill(Text.Strings("SM_TapeFor"), next.Grade, next.TapeDriveItemCount);
    }
}
