using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Takes the league into its next stage: the battle stays, and everything in it but the squads changes.</summary>
public sealed class UIChallengeNextStage : Component, IBattleWidget
{
    public Node m_Obj;
    public Animator m_Ani;
    public Text m_Title;

    /// <summary>How hard the run is.</summary>
    public Text sentence;

    public void Init() => m_Obj.SetActive(false);

    public void Show()
    {
        m_Obj.SetActive(true);
        m_Ani.Play("IngamMessageBar_Open");
        m_Title.Value = PLAY_DATA.ins.setUI.GetUIString(Title);
        sentence.Value = PLAY_DATA.ins.setUI.GetUIString(Normal + PLAY_DATA.ins.m_ChallengeLod);
    }

    /// <summary>The server has told which stage comes.</summary>
    public void NextStageLoading()
    {
        Battle.mgrEnemy.AllHide(true);
        Battle.mgrEffect.MustAllHideEffect();
        Battle.mgrBullet.AllHide();
        Battle.mgrUI.damageManger.AllHide();
        Battle.m_ChallengeNextStageLoading = true;
        PLAY_DATA.ins.SetData(PLAY_DATA.ins.COMMON_STAGE_DATA!.WaveTable);
        Battle.StartRoutine(LoadData());
    }

    public void StartStage()
    {
        SoundManager.Instance.BGMStop();
        Battle.m_ChallengeNextStageLoading = false;
        Battle.mgrIntro.is_intro = true;
        Battle.ChallengeChangeStageStart();
        After(0.5f, BarClose);
    }

    public void BarClose()
    {
        m_Ani.Play(Closing);
        After(m_Ani.LengthOf(Closing), Hide);
        Battle.mgrIntro.m_IsCutSceneCancel = false;
    }

    public void Hide() => m_Obj.SetActive(false);

    // Its words.
    const int Title = 50016;
    const int Normal = 16803;
    const string Closing = "IngamMessageBar_Close";

    static PlayManager Battle => PlayManager.ins;

    /// <summary>What both stages need stays in memory. What only the old one did goes before the new one comes.</summary>
    static IEnumerator<Wait> LoadData()
    {
        var resources = ResourceManager.Instance;
        Battle.mgrEnemy.CheckClear([]);
        Battle.mgrEffect.AllRemoveEffect();
        var next = new BattlePreload(PLAY_DATA.ins);
        var kept = next.Packages(resources);
        resources.RetainCntDownShipBundle();
        resources.RetainCntZeroUnloadShipBundle(kept);
        resources.RetainCntDownMapBundle();
        resources.UnloadMapBundle(kept);
        resources.LandObjBundleRemove(kept);
        foreach (var load in next.Loads(resources))
            yield return Wait.For(Battle.StartRoutine(load));
        Battle.mgrUI.m_UIChallengeNextStage.OrNull()?.StartStage();
    }
}
