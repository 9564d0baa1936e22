using System.Globalization;
using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

// Test flights: the script alone, or in the place of a stage of the game, by its number.
public partial class UIToolStage
{
    /// <summary>Flies the open script, as it is in its file.</summary>
    public void ClickStageStart() => Tool.SaveToFly(StartFlight);

    string StageKey => IsEpicPage ? "TOOL_EPIC_NO" : "TOOL_STAGE_NO";

    protected bool IsEpicPage => listFile.cur_type == UIStageList.TYPE.EPIC;

    void InitFlight()
    {
        btnStageStart.fncOnClick = _ => ClickStageStart();
        if_start_index.Change.Add(text =>
        {
            Preferences.Set(StageKey, text);
            UpdateStagePlay();
        });
    }

    /// <summary>Shows the number that was typed last, whatever script is open. Epics have one of their own.</summary>
    void ShowStage()
    {
        string typed = Preferences.GetString(StageKey);
        // Older versions have stored further lines with it.
        if_start_index.SetQuietly(typed.Contains('\n') ? "" : typed);
        UpdateStagePlay();
    }

    /// <summary>The map of the flight: that of the stage, or the usual one of test flights.</summary>
    public int MapId => Stage?.MapId ?? StageManager.UsualMap;

    SideType Side => Stage is { } stage ? Mode.HomeOf(stage).Side : SideType.LightSide;

    PlayMode Mode => PlayMode.Of(IsEpicPage ? PLAYMODE.EPIC : PLAYMODE.CAMPAIGN);

    COMMON_STAGE_DATA? Stage =>
        int.TryParse(if_start_index.Value, CultureInfo.InvariantCulture, out int number) ? Mode.Stage(number) : null;

    void UpdateStagePlay()
    {
        string name = Stage is { } stage
            ? Utility.GetString(stage.StringId, Mode.Texts!, isName: true)
            : File?.Name ?? "";
        btnStageStart.txt!.Value = Utility.Fill(Text.Strings("SM_Tool_FlyStage"), name);
        var map = PLAY_DATA.ins.dataMap.dic.GetValueOrDefault(MapId);
        imgPlace.Sprite = Sprite.Find("place/" + map?.Map.ToLowerInvariant()) ?? Sprite.Find("blank");
        Tool.mgrPlay.uiSideChange.SetSide(Side);
    }

    void StartFlight()
    {
        var data = PLAY_DATA.ins;
        // Scripts of epics need the squad that only an epic stage has: without a number that of the first one.
        if (IsEpicPage && if_start_index.Value.Length == 0)
            if_start_index.SetQuietly(FirstEpic);
        if (!data.SetData(data.dataWave.dic.GetValueOrDefault(loaded, -1)))
        {
            Tool.Warn("SM_Tool_NoEnemies", File?.Enemies ?? "");
            return;
        }
        // Flights of a story use the ships of an account, all others those of test flights.
        data.IS_GUEST = Stage is not EPIC_STAGE_DATA;
        data.Begin(MakeFlight());
        data.m_LoadingImgIndex = Dice.Cosmetic.Next(1, Math.Max(2, data.dataLoading.dic.Count));
        KeepPlace(data);
        QLSceneLoadManager.Instance.ToolLoadingStageScene();
    }

    // The id of an epic stage.
    const string FirstEpic = "1";

    /// <summary>
    /// Notes the script, and which of its waves are in sight and open. <see cref="Resume"/> shows them again after the flight.
    /// </summary>
    void KeepPlace(PLAY_DATA data)
    {
        data.tool_stage_file = loaded;
        data.tool_vec_stage = scrollWave.Offset;
        data.tool_stage_open = [.. openWaves.Select(it => File!.Waves.IndexOf(it))];
    }

    /// <summary>Makes the flight. In the place of a stage, the script has the stage's map, missions and end.</summary>
    Flight MakeFlight()
    {
        int[] squad = TestSquad.Choose();
        if (Stage is not { } stage)
            return new Flight
            {
                Mode = PLAYMODE.CAMPAIGN,
                Stage = PLAY_DATA.ins.dataStage.dic.Values.FirstOrDefault(),
                Leaders = squad,
                IsScript = true,
            };
        // The story's own ships fill the empty places of the test squad.
        int[] cast = (stage as EPIC_STAGE_DATA)?.UseNPCShipID ?? [];
        return new Flight
        {
            Mode = Mode.Id,
            Stage = stage,
            Side = Side,
            Leaders =
            [
                .. squad.Select(
                    (ship, place) => ship < 0 && cast.ElementAtOrDefault(place) is > 0 and var own ? own : ship
                ),
            ],
            EventShip = cast.ElementAtOrDefault(squad.Length),
            IsTrial = true,
        };
    }
}
