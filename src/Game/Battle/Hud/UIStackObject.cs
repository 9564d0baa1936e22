using Vimra.Engine;
using FUNCTION = Vimra.Game.SKILLFUNCTION_DATA_LIST.FUNCTION;

namespace Vimra.Game;

/// <summary>The count of a skill that grows by changes of ships, kills, hits or items.</summary>
public sealed class UIStackObject : Component
{
    public Node m_Obj;
    public Image m_Icon;
    public Image m_Gage;

    /// <summary>Shows how far a skill of the ship has counted.</summary>
    /// <param name="isChangeSkill">Whether this is the skill for a change of ships, instead of the special one.</param>
    public void SetStack(FIELD_SHIP_AIR_DATA shipskill, bool isChangeSkill)
    {
        var function = isChangeSkill ? shipskill.m_ChangeSkill : shipskill.m_VimraSkill;
        if (function != shown)
        {
            shown = function;
            if (IconOf(function) is var icon and not NoIcon)
                m_Icon.Sprite = UIModelThumbs.Current?.GetShipSkillIcon(PLAY_DATA.ins.resSkillBuff.NameOf(icon));
        }
        m_Obj.SetActive(true);
        // A stack stays for the whole battle. A count begins anew once the skill has used it.
        bool isStack = function is FUNCTION.TagStack or FUNCTION.DebrisStack;
        var (stack, counted, most) = isChangeSkill
            ? (shipskill.m_ChangeSkillStack, shipskill.m_ChangeSkillCount, shipskill.m_ChangeSkillMax)
            : (shipskill.m_VimraSkillStack, shipskill.m_VimraSkillCount, shipskill.m_VimraSkillMax);
        int count = isStack ? stack : counted;
        if (IconOf(function) != NoIcon && most > 0)
            m_Gage.Fill = MathF.Min((float)count / most, 1);
    }

    public void Hide() => m_Obj.SetActive(false);

    /// <summary>The skill whose icon is shown.</summary>
    FUNCTION shown;

    /// <summary>The icon of skills that don't count anything.</summary>
    const int NoIcon = 0;

    /// <summary>The row of a skill's icon in <see cref="PLAY_DATA.resSkillBuff"/>.</summary>
    static int IconOf(FUNCTION function) =>
        function switch
        {
            FUNCTION.TagStack => 1,
            FUNCTION.KillCount => 2,
            FUNCTION.IsHitCount => 4,
            FUNCTION.DebrisCount => 5,
            FUNCTION.DebrisStack => 6,
            _ => NoIcon,
        };
}
