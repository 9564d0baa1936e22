using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The popup with the rewards of several planets that were collected at once.</summary>
public sealed class PlanetSupportPopupRewardAll : UIPopupBase
{
    public UIReuseGrid grid;

    public void Show(S2C_PlanetSupportReward packet)
    {
        base.Show();
        grid.ChangeItem(
            packet.PlanetList.Select(it => new PlanetSupportRewardAllItemData(
                it,
                packet.RewardedList.GetValueOrDefault(it.RecordID) ?? []
            ))
        );
        grid.PlayIntro();
        SoundManager.Instance.UIPlaySound(SoundManager.RewardSound);
    }
}

/// <summary>The rewards that were collected on a planet.</summary>
public sealed record PlanetSupportRewardAllItemData(
    P_PlanetSupportData.PlanetData pPlanetData,
    P_RewardedData[] rewardedDatas
);

/// <summary>A planet in the list, with the rewards that were collected there.</summary>
public sealed class PlanetSupportRewardAllItem : UIReuseScrollViewCell<PlanetSupportRewardAllItemData>
{
    public Image bg;
    public Text txtTitle;
    public Image imgSide;
    public UIItemRow rectItem;

    public override void ResetData()
    {
        var row = PLAY_DATA.ins.dataPlanetSupport.dic.GetValueOrDefault(Utility.ToId(m_Data.pPlanetData.RecordID));
        bg.SpriteName = row?.Icon ?? "";
        txtTitle.Value = row is null ? "" : ReliefSeason.NameOf(row);
        ReliefLook.Show(imgSide, m_Data.pPlanetData.Side);
        rectItem.SetItems(m_Data.rewardedDatas);
    }
}
