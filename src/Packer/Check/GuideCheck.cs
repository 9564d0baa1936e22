using System.Text.RegularExpressions;
using Vimra.Engine;
using Vimra.Game;
using static Vimra.Game.TUTORIAL_DATA_LIST;

namespace Vimra.Packer;

/// <summary>
/// Goes through the scripts of all guides, and looks in the scenes themselves for each thing that they point at.
/// </summary>
static partial class GuideCheck
{
    public static IEnumerable<string> FindFaults()
    {
        using var _ = new WorldWithTables(TableCheck.Content.GetValueOrDefault);
        Scenes.Source = new SceneFiles();
        try
        {
            var data = new Node("data").Add<PLAY_DATA>();
            Scenes.Keep(data.Node);
            data.dataTutorial.Init();
            data.dataTutorialUI.Init();
            data.dataSpeech.Init();
            return
            [
                .. data
                    .dataTutorial.dic.Values.Where(it => !data.dataTutorial.m_DicTutorial.ContainsKey(it.id))
                    .Select(static it => $"Guide {it.id} has no script \"{it.tutorialFile}\"."),
                .. data
                    .dataTutorial.dic.Values.Where(static it =>
                        it.startPage == TutorialStartPage.Unknown
                        || it.reStartPage == TutorialStartPage.Unknown
                        || it.condition.Exists(static it => it.code == TutorialConditionCode.Unknown)
                    )
                    .Select(static it =>
                        $"Guide {it.id} never begins: a page or condition in TutorialData is unknown."
                    ),
                .. Steps(data)
                    .GroupBy(static it => SceneOf(it.Step.m_Value))
                    .SelectMany(static it => it.Key.Length == 0 ? it.SelectMany(FaultsOf) : LookIn(it.Key, it)),
            ];
        }
        finally
        {
            Scenes.Source = null;
        }
    }

    /// <summary>Every step, with the way to the thing that it points at, from the step itself or from its row.</summary>
    static IEnumerable<(string Script, TutorialProgressData Step)> Steps(PLAY_DATA data) =>
        from guide in data.dataTutorial.m_DicTutorial
        from section in guide.Value
        from step in section.m_Progress
        let row = data.dataTutorialUI.dic.GetValueOrDefault(step.m_iValue)
        let way = PointsByRow(step) && row is { uiPosition.Length: > 0 } ? row.uiPosition : step.m_Value
        select (
            $"{data.dataTutorial.dic[guide.Key].tutorialFile}.txt, {section.m_SectionName}",
            step with
            {
                m_Value = way,
            }
        );

    static bool PointsByRow(TutorialProgressData step) =>
        step.m_Triger is TutorialTriger.ShowUI or TutorialTriger.ShowResouseUI;

    static string SceneOf(string way) =>
        way.StartsWith("CANVAS_POPUP/") ? PLAY_DATA.SCENE_PLAY
        : way.StartsWith("CANVAS_") ? PLAY_DATA.SCENE_LOBBY
        : "";

    /// <summary>Looks for things in a scene that is built but sleeps, so that nothing of it begins.</summary>
    static IEnumerable<string> LookIn(string scene, IEnumerable<(string, TutorialProgressData)> steps)
    {
        Scenes.Prepare(scene);
        // What is loaded arrives with the next frame, and may ask for more.
        for (int frame = 0; frame < MostFrames && !Scenes.IsReady(scene); frame++)
        {
            Loading.Finish(scene);
            World.Step(1 / 60f);
        }
        // As the lobby does when it wakes.
        if (scene == PLAY_DATA.SCENE_LOBBY)
            foreach (var screen in LobbyManager.ins.rectFront.Node.GetAllBelow<UILobbyPopupBase>())
                LobbyManager.ins.RaisePopups(screen);
        return [.. steps.SelectMany(FaultsOf)];
    }

    const int MostFrames = 3;

    static IEnumerable<string> FaultsOf((string Script, TutorialProgressData Step) it)
    {
        var (script, step) = it;
        if (step.m_Triger == TutorialTriger.Unknown)
            yield return $"{script}: there is no such step.";
        if (step.m_Triger == TutorialTriger.ShowSpeech && !PLAY_DATA.ins.dataSpeech.dic.ContainsKey(step.m_iValue))
            yield return $"{script}: nobody speaks line {step.m_iValue}.";
        bool isPressed = step.m_Triger is TutorialTriger.ShowClickUI or TutorialTriger.ShowMultipleClickUI;
        if (!isPressed && !PointsByRow(step))
            yield break;
        if (PointsByRow(step) && step.m_Value.Length == 0)
        {
            yield return $"{script}: TutorialUIData has no row {step.m_iValue}.";
            yield break;
        }
        // Lists get their rows when they are filled. Here they only have the one from which the others are made.
        string way = FilledRow().Replace(step.m_Value, "/cell$1");
        if (UITutorial.GetRect(way).OrNull() is not { } thing)
            yield return $"{script}: there is no \"{step.m_Value}\".";
        else if (step.m_Triger == TutorialTriger.ShowClickUI && thing.Node.Get<ButtonObject>() is null)
            yield return $"{script}: \"{step.m_Value}\" is no button.";
    }

    [GeneratedRegex(@"/cell\d+(/|$)")]
    private static partial Regex FilledRow();
}
