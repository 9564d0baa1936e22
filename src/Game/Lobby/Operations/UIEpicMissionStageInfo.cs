using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A difficulty of an epic battle.</summary>
public sealed class UIEpicMissionStageInfo : Component
{
    public Text txtMissionLevel;
    public Node objIconSame;
    public Text txtAPCount;
    public Node objMissions;
    public Text[] txtSubMission = [];
    public Image[] imgSubMissionStar = [];
    public Node btnEnter;
    public Node btnNext;
    public Node btnLockPlane;
    public Text txtLock;

    public bool IsOpen { get; private set; }
    public bool IsClear { get; private set; }

    /// <summary>Highlights the button, because this is the next difficulty to clear.</summary>
    public void CallFor()
    {
        btnEnter.SetActive(false);
        btnNext.SetActive(true);
    }

    public void SetData(EPIC_STAGE_DATA value, EPIC_STAGE_GROUP_DATA group)
    {
        stage = value;
        var data = PLAY_DATA.ins;
        var state = NetworkManager
            .ins.userData.EpicStageGroupList.GetValueOrDefault($"{group.ID}")
            ?.StageList.GetValueOrDefault($"{stage.Id}");
        bool isOpen = PlayMode.Of(PLAY_DATA.PLAYMODE.EPIC).EntryTo(stage.Id)!.IsUnlocked;
        (IsOpen, IsClear) = (isOpen, state?.Clear == true);
        txtMissionLevel.Value = Utility.GetLodName(stage.LevelType);
        txtMissionLevel.Color = isOpen ? Utility.GetLodColor(stage.LevelType) : Color.Named("soft");
        txtAPCount.Value = $"{stage.RecommentAP:#,0}";
        // The lent ships always have the right power.
        objIconSame.SetActive(isOpen);
        objMissions.SetActive(isOpen);
        btnEnter.SetActive(isOpen);
        btnNext.SetActive(false);
        btnLockPlane.SetActive(!isOpen);
        txtLock.Value = UIEpicMissionItem.WhyClosed(stage);
        string[] missions = stage.MissionIds;
        asked = new string[txtSubMission.Length];
        for (int i = 0; i < txtSubMission.Length; i++)
        {
            var mission = data.dataStageMission.m_Dic.GetValueOrDefault(Utility.ToId(missions.ElementAtOrDefault(i)));
            bool isEarned = state?.MissionList.ElementAtOrDefault(i) == true;
            imgSubMissionStar[i].SetActive(mission is not null);
            imgSubMissionStar[i].SpriteName = isEarned ? "icon_star_01" : "icon_star_02";
            int words = Utility.ToId(mission?.StringId);
            txtSubMission[i].Value = Utility.GetString(words, data.strStageMission, isName: true);
            asked[i] = Utility.GetString(words, data.strStageMission);
            txtSubMission[i].Color = Color.Named(isEarned ? "paper" : "soft");
        }
    }

    public void ClickStart() =>
        LobbyManager.ins.uiTop.GoOn(() => LobbyManager.ins.Find<UILobbyEpicBattleStart>()!.Show(stage!));

    public void ClickLockPlane() => LobbyManager.ins.uiTooltip.Refuse(txtLock.Value);

    /// <summary>Explains the missions, because there is only room for their names.</summary>
    public void ClickMissions() =>
        LobbyManager.ins.uiTooltip.ShowTooltip(string.Join('\n', asked.Where(static it => it.Length > 0)));

    EPIC_STAGE_DATA? stage;
    string[] asked = [];
}
