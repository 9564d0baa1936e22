namespace Vimra.Game;

/// <summary>A mission of the collection and its state.</summary>
/// <param name="m_IsComplete">Whether the reward has been taken.</param>
/// <param name="m_IsReward">Whether the reward can be taken.</param>
public sealed record CollectionMissionItemData(COL_MISSION_DATA m_tData, bool m_IsComplete, bool m_IsReward)
{
    /// <summary>The place in the list: rewards that can be taken come first, taken ones last.</summary>
    public int m_AlignDepth =>
        m_IsReward ? 1
        : m_IsComplete ? 3
        : 2;

    /// <summary>Whether the reward can be taken together with others. Random boxes are taken one by one.</summary>
    public bool CanTakeWithOthers =>
        m_IsReward && !PLAY_DATA.ins.dataItem.IsRandomBox(m_tData.RewardType, Utility.ToId(m_tData.RecordId));

    /// <summary>The ships and cards that the mission asks for.</summary>
    public Requirement[] Requirements =>
        [
            .. m_tData
                .Code.Select((code, i) => new Requirement(code, m_tData.Value[i], m_tData.Count[i]))
                .Where(static it =>
                    it.Code is COL_MISSION_DATA.CODE.ShipGradeUp or COL_MISSION_DATA.CODE.BoostCardGrade
                ),
        ];

    /// <summary>The first ship that the player doesn't have yet at its grade; null if there is none.</summary>
    public Requirement? Missing => Array.Find(Requirements, static it => !it.IsCard && !it.IsMet);

    /// <summary>A ship or card that must have reached a grade.</summary>
    public sealed record Requirement(COL_MISSION_DATA.CODE Code, int Group, int Grade)
    {
        public bool IsCard => Code == COL_MISSION_DATA.CODE.BoostCardGrade;

        public bool IsMet => PLAY_DATA.ins.alram.IsMet(Code, Group, Grade);
    }
}
