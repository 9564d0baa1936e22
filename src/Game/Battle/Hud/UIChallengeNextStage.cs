using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Takes a league into its next stage. The battle stays, but everything in it except the squads changes.</summary>
public sealed class UIChallengeNextStage : Component, IBattleWidget
{
    /// <summary>The group of the whole widget.</summary>
    public Group group;
    public Node m_Obj;
    public Animator m_Ani;
    public Text m_Title;

    /// <summary>The difficulty of the run.</summary>
    public Text sentence;

    public void Init() => m_Obj.SetActive(false);

    /// <summary>Shows the bar with the difficulty, which stays until the next stage begins.</summary>
    public void Show()
    {
        m_Obj.SetActive(true);
        m_Ani.Play(MessageClips.BarOpens);
        m_Title.Value = PLAY_DATA.ins.setUI.GetUIString(Title);
        UIChallengeLodTitle.Write(sentence, PLAY_DATA.ins.m_ChallengeLod);
    }

    /// <summary>Loads the next stage, once the server has told which one comes.</summary>
    public void NextStageLoading()
    {
        Battle.mgrEnemy.AllHide(isChallenge: true);
        Battle.mgrEffect.MustAllHideEffect();
        Battle.mgrBullet.AllHide();
        Battle.mgrUI.damageManger.AllHide();
        Battle.m_ChallengeNextStageLoading = true;
        PLAY_DATA.ins.SetData(PLAY_DATA.ins.COMMON_STAGE_DATA!.WaveTable);
        Battle.StartRoutine(LoadData());
    }

    /// <summary>Begins the next stage, because all that it needs has been loaded.</summary>
    public void StartStage()
    {
        SoundManager.Instance.BGMStop();
        Battle.m_ChallengeNextStageLoading = false;
        Battle.mgrIntro.is_intro = true;
        Battle.ChallengeChangeStageStart();
        After(0.5f, BarClose);
    }

    /// <summary>Closes the bar. From now on the stage's shows can be skipped.</summary>
    public void BarClose()
    {
        m_Ani.Play(MessageClips.BarCloses);
        After(m_Ani.LengthOf(MessageClips.BarCloses), Hide);
        Battle.mgrIntro.m_IsCutSceneCancel = false;
    }

    public void Hide() => m_Obj.SetActive(false);

    /// <summary>A text by its number.</summary>
    const int Title = 50016;

    static PlayManager Battle => PlayManager.ins;

    /// <summary>
    /// Packages that both stages need stay in memory. Those that only the old one needed go before the new ones come.
    /// </summary>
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
        Battle.mgrLand.CheckClear(next.m_LoadData.m_LandObjs);
        Routine[] loads = [.. next.Loads(resources).Select(Battle.StartRoutine)];
        foreach (var load in loads)
            yield return Wait.For(load);
        Battle.mgrUI.m_UIChallengeNextStage.OrNull()?.StartStage();
    }
}
