using Vimra.Engine;
using VALUE_TYPE = Vimra.Game.SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE;

namespace Vimra.Game;

/// <summary>The shot of a ship's skill and the buffs that come with it, as small pictures.</summary>
public sealed class UISkillSigns : Component
{
    public Node objShot;
    public Image imgShot;
    public Node[] objBuffs;
    public Image[] imgBuffs;

    /// <param name="ship">The ship at the grade that counts; null to show nothing.</param>
    public void SetData(SHIP_SKILL_DATA skill, SHIP_DATA? ship)
    {
        var data = PLAY_DATA.ins;
        objShot.SetActive(ship is not null && skill.ProjectileIcon != 0);
        imgShot.Sprite = UIModelThumbs.SkillIcon(skill.ProjectileIcon);
        int[] icons = ship is not null && IsFired(skill) ? [.. BuffIcons(ship.GetSkillId(skill.SkillKind))] : [];
        for (int i = 0; i < objBuffs.Length; i++)
        {
            objBuffs[i].SetActive(i < icons.Length);
            if (i < icons.Length)
                imgBuffs[i].Sprite = UIModelThumbs.Current?.GetShipSkillIcon(data.resSkillBuff.NameOf(icons[i]));
        }
    }

    /// <summary>Colours a skill's icon and its frame: both are bright for the skills that the player fires.</summary>
    public static void Colour(SHIP_SKILL_DATA skill, Image icon, Graphic frame)
    {
        icon.Color = IsFired(skill) ? Color.Accent : Color.Named("paper");
        frame.Color = IsFired(skill) ? Color.Accent : Color.White.WithAlpha(QuietFrame);
    }

    /// <summary>Whether the player fires the skill. All others work by themselves.</summary>
    public static bool IsFired(SHIP_SKILL_DATA skill) =>
        skill.SkillType is SHIP_SKILL_DATA.Special or SHIP_SKILL_DATA.Change;

    // The opacity of the frame around a skill that works by itself.
    const float QuietFrame = 0.2f;

    /// <summary>The icons of the buffs that a skill of the battle gives.</summary>
    static IEnumerable<int> BuffIcons(int skill)
    {
        var data = PLAY_DATA.ins;
        if (
            !data.dataSkill.dic.TryGetValue(skill, out var row)
            || !data.dataSkillFnc.dic.TryGetValue(row.function_id, out var function)
        )
            yield break;
        foreach (var (type, value) in function.Types.Zip(function.Values))
            if (
                type == VALUE_TYPE.SkillBuffDataID
                && data.dataBuff.m_Dic.TryGetValue(value, out var buff)
                && data.resSkillBuff.NameOf(buff.IconID).Length > 0
            )
                yield return buff.IconID;
    }
}
