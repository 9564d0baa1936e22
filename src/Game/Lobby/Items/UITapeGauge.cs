using Vimra.Engine;

namespace Vimra.Game;

/// <summary>How many data tapes the player has, beside how many his ship takes. Goods that are no tapes have none.</summary>
public sealed class UITapeGauge : Component
{
    public Slider sliderCnt;
    public Text txtSliderCnt;
    public Text txtSliderOf;

    /// <summary>Up to the highest grade; else up to the next one.</summary>
    public bool isToTop;

    /// <summary>Shown in its place when the ship needs no more of them.</summary>
    public Node? objMax;

    /// <summary>The ship has all that it can use.</summary>
    public bool IsEnough { get; private set; }

    /// <returns>Whether it tells something of this item.</returns>
    public bool SetData(int itemID)
    {
        var (data, account) = (PLAY_DATA.ins, NetworkManager.ins.userData);
        bool isTape =
            data.dataItem.dic.TryGetValue(itemID, out var item)
            && data.dataItemType.typeDic.GetValueOrDefault((item.MainType, item.SubType))?.SuppliesTargetType == 1;
        int have = Utility.GetItemCount($"{itemID}"),
            // Below 0 the ship is at the top; 0 without such a ship.
            all = isTape ? data.dataShip.GetShipDataTapeMaxNeedCount(itemID, account) : 0,
            of = isToTop ? all : data.dataShip.GetShipTapedriveNeedCount(itemID, account);
        IsEnough = all < 0 || all > 0 && have >= all;
        bool isGauge = all != 0 && (!IsEnough || all > 0 && objMax == null);
        Node.SetActive(isGauge);
        objMax.OrNull()?.SetActive(IsEnough);
        sliderCnt.SetRange(0, Math.Max(1, of), have);
        sliderCnt.Fill!.Get<Image>()!.Color = txtSliderCnt.Color = have >= of ? Color.Named("good") : Color.Accent;
        txtSliderCnt.Value = $"{have:#,0}";
        txtSliderOf.Value = $"/{of:#,0}";
        return isGauge || IsEnough;
    }
}
