using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A skill at its current and its next level, with the price.</summary>
[SceneSingleton]
public sealed class UIShipsSkillInfoPopup : UIPopupBase
{
    public Text txtSkillName;
    public Image imgSkillIcon;

    /// <summary>The frame of the icon: bright for the skills that the player fires, as on the page.</summary>
    public Graphic imgSkillIconBg;

    /// <summary>The effect after an upgrade.</summary>
    public Animator anim;
    public UISkillSigns signs;
    public Text txtCurLv;
    public Text txtCurSkillInfo;
    public Node objNextInfo;
    public Text txtNextLv;
    public Text txtNextSkillInfo;

    /// <summary>Tells what the ship's third grade adds to the skill.</summary>
    public Text txtThird;

    /// <summary>The stack with both descriptions.</summary>
    public Stack more;
    public Rect sheet;
    public Text txtHave;
    public PriceTag price;
    public Node objNotMax;
    public Node objMax;

    public void Show(UIShipSkillItemData skill)
    {
        data = skill;
        Fill();
        Show();
    }

    public void ClickUpgrade()
    {
        if (!ShipUpgrade.Check(string.Join('\n', data.WhyNot()), price))
            return;
        var raised = data.m_ShipSkillData;
        NetworkManager.ins.SendUserShipSkillUpgradeReward(data.m_ShipIndex, $"{raised.SkillId}", _ => PlayAnim(raised));
    }

    protected override void OnCreated()
    {
        NetworkManager.Screens.Subscribe(ScreenEvent.Ships, this, RefreshData);
        NetworkManager.Screens.Subscribe(ScreenEvent.Goods, this, RefreshData);
    }

    // The height of the sheet without its middle part. At the highest level there is no price.
    const float FrameHeight = 636;
    const float FrameHeightWithoutPrice = 552;

    UIShipSkillItemData data;

    /// <summary>Updates the popup after a change of the account, or closes it if the ship is gone.</summary>
    void RefreshData()
    {
        if (!IsOpen)
            return;
        if (data.Renewed() is not { } renewed)
        {
            Hide();
            return;
        }
        data = renewed;
        Fill();
    }

    /// <summary>Shows the skill as it is in <see cref="data"/>.</summary>
    void Fill()
    {
        var skill = data.m_ShipSkillData;
        int level = data.m_SkillLevel;
        var step = data.Step;
        string text = data.Texts?.Value ?? "";
        txtSkillName.Value = data.Texts?.name ?? "";
        imgSkillIcon.Sprite = data.Icon;
        UISkillSigns.Colour(skill, imgSkillIcon, imgSkillIconBg);
        signs.SetData(skill, data.Ship);
        txtCurLv.Value = Utility.Fill(Text.Strings("SM_Level"), level);
        txtCurSkillInfo.Value = Utility.GetDefualtSkillStr(text, skill, level);
        // The first of the numbered texts.
        txtThird.Value = data.Texts?.arr[0] ?? "";
        txtThird.SetActive(txtThird.Value.Length > 0);
        objNextInfo.SetActive(step is not null);
        more.LayOut();
        sheet.Height = more.Rect.Height + (step is null ? FrameHeightWithoutPrice : FrameHeight);
        objNotMax.SetActive(step is not null);
        objMax.SetActive(step is null);
        if (step is not null)
            ShowNext(text, skill, level + 1, step.Cost);
    }

    /// <summary>Shows the next level and its price.</summary>
    void ShowNext(string text, SHIP_SKILL_DATA skill, int level, int cost)
    {
        bool isOpen = !data.WhyNot().Any();
        txtNextLv.Value = Utility.Fill(Text.Strings("SM_Level"), level);
        txtNextLv.Color = isOpen ? Color.Accent : Color.Named("soft");
        // The values that change are highlighted, in colour if the level can be had now.
        txtNextSkillInfo.Value = Utility.GetDefualtSkillStr(
            isOpen
                ? text.Replace("{", "<b><color=accent>{").Replace("}", "}</color></b>")
                : text.Replace("{", "<b>{").Replace("}", "}</b>"),
            skill,
            level
        );
        txtNextSkillInfo.Color = Color.Named(isOpen ? "paper" : "soft");
        txtHave.Value = $"{PriceTag.BalanceOf(RewardType.Money):#,0}";
        price.SetData(RewardType.Money, cost);
        price.Get<ButtonLook>()!.IsClosed = !isOpen;
    }

    void PlayAnim(SHIP_SKILL_DATA raised)
    {
        // The player may have opened another skill meanwhile.
        if (!IsOpen || data.m_ShipSkillData != raised)
            return;
        SoundManager.Instance.UIPlaySound(SoundManager.UpgradeSound);
        anim.Play("UIFX_Popup_B_Upgrade");
    }
}
