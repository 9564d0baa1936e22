using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A mission of a ship, and the ship for which it is shown.</summary>
public sealed record UIShiplMisssionItemData(SHIP_MISSION_DATA Mission, SHIP_DATA Ship)
{
    /// <summary>The progress of the player's ship; null if the player doesn't have the ship.</summary>
    public P_MissionData? Progress =>
        NetworkManager
            .ins.dataShipMissionRe.GetValueOrDefault($"{Ship.ShipGroupId}")
            ?.GetValueOrDefault($"{Mission.id}");

    /// <summary>
    /// The place in lists: first missions with a reward to collect, then those in progress, those of ships that the player
    /// doesn't have, and those already rewarded.
    /// </summary>
    public int ListOrder =>
        CanTake ? 0
        : Progress is { Rewarded: false } ? 1
        : Progress is null ? 2
        : 3;

    /// <summary>Whether there is a reward to collect. It can be collected even while the mission is locked.</summary>
    public bool CanTake => Progress is { Rewarded: false } it && it.Count >= Mission.missionCount;

    /// <summary>Why the mission is still locked for the ship; empty if it isn't.</summary>
    public string WhyNot()
    {
        if (Progress is null || !NetworkManager.ins.userData.ShipList.TryGetValue($"{Ship.id}", out var own))
            return Text.Strings(PLAY_DATA.SM_ShipMission_Unlock);
        string?[] reasons =
        [
            ShipUpgrade.LevelLimit(own, Mission.unlockMissionLevel),
            ShipUpgrade.GradeLimit(Ship, Mission.unlockMissionGrade),
        ];
        return string.Join('\n', reasons.OfType<string>());
    }
}

/// <summary>A mission of a ship in a list, with its progress and rewards. The screen sets what the button does.</summary>
public sealed class UIShiplMisssionItem : UIReuseScrollViewCell<UIShiplMisssionItemData>
{
    /// <summary>Collects the reward of a finished mission.</summary>
    public Action<UIShiplMisssionItemData>? m_GetOnClick;

    /// <summary>Goes to the place where the mission can be worked on.</summary>
    public Action<UIShiplMisssionItemData>? m_GoRaderOnClick;

    public Text m_MissionName;
    public Text m_MissionCount;
    public Text m_MissionMaxCount;
    public Image m_HorGauge;
    public Node objNonComplete;
    public Node m_objComplete;
    public Node m_objLock;

    /// <summary>The two rewards. One that is a skill is shown by <see cref="btnSkills"/> instead.</summary>
    public UILobbyItemIcon[] rewards;
    public ButtonObject[] btnSkills;
    public ButtonObject2 m_ButtonObj;

    public override void ResetData()
    {
        var mission = m_Data.Mission;
        bool isRewarded = m_Data.Progress is { Rewarded: true };
        bool isLocked = m_Data.WhyNot().Length > 0;
        // A locked mission shows no progress, even if the server has counted some.
        int count = isLocked ? 0 : m_Data.Progress!.Count;
        m_MissionName.Value = Utility.GetString(Utility.ToId(mission.stringId), PLAY_DATA.ins.strShipMission);
        m_MissionName.Color = Color.Named(isLocked || isRewarded ? "soft" : "paper");
        m_MissionCount.Value = $"{count:#,0}";
        m_MissionMaxCount.Value = $"/{mission.missionCount:#,0}";
        m_HorGauge.Fill = Math.Min(1, (float)count / Math.Max(1, mission.missionCount));
        objNonComplete.SetActive(!isRewarded);
        m_objComplete.SetActive(isRewarded);
        m_objLock.SetActive(isLocked);
        ShowReward(0, mission.rewardType1, mission.recordId1, mission.stack1);
        ShowReward(1, mission.rewardType2, mission.recordId2, mission.stack2);
        m_ButtonObj.Get<ButtonLook>()!.IsClosed = isLocked && !m_Data.CanTake;
        m_ButtonObj.txt!.Value = Text.Strings(m_Data.CanTake ? "SM_Btn_Receive" : PLAY_DATA.SM_Btn_Move);
        m_ButtonObj.txt!.Color = m_Data.CanTake ? Color.Accent : Color.Named("paper");
        m_ButtonObj.objAni!.SetActive(m_Data.CanTake);
    }

    public void ButtonOnClick()
    {
        if (m_Data.CanTake)
            m_GetOnClick?.Invoke(m_Data);
        else if (m_Data.WhyNot() is { Length: > 0 } why)
            LobbyManager.ins.uiTooltip.Refuse(why);
        else
            m_GoRaderOnClick?.Invoke(m_Data);
    }

    /// <summary>Explains a skill among the rewards.</summary>
    public void ShowSkillDetail(ButtonObject button)
    {
        int id = button == btnSkills[0] ? m_Data.Mission.recordId1 : m_Data.Mission.recordId2;
        if (PLAY_DATA.ins.dataShipSkill.dic.TryGetValue(id, out var skill))
            LobbyManager.ins.uiPopupSkillDetail.Show(skill, lv: 0, shipID: -1);
    }

    void ShowReward(int place, RewardType type, int id, int stack)
    {
        var data = PLAY_DATA.ins;
        bool isSkill = type == RewardType.ShipSkill;
        btnSkills[place].obj.SetActive(isSkill);
        rewards[place].SetActive(!isSkill && type != RewardType.None && stack > 0);
        if (isSkill && data.dataShipSkill.dic.TryGetValue(id, out var skill))
            btnSkills[place].bgImg!.Sprite = UIModelThumbs.SkillIcon(skill.Icon);
        else if (rewards[place].Node.IsActive)
            rewards[place].SetData(type, $"{id}", stack);
    }
}
