using Vimra.Engine;

namespace Vimra.Game;

public static partial class Utility
{
    /// <summary>
    /// The description of an item. A data tape tells the next grade of its ship, and the tapes that this takes.
    /// </summary>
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
