using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The popup at the end of a season. Planets that the player's side has won are bright, and give a reward.</summary>
public sealed class PlanetSupportPopupRewardLeague : UIPopupBase
{
    public Text txtDesc;
    public UIReuseGrid grid;

    /// <summary>Shows the end of a season, unless a guide is running.</summary>
    /// <param name="rewardList">The rewards, by the record ids of the planets.</param>
    /// <param name="planets">The planets that the player supported in that season.</param>
    public void Show(
        OrderedDictionary<string, P_RewardData[]> rewardList,
        OrderedDictionary<string, P_PlanetSupportData.PlanetData> planets
    )
    {
        if (Service<ILobbyTutorials>.Found?.IsTutorial == true)
            return;
        base.Show();
        txtDesc.Value = Text.Strings(rewardList.Count > 0 ? "SM_Planet_SeasonDesc" : "SM_Planet_SeasonLost");
        grid.ChangeItem(
            PLAY_DATA.ins.dataPlanetSupport.dic.Values.Select(it => new UIPlanetSupportPopupRewardItemData(
                it,
                planets.GetValueOrDefault(it.RecordID)?.Side ?? SideType.All,
                rewardList.GetValueOrDefault(it.RecordID)
            ))
        );
        grid.PlayIntro();
        if (rewardList.Count > 0)
            SoundManager.Instance.UIPlaySound(SoundManager.RewardSound);
    }
}

/// <summary>A planet at the end of a season.</summary>
/// <param name="Side">The side for which the player supported the planet; <see cref="SideType.All"/> for none.</param>
/// <param name="Won">The reward; null if the player's side didn't win the planet.</param>
public sealed record UIPlanetSupportPopupRewardItemData(PLANET_SUPPORT_DATA tData, SideType Side, P_RewardData[]? Won)
{
    public bool IsLock => !tData.IsUnlocked();

    /// <summary>The rewards that could be won. A case is replaced by its contents.</summary>
    public IEnumerable<P_RewardData> Rewards =>
        Won ?? GoodsPopups.ContentsOf(P_RewardData.Of(tData.Win_RewardType, tData.Win_RecordId, tData.Win_Stack));
}

/// <summary>A planet in the list. It is dim if the player's side hasn't won it.</summary>
public sealed class PlanetSupportPopupRewardItem : UIReuseScrollViewCell<UIPlanetSupportPopupRewardItemData>
{
    public Node objEff;
    public Image bg;
    public Node objDim;

    /// <summary>Shown if the player's side has won the planet.</summary>
    public Node objBonus;
    public Node objLock;
    public Text txtTitle;
    public Image imgSide;
    public Group rectItems;
    public UIItemRow items;

    public override void ResetData()
    {
        bool isWin = m_Data.Won is not null;
        bg.SpriteName = m_Data.tData.Icon;
        txtTitle.Value = ReliefSeason.NameOf(m_Data.tData);
        txtTitle.Color = Color.Named(isWin ? "paper" : "soft");
        objEff.SetActive(isWin);
        objBonus.SetActive(isWin);
        objDim.SetActive(!isWin);
        objLock.SetActive(m_Data.IsLock && !isWin);
        ReliefLook.Show(imgSide, m_Data.Side);
        rectItems.Alpha = isWin ? 1 : LostAlpha;
        items.SetItems(m_Data.Rewards.Take(MaxRewards));
    }

    const int MaxRewards = 3;
    const float LostAlpha = 0.5f;
}
