using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A gauge of the data tapes that the player has and that the ship needs. Hidden for other items.</summary>
public sealed class UITapeGauge : Component
{
    public Slider sliderCnt;
    public Text txtSliderCnt;
    public Text txtSliderOf;

    /// <summary>
    /// Whether the gauge counts the tapes up to the highest grade. Otherwise it counts those for the next grade.
    /// </summary>
    public bool isToTop;

    /// <summary>Shown instead of the gauge if the ship needs no more tapes.</summary>
    public Node? objMax;

    /// <summary>Tells that the gauge counts the tapes up to the highest grade.</summary>
    public Node? objTop;

    /// <summary>Whether the player has all tapes that the ship can use.</summary>
    public bool IsEnough { get; private set; }

    /// <param name="isCounted">Whether to show at least the number of tapes if the player lacks their ship.</param>
    /// <returns>Whether anything is shown for this item.</returns>
    public bool SetData(int itemID, bool isCounted = false)
    {
        var data = PLAY_DATA.ins;
        var account = NetworkManager.ins.userData;
        bool isForShip =
            data.dataItem.dic.TryGetValue(itemID, out var item)
            && data.dataItemType.typeDic.GetValueOrDefault((item.MainType, item.SubType)) is { ShowsNeed: true };
        int owned = Utility.GetItemCount(itemID);
        // Below 0 if the ship has the highest grade; 0 if the player doesn't have the ship, and for items that no ship needs.
        int neededToTop = isForShip ? data.dataShip.GetShipDataTapeMaxNeedCount(itemID, account) : 0;
        int needed = isToTop ? neededToTop : data.dataShip.GetShipTapedriveNeedCount(itemID, account);
        bool hasTopGrade = neededToTop < 0,
            canUseTapes = neededToTop > 0;
        IsEnough = hasTopGrade || canUseTapes && owned >= neededToTop;
        bool isGauge = canUseTapes && (!IsEnough || objMax == null);
        Node.SetActive(isGauge);
        objMax.OrNull()?.SetActive(IsEnough);
        objTop.OrNull()?.SetActive(true);
        sliderCnt.SetRange(0, Math.Max(1, needed), owned);
        sliderCnt.Fill!.Get<Image>()!.Color = txtSliderCnt.Color = owned >= needed ? Color.Named("good") : Color.Accent;
        txtSliderCnt.Value = $"{owned:#,0}";
        txtSliderOf.Value = $"/{needed:#,0}";
        if (isGauge || IsEnough && objMax != null)
            return true;
        if (isCounted)
            ShowCount();
        return isCounted;
    }

    /// <summary>Leaves only the number of tapes, for a ship that the player lacks.</summary>
    void ShowCount()
    {
        Node.SetActive(true);
        objTop.OrNull()?.SetActive(false);
        sliderCnt.Value = 0;
        txtSliderCnt.Color = Color.Accent;
        txtSliderOf.Value = "";
    }
}
