using System.Globalization;
using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

// Test flights: the script alone, or in the place of a stage of the game, by its number.
public partial class UIToolStage
{
    /// <summary>Flies the open script, as it is in its file.</summary>
    public void ClickStageStart() => Fly(first: 0);

    /// <summary>Flies the open script from a wave on.</summary>
    public void StartFrom(WaveFile.Wave wave) => Fly(File!.NumberOf(wave.Row) ?? 0);

    const string StageKey = "TOOL_STAGE_NO";
    const string EpicKey = "TOOL_EPIC_NO";

    bool IsEpicPage => listFile.cur_type == UIStageList.TYPE.EPIC;

    void InitFlight()
    {
        btnStageStart.fncOnClick = _ => ClickStageStart();
        if_start_index.Change.Add(text =>
        {
            KeepStage(loaded, text);
            UpdateStagePlay();
        });
    }

    /// <summary>Stores the number that is typed for a script, together with the script's own stage.</summary>
    void KeepStage(string file, string number) =>
        Preferences.Set(IsEpicPage ? EpicKey : StageKey, $"{file}\n{number}\n{StageOf(file)}");

    /// <summary>
    /// Shows the number that was last typed for this script. If there is none, or the tables have given the script another stage
    /// since, the number of its own stage is shown.
    /// </summary>
    void ShowStage()
    {
        string own = StageOf(loaded);
        string[] typed = Preferences.GetString(IsEpicPage ? EpicKey : StageKey).Split('\n');
        if_start_index.SetQuietly(
            typed is [var file, var number, var was] && file == loaded && was == own ? number : own
        );
        UpdateStagePlay();
    }

    /// <summary>The number of a script's own stage; empty if no stage of the tables names the script.</summary>
    string StageOf(string file) => $"{Mode.Stages.FirstOrDefault(it => it.WaveTable == file)?.Id}";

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

    void Fly(int first) => Tool.SaveToFly(() => StartFlight(first));

    void StartFlight(int first)
    {
        var data = PLAY_DATA.ins;
        if (IsEpicPage && if_start_index.Value.Length == 0)
            if_start_index.SetQuietly("1");
        if (data.dataWave.dic.GetValueOrDefault(loaded, -1) is var at && !data.SetData(at))
        {
            Tool.Warn("SM_Tool_NoEnemies", File?.Enemies ?? "");
            return;
        }
        // Flights of a story use the ships of an account, all others those of test flights.
        data.IS_GUEST = Stage is not EPIC_STAGE_DATA;
        data.Begin(MakeFlight() with { FirstWave = first });
        data.m_LoadingImgIndex = Dice.Loose.Next(1, Math.Max(2, data.dataLoading.dic.Count));
        data.tool_vec_stage = scrollWave.Offset;
        data.tool_stage_open = [.. open.Select(it => File!.Waves.IndexOf(it))];
        QLSceneLoadManager.Instance.ToolLoadingStageScene();
    }

    /// <summary>Makes the flight. In the place of a stage, the script has the stage's map, missions and end.</summary>
    Flight MakeFlight()
    {
        int[] squad = TestSquad.Choose(Tool.option);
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
