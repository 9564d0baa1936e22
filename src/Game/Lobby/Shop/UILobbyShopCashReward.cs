using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The gauge of spent crystals, up to the next gift.</summary>
public sealed class UILobbyShopCashReward : Component
{
    public Slider slide;
    public Text txtSlide;
    public Text txtTarget;

    /// <summary>The name of the next gift.</summary>
    public Text txtNext;

    /// <summary>Opens the list of gifts. Lit, with a dot, if one can be collected.</summary>
    public ButtonObject btnReward;

    public void Refresh()
    {
        var steps = PLAY_DATA.ins.dataCrystalReward.list;
        int used = NetworkManager.ins.userData.ShopData.Gage;
        // A step that has just been reached is shown as a full gauge.
        var target = steps.Find(it => it.Condition_Count > 0 && it.Condition_Count >= used) ?? steps[^1];
        txtSlide.Value = $"{used:#,0}";
        txtTarget.Value = $"/{target.Condition_Count:#,0}";
        slide.Value = Math.Min(1, (float)used / target.Condition_Count);
        txtNext.Value = NextGift(steps, used);
        bool isReady = steps.Exists(CrystalGifts.IsReady);
        btnReward.objAni!.SetActive(isReady);
        btnReward.txt!.Color = isReady ? Color.Accent : Color.Named("paper");
    }

    static string NextGift(List<CRYSTAL_REWARD_DATA> steps, int used)
    {
        if (steps.TrueForAll(CrystalGifts.IsTaken))
            return Text.Strings("SM_Shop_GiftsDone");
        var next =
            steps.Find(it => it.Condition_Count > used || it.Condition_Count == used && !CrystalGifts.IsTaken(it))
            ?? steps[^1];
        var gifts = PLAY_DATA.ins.dataCrystalReward.GetRewardData(next.Id) ?? [];
        return Utility.Fill(Text.Strings("SM_Shop_NextGift"), Utility.ListOf(gifts.Select(UILobbyItemIcon.NameOf)));
    }
}
