namespace Vimra.Game;

// The skills of boost cards, and their texts.
public static partial class Utility
{
    /// <summary>
    /// The texts of a card's skills. A skill without a text is left out. Skills and texts go together by their order, so a card's
    /// skills must fill the first columns of its row: the table's reader closes gaps, and each skill behind one would get the text of
    /// another.
    /// </summary>
    /// <param name="isDetailed">Whether the texts are whole sentences.</param>
    public static List<(BOOSTCARD_SKILL_DATA Skill, string Text)> GetBoostSkillTexts(
        BOOSTCARD_DATA card,
        bool isDetailed
    )
    {
        List<(BOOSTCARD_SKILL_DATA, string)> lines = [];
        if (!PLAY_DATA.ins.strBoostCard.dic.TryGetValue(card.StringId, out var texts))
            return lines;
        foreach (var (skill, text) in card.SkillDataList.Zip(isDetailed ? texts.arr2 : texts.arr))
            if (text.Length > 0 && GetBoostSkillText(skill, text) is { } line)
                lines.Add((skill, line));
        return lines;
    }

    /// <summary>The skills of the boost cards that one of the player's ships carries.</summary>
    public static IEnumerable<(BOOSTCARD_DATA Card, BOOSTCARD_SKILL_DATA Skill)> GetBoostSkills(P_ShipData? ship)
    {
        foreach (string? key in ship?.BoostCard ?? [])
            if (
                !string.IsNullOrEmpty(key)
                && NetworkManager.ins?.userData.BoostCardList.GetValueOrDefault(key) is { } owned
                && PLAY_DATA.ins.dataBoostCard.GetBoostCardData(ToId(owned.RecordID)) is { } card
            )
                foreach (var skill in card.SkillDataList)
                    yield return (card, skill);
    }

    /// <summary>The names of the pilot and the ship that a card is made for; empty if all ships can carry it.</summary>
    public static (string Pilot, string Ship) GetBoostShipNames(BOOSTCARD_DATA card) =>
        PLAY_DATA.ins.dataShip.GetShipDataToGroupID(card.ShipGroupId) is { } ship
            ? (ship.PilotName, ship.ShipName)
            : ("", "");

    static string? GetBoostSkillText(BOOSTCARD_SKILL_DATA skill, string text)
    {
        var data = PLAY_DATA.ins;
        return skill.skillType switch
        {
            BoostCardSkillType.Active when data.dataBoostCardCondition.dic.TryGetValue(skill.skillId, out var when) =>
                data.dataBoostCardCondition.GetActiveValueString(text, when),
            BoostCardSkillType.Passive when data.dataBuff.m_Dic.TryGetValue(skill.skillId, out var buff) =>
                data.dataBoostCardCondition.GetPassiveValueString(text, buff.BuffCode, buff.Value1 + skill.skillValue),
            _ => null,
        };
    }
}
