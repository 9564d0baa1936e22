using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Loads what a test flight needs. It looks into the edited script for that: the game's own lists still describe the stage as it
/// was. If something is missing, the user is told before the flight.
/// </summary>
public sealed class UIToolDownAndLoad : Component
{
    public Text m_Text;
    public UIPopup popup;

    protected override void OnStarted()
    {
        popup.Init();
        if (PLAY_DATA.ins.OrNull() is not { stage: not null } data)
        {
            Scenes.Open(PLAY_DATA.SCENE_LOADING);
            return;
        }
        var needed = StageList(data);
        if (Missing(needed).FirstOrDefault() is not { } missing)
        {
            StartRoutine(Load(needed));
            return;
        }
        popup.ShowSelect(
            Utility.Fill(Text.Strings("SM_Tool_Missing"), missing),
            () => StartRoutine(Load(needed)),
            () => data.LoadScene(data.IsToolFlight ? PLAY_DATA.SCENES.TOOL : PLAY_DATA.SCENES.LOBBY),
            Text.Strings("SM_Tool_FlyAnyway"),
            Text.Strings("SM_Btn_Back")
        );
    }

    /// <summary>Loads everything, and then begins the flight.</summary>
    IEnumerator<Wait> Load(LoadData needed)
    {
        var from = ResourceManager.Instance;
        IEnumerator<Wait>[] loads =
        [
            .. needed.m_Maps.Select(from.BundleLoadAsyncMapModel),
            .. needed.m_Ships.Select(it => from.BundleLoadAsyncShipModel(it)),
            .. needed.m_LandObjs.Select(from.BundleLoadAsyncPlayLandObj),
        ];
        for (int i = 0; i < loads.Length; i++)
        {
            m_Text.Value = Utility.Fill(Text.Strings("SM_Tool_Loading"), 100 * i / loads.Length);
            yield return Wait.For(StartRoutine(loads[i]));
        }
        QLSceneLoadManager.Instance.LoadingScene(PLAY_DATA.SCENES.PLAY);
    }

    /// <summary>
    /// Lists what the flight needs for the enemies of the script, for the ships of the squad, and for those that they call.
    /// </summary>
    static LoadData StageList(PLAY_DATA data)
    {
        var stage = new COMMON_STAGE_DATA
        {
            MapId = data.tool_is ? StageManager.UsualMap : data.COMMON_STAGE_DATA?.MapId ?? 0,
            WaveTable = data.stage!.file_name,
        };
        var cast = StageCast.From(data, stage);
        foreach (int id in data.PLAY_SHIP)
            if (data.dataShip.dic.TryGetValue(id, out var ship))
            {
                cast.AddShip(ship);
                foreach (
                    int skill in (ReadOnlySpan<int>)
                        [ship.normal_skill, ship.change_skill, ship.skill1, ship.skill2, ship.vimra_skill]
                )
                    cast.AddSkill(skill);
            }
        if (data.IS_GUEST && data.TEST_SPACE.Length > 0)
            cast.Found.m_Maps.Add(data.TEST_SPACE);
        return cast.Found;
    }

    /// <summary>The names of the things for which there is no file.</summary>
    static IEnumerable<string> Missing(LoadData needed) =>
        [
            .. WithoutFile(needed.m_Maps, ResourceManager.MAPMODEL_BASE_PATH),
            .. WithoutFile(needed.m_Ships, ResourceManager.SHIPMODEL_BASE_PATH),
            .. WithoutFile(needed.m_LandObjs, ResourceManager.LENDOBJ_BASE_PATH),
        ];

    static IEnumerable<string> WithoutFile(List<string> names, string path) =>
        names.Where(it => !Assets.Has(ResourceManager.PathOf(path, it)));
}
