using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A skill on the hangar's page. A press opens it, or tells what is missing if the ship hasn't learnt it.</summary>
public abstract class UIShipSkillItemBase : Component
{
    public Text m_SkillName;
    public Image imgSkillIcon;
    public Text txtSkillLevel;

    /// <summary>Covers a skill that the ship hasn't learnt.</summary>
    public Node objLock;

    /// <summary>A dot, shown if the player can raise the skill now.</summary>
    public Node objUpgradeScab;

    /// <summary>The skill on show; null before the first one.</summary>
    public UIShipSkillItemData? data { get; private set; }

    public virtual void SetData(UIShipSkillItemData value)
    {
        data = value;
        m_SkillName.Value = value.Texts?.name ?? "";
        imgSkillIcon.Sprite = value.Icon;
        txtSkillLevel.Value = Utility.Fill(Text.Strings("SM_Level"), value.m_SkillLevel);
        objLock.SetActive(value.m_SkillLevel < 1);
        objUpgradeScab.SetActive(value.IsUpgrade);
    }

    public void ClickItem() => GetAbove<UILobbyShipsSkillInfo>()!.Open(data!);

    public void ClickLock() => LobbyManager.ins.uiTooltip.Refuse(string.Join('\n', data!.WhyNot()));
}

/// <summary>A skill that the player fires.</summary>
public sealed class UIShipSkillItem : UIShipSkillItemBase
{
    public Text m_SkillDesc;

    public override void SetData(UIShipSkillItemData value)
    {
        base.SetData(value);
        m_SkillDesc.Value = Utility.GetDefualtSkillStr(
            value.Texts?.Code ?? "",
            value.m_ShipSkillData,
            value.m_SkillLevel
        );
    }
}

/// <summary>A passive skill.</summary>
public sealed class UIShipPassiveSkillItem : UIShipSkillItemBase
{
    public Node objLv;
    public Node objNone;

    /// <summary>The grade at which the ship learns the skill, or that one of its missions teaches it.</summary>
    public Text txtNone;

    public override void SetData(UIShipSkillItemData value)
    {
        base.SetData(value);
        bool isLearnt = value.m_SkillLevel > 0;
        objLv.SetActive(isLearnt);
        objNone.SetActive(!isLearnt);
        m_SkillName.Color = Color.Named(isLearnt ? "paper" : "dim");
        txtNone.Value =
            value.Ship.Grade < value.Step?.Condition_Grade
                ? Utility.Fill(Text.Strings("SM_Hanger_GradeAt"), value.Step.Condition_Grade)
                : Text.Strings("SM_Hanger_Missions");
    }
}
