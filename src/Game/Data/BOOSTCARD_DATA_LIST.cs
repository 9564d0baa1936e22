namespace Vimra.Game;

/// <summary>
/// The kinds of skills that a boost card can have: a buff for the whole battle, or a skill that an event starts.
/// </summary>
public enum BoostCardSkillType
{
    Passive = 1,
    Active,
    Max,
}

/// <summary>One of the up to three skills of a boost card.</summary>
public class BOOSTCARD_SKILL_DATA
{
    /// <summary>Whether the ship needs a shield for this.</summary>
    [Column("Is_Shield")]
    public bool IsShield;

    /// <summary>Whether the ship needs missiles for this.</summary>
    [Column("Is_Missile")]
    public bool IsMissile;

    /// <summary>Whether the ship needs torpedoes for this.</summary>
    [Column("Is_Torpedo")]
    public bool IsTorpedo;

    [Column("SkillType")]
    public BoostCardSkillType skillType;

    /// <summary>
    /// A row of <see cref="PLAY_DATA.dataBuff"/> if the skill is passive, of <see cref="PLAY_DATA.dataBoostCardCondition"/> if it
    /// is active.
    /// </summary>
    [Column("SkillId")]
    public int skillId;

    /// <summary>The number that is added to the buff's first value.</summary>
    [Column("Value")]
    public int skillValue;
}

/// <summary>A boost card at one of its grades.</summary>
public class BOOSTCARD_DATA
{
    public int Id;

    /// <summary>The group of the card, which has all its grades.</summary>
    [Column("BoostGroup")]
    public int GroupId;

    /// <summary>From 1 on.</summary>
    public int Grade;
    public BoostCardType Card_Type;

    /// <summary>The group of the only ships that can carry the card; 0 for all ships.</summary>
    public int ShipGroupId;

    /// <summary>The credits that the next grade costs.</summary>
    public int Cost;

    /// <summary>The boost points that the card is sold for.</summary>
    public int ChangePoint;

    [Numbered(Key = nameof(BOOSTCARD_SKILL_DATA.skillId))]
    public BOOSTCARD_SKILL_DATA[] SkillDataList = [];
    public string Image = "";

    /// <summary>The texts, a row of <see cref="PLAY_DATA.strBoostCard"/>.</summary>
    public int StringId;
}

/// <summary>All boost cards, by id and by group.</summary>
public class BOOSTCARD_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, BOOSTCARD_DATA> m_Dic = [];

    /// <summary>The first row of each group.</summary>
    public OrderedDictionary<int, BOOSTCARD_DATA> dicGroup = [];
    public OrderedDictionary<int, List<BOOSTCARD_DATA>> dicGroupList = [];

    protected override void Load()
    {
        m_Dic = TableReader.Read("BoostCardData", (BOOSTCARD_DATA row) => row.Id);
        dicGroupList = m_Dic.Values.InGroups(it => it.GroupId);
        dicGroup = [];
        foreach (var (id, grades) in dicGroupList)
            dicGroup.Add(id, grades[0]);
    }

    public BOOSTCARD_DATA? GetBoostCardData(int value) => m_Dic.GetValueOrDefault(value);

    public BOOSTCARD_DATA? GetBoostCardDataToGroupID(int groupid) => dicGroup.GetValueOrDefault(groupid);

    /// <summary>The group of a card; 0 when there is no such card.</summary>
    public int GetGroupIdToRecordId(int boostId) => m_Dic.GetValueOrDefault(boostId)?.GroupId ?? 0;

    /// <summary>The id of a card's next grade; -1 at the top.</summary>
    public int GetNextGradeIndex(int curId)
    {
        if (m_Dic.TryGetValue(curId, out var card))
            foreach (var other in dicGroupList[card.GroupId])
                if (other.Grade == card.Grade + 1)
                    return other.Id;
        return -1;
    }

    /// <summary>The number of a card that an account has.</summary>
    public static int GetSameBoostcardAllCount(string value, P_UserData account)
    {
        int count = 0;
        foreach (var card in account.BoostCardList.Values)
            if (card.RecordID == value)
                count++;
        return count;
    }
}

public partial class PLAY_DATA
{
    [Table(2)]
    public BOOSTCARD_DATA_LIST dataBoostCard = new();
}
