/*
 * Fills one difficulty's row on the open poster and leads from it to the screen that starts the
 * battle. SetData has to come first, because it stores the stage that both clicks use and sets
 * IsOpen and IsClear. The poster then searches its rows for the first that is open but not clear,
 * and calls Highlight on it.
 */
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A difficulty of an epic battle.</summary>
public sealed class UIEpicMissionStageInfo : Component
{
    public Text txtMissionLevel;
    public Text txtAPCount;
    public Text[] txtSubMission = [];
    public Image[] imgSubMissionStar = [];
    public ButtonObject btnEnter;

    /// <summary>The same button, highlighted.</summary>
    public ButtonObject btnNext;
    public Node btnLockPlane;

    public bool IsOpen { get; private set; }
    public bool IsClear { get; private set; }

    /// <summary>Highlights the button, because this is the next difficulty to clear.</summary>
    public void Highlight()
    {
        btnEnter.SetActive(false);
        btnNext.SetActive(true);
    }

    public void SetData(EPIC_STAGE_DATA value)
    {
        stage = value;
        var data = PLAY_DATA.ins;
        var mode = PlayMode.Of(PLAY_DATA.PLAYMODE.EPIC);
        var state = mode.ProgressOf(stage);
        bool isOpen = mode.EntryTo(stage.Id)!.IsUnlocked;
        IsOpen = isOpen;
        // Without saved progress the state is null, which compares as false: not clear, and below
        // no mission earned.
        IsClear = state?.Clear == true;
        txtMissionLevel.Value = Utility.GetLodName(stage.LevelType);
        txtMissionLevel.Color = isOpen ? Utility.GetLodColor(stage.LevelType) : Color.Named("soft");
        txtAPCount.Value = $"{stage.RecommentAP:#,0}";
        btnEnter.SetActive(isOpen);
        // Takes back an earlier Highlight when the row is filled again, so Highlight only lasts if
        // called after SetData.
        btnNext.SetActive(false);
        btnLockPlane.SetActive(!isOpen);
        string[] missions = stage.MissionIds;
        // The texts set the count, so there must be at least as many stars. Missions may be fewer:
        // with three texts and two ids, i = 2 reads null instead of throwing.
        for (int i = 0; i < txtSubMission.Length; i++)
        {
            var mission = data.dataStageMission.m_Dic.GetValueOrDefault(Utility.ToId(missions.ElementAtOrDefault(i)));
            imgSubMissionStar[i].SetActive(mission is not null);
            txtSubMission[i].Value = Utility.GetString(Utility.ToId(mission?.StringId), data.strStageMission);
            bool isEarned = state?.MissionList.ElementAtOrDefault(i) == true;
            imgSubMissionStar[i].SpriteName = Stars.PictureOf(isEarned);
            txtSubMission[i].Color = Color.Named(isEarned ? "paper" : "soft");
        }
    }

    public void ClickStart() =>
        LobbyManager.ins.uiTop.Arrive(() => LobbyManager.ins.Find<UILobbyEpicBattleStart>()!.Show(stage));

    public void ClickLockPlane() => LobbyManager.ins.uiTooltip.Refuse(UIEpicMissionItem.WhyClosed(stage));

    EPIC_STAGE_DATA stage;
}
