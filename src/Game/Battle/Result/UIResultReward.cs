using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A reward of a flight with a word about how it came.</summary>
public sealed record FoundReward(UIItemCellListData Item, string How);

/// <summary>Shows one, which may light up.</summary>
public sealed class UIResultReward : UIReuseScrollViewCell<FoundReward>
{
    public UILobbyItemIcon m_Icon;
    public Node m_First;
    public Text m_txtFirst;
    public Animator objFX;

    public void SetData(UIItemCellListData item, string how)
    {
        m_Icon.SetData(item.Reward);
        m_Icon.SetOrigin(item.Bonus, item.isFriendAdd);
        m_Icon.SetBtnClick(static it =>
            Partner<IItemPopup>.Found?.ShowItemIndex(it.Reward, PlayManager.ins.mgrUI.uiresult.ClickRewardOk)
        );
        m_First.SetActive(how.Length > 0);
        m_txtFirst.Value = how;
    }

    public override void ResetData() => SetData(m_Data.Item, m_Data.How);

    public void Light()
    {
        SoundManager.Instance.UIPlaySound(90078);
        objFX.SetActive(true);
        objFX.Play("UIFX_Fragment_Transform_Once");
    }
}
