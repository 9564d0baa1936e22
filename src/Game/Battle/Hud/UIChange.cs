using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;
using CODE = Vimra.Game.QUEST_DATA_LIST.CODE;

namespace Vimra.Game;

/// <summary>What hands do in a battle besides steering: change the lead, fire the special skill, let the ship fly by itself, leave.</summary>
public sealed partial class UIChange : Component, IBattleWidget
{
    /// <summary>The setting that keeps <see cref="idx_auto"/>.</summary>
    public const string GAME_PLAY_AUTO = "GAME_PLAY_AUTO";
    public const string Special_Activate = "Special_Activate";
    public const string Bonus_Activate = "Bonus_Activate";

    /// <summary>Nobody steers: only then does the ship fly by itself.</summary>
    [Fresh]
    public bool is_obj_visible;
    public Node obj;
    public UIGameWingmanSpeech wingmanSpeech;

    /// <summary>By lead. They stand on the display's left and right.</summary>
    [Fresh]
    public UIChangeButton[] btnChange = [];
    public Node objLockPlane;
    public Image imgPlane;
    public Node objInfo;
    public Text txtInfo;
    public UIGameSpecialSkillBtn btnSpecial;
    public ButtonObject btnLobby;
    public ButtonObject btnInfo;

    /// <summary>0: the player steers. 1: the ship flies by itself. 2: it also uses its special skill and changes.</summary>
    public int idx_auto;

    /// <summary>When the special skill was last used and the lead last changed, by the battle's clock.</summary>
    public double time_skill;
    public double time_tag;

    // When the ship decides by itself: seconds, enemies in sight, a fraction of the hull.
    public float FullAuto_SpSkill_ReadyCoolTime;
    public float FullAuto_SpSkill_UseCoolTime;
    public float FullAuto_SpSkill_ShipChangeCoolTime;
    public int FullAuto_SpSkill_MobCheck;
    public float FullAuto_ChangeSkill_SpCoolTime;
    public float FullAuto_ChangeSkill_HPCheck;

    /// <summary>The lead in front.</summary>
    public int cur_idx;

    // Counted for developers: shots of the guns, those at a target, their hits, and what the leads have taken.
    public int BeamShot;
    public int BeamShotAim;
    public int BeamHit;
    public int DamageCount;
    public float DamageValue;
    public ButtonObject btnVimra;
    public Animator aniVimraBtn;
    public UIObject uiBottom;

    public void Init()
    {
        is_obj_visible = false;
        BeamShot = BeamShotAim = BeamHit = DamageCount = 0;
        DamageValue = m_TagCoolTimeAdd = 0;
        InitBtnVimra();
        // They come and go with the gauges.
        btnSpecial.Node.SetParent(Play.mgrUI.status.objLayout, false);
        btnVimra.Node.SetParent(Play.mgrUI.status.objLayout, false);
        wingmanSpeech.Init();
        btnSpecial.SetData();
        ReadTuning();
        btnChange = Play.mgrUI.btnChange;
        Reset();
        btnLobby.btn.Click.Set(ClickLobby);
        for (int i = 0; i < btnChange.Length; i++)
        {
            var button = btnChange[i];
            bool isFilled = IsFilled(i) && HasFullDisplay;
            button.obj.SetActive(isFilled);
            if (!isFilled)
                continue;
            button.Init(i);
            int lead = i;
            button.btn.btn.Click.Set(() => ClickChangeButton(lead));
            SetChangeBtnGageSet(i);
        }
        var auto = Play.mgrUI.status.btnAuto;
        auto.btn.Click.Set(ClickAuto);
        // It also sounds like a button.
        auto.SetOnClickAqument();
        btnLobby.SetActive(false);
        SetOptionData();
    }

    /// <summary>Whether developers see their figures.</summary>
    public void SetOptionData() => objInfo.SetActive(PLAY_DATA.ins.GetOption(OP_KEY.INFO_VIEW_IS) != 0);

    public void Reset()
    {
        var display = Play.mgrUI;
        globalCoolNext = -1;
        Array.Fill(coolTimeNext, -1);
        cur_idx = Play.player!.pos_index;
        // One at each side, whoever leads.
        bool isLeft = true;
        for (int i = 0; i < btnChange.Length; i++)
        {
            if (i == cur_idx)
            {
                btnChange[i].tran.SetParent(display.rectL, false);
                Place(i, Parked);
                continue;
            }
            btnChange[i].tran.SetParent(isLeft ? display.rectL : display.rectR, false);
            Place(i, SideOf(i) * Swapping);
            SetBtnRevers(i, isLeft);
            isLeft = false;
        }
        display.aim.UpdateAimArea(Play.player);
        InitSetAuto();
        Show(false);
    }

    /// <summary>The first flight has no special skill.</summary>
    public void InitBtnVimra()
    {
        btnSpecial.btn.btn.Click.Set(ClickVimra);
        btnSpecial.SetActive(HasFullDisplay);
        btnVimra.SetActive(HasFullDisplay);
    }

    /// <summary>Nobody steers: the buttons come in.</summary>
    /// <param name="isChange">After a while.</param>
    public void Show(bool isChange)
    {
        LetTimePass();
        is_obj_visible = true;
        RefreshCoolTime();
        float ground = PLAY_DATA.ins.GetOption(OP_KEY.CHANGE_BGALPHA);
        imgPlane.Alpha = ground;
        objLockPlane.SetActive(ground != 0);
        if (isChange)
            HideChangeBtn(true);
        else if (!Play.CheckControlLock() && !Play.mgrUI.status.statusModeFront.objFront.IsShown)
            ShowChangeBtn();
        Play.mgrUI.status.SetHpShildVimraGageAlpha(UIStatus.Resting);
    }

    /// <summary>Somebody steers.</summary>
    public void Hide()
    {
        LetTimePass();
        is_obj_visible = false;
        Play.mgrUI.status.SetHpShildVimraGageAlpha(1);
    }

    /// <summary>Takes the buttons out at once.</summary>
    /// <param name="isShow">They come back soon.</param>
    public void HideChangeBtn(bool isShow)
    {
        CancelCall(showButtons);
        for (int i = 0; i < btnChange.Length; i++)
            if (i != cur_idx)
                Place(i, SideOf(i) * Hidden);
        if (isShow)
            After(0.31f, this, showButtons);
    }

    public void ShowChangeBtn()
    {
        if (!Play.is_hideUI)
            ShowChangeBtn(0.1f);
    }

    /// <summary>Brings the buttons in, in so many seconds.</summary>
    public void ShowChangeBtn(float playtime)
    {
        if (!Play.is_play)
            return;
        for (int i = 0; i < btnChange.Length; i++)
            if (i != cur_idx)
                Slide(i, new Vector2(-SideOf(i) * Shown, Height), playtime);
    }

    /// <summary>Takes them out while something else is shown.</summary>
    public void PauseChangeBtn(float time)
    {
        CancelCall(showButtons);
        for (int i = 0; i < btnChange.Length; i++)
            if (i != cur_idx)
                Slide(i, btnChange[i].tran.Rect.Anchored with { X = SideOf(i) * Hidden }, time);
    }

    /// <summary>Mirrors the button of a lead that stands on the left.</summary>
    public void SetBtnRevers(int idx, bool isRevers)
    {
        var size = new Vector3(isRevers ? -1 : 1, 1, 1);
        btnChange[idx].tran.LocalScale = size;
        foreach (var it in btnChange[idx].tranRevers)
            it.LocalScale = size;
    }

    /// <summary>Its frame.</summary>
    public void UpdateChangeDelay()
    {
        RefreshCoolTime();
        if (obj.IsShown)
            UpdateInfoPrint();
    }

    /// <summary>Takes up how the player last flew.</summary>
    public void InitSetAuto()
    {
        time_skill = time_tag = 0;
        int last = Preferences.GetInt(GAME_PLAY_AUTO);
        SetAuto(last is >= 0 and < AutoModes ? last : 0);
    }

    public void ClickAuto() => SetAuto((idx_auto + 1) % AutoModes);

    public void ClickChangeButton(int idx)
    {
        if (Play.player.OrNull() is { IsPlaySkillAni: false })
            ClickChange(idx);
    }

    /// <summary>Changes the lead if the player may.</summary>
    public bool ClickChange(int idx)
    {
        if (!IsReady(idx) || !Play.IS_SHIP_TAG || Play.is_Pause)
            return false;
        time_tag = Play.mgrTime.GetTime();
        bool hasChanged = Change(idx);
        Show(false);
        return hasChanged;
    }

    public void ClickVimra()
    {
        if (
            Play.player.OrNull() is not { } lead
            || Play.is_Pause
            || Play.mgrUI.skillMSG.shotSkill
            || !Play.m_PlayerSpecialSkill.IsShotSkill()
            || Play.CheckControlLock()
            || !lead.SetVimra()
        )
            return;
        SoundManager.Instance.UIPlaySound(SkillSound);
        time_skill = Play.mgrTime.GetTime();
        Play.mgrStage.AddMissionCount(CODE.SpecialSkillUseCount, Utility.Kept($"{lead.data_ship.ShipGroupId}"));
        Play.UseSpecial[lead.pos_index]++;
        lead.boost?.UpdateEventValue(BOOSTCARD_CONDITION_DATA_LIST.CODE_EVENT.B_Event_SpecialSkillUse, 0);
    }

    /// <summary>A lesson points at the button of the special skill, and the battle stands still until it is pressed.</summary>
    public void AskForVimra()
    {
        btnSpecial.SetActive(true);
        btnVimra.SetActive(true);
        Play.m_PlayerSpecialSkill.MakeReady();
        Play.HoldStill();
        if (Play.mgrUI.m_UIInGameBattleTutorial.OrNull() is not { } lessons)
            return;
        lessons.m_CallBack = TuTorialClickVimra;
        lessons.ShowBtnPos(btnSpecial.aniReady.Node.Position);
    }

    /// <summary>The lesson presses the button: the battle that waited for it goes on.</summary>
    public void TuTorialClickVimra()
    {
        if (Play.is_Pause)
            Play.GoOn();
        ClickVimra();
    }

    /// <summary>Leaves the battle.</summary>
    public void ClickLobby()
    {
        Time.Scale = 1;
        SoundManager.Instance.FadeOutStop();
        if (PLAY_DATA.ins.IsToolFlight)
            PLAY_DATA.ins.LoadScene(SCENES.TOOL);
        else
            QLSceneLoadManager.Instance.LoadingScene(SCENES.LOBBY);
    }

    const int SkillSound = 90032;
    const int AutoModes = 3;

    // Where a button stands from the root of its side: in sight, out of it, where it comes from when ships change, and the one of the
    // lead in front.
    const float Shown = 56;
    const float Height = 160;
    const float Hidden = 240;
    const float Swapping = 200;
    const float Parked = 10000;

    static PlayManager Play => PlayManager.ins;

    static bool HasFullDisplay => BattleRules.Now.HasFullDisplay;

    static bool IsFilled(int lead) => PLAY_DATA.ins.PLAY_SHIP[lead] > 0 && Play.list_player[lead] != null;

    bool IsLeft(int lead) => btnChange[lead].tran.Parent == Play.mgrUI.rectL.Node;

    /// <summary>The way out of the picture.</summary>
    int SideOf(int lead) => IsLeft(lead) ? -1 : 1;

    /// <summary>Unless a skill is being shown: its show ends the slow motion itself.</summary>
    static void LetTimePass()
    {
        if (!Play.mgrUI.skillMSG.IsShowing)
            PLAY_DATA.ins.SetTimeScaleOne();
    }

    void Place(int lead, float x)
    {
        Tween.Cancel(btnChange[lead].obj);
        btnChange[lead].tran.Rect.Anchored = new Vector2(x, Height);
    }

    static readonly Action<UIChange> showButtons = static it => it.ShowChangeBtn();

    void Slide(int lead, Vector2 to, float seconds)
    {
        Tween.Cancel(btnChange[lead].obj);
        Tween.Anchored(btnChange[lead].obj, to, seconds, Ease.OutQuart);
    }

    void ReadTuning()
    {
        coolTimeWingmanNone = Seconds("ShipChangeTimeSingle");
        coolTimeWingmanOne = Seconds("ShipChangeTimeDouble");
        coolTimeWingmanTwo = Seconds("ShipChangeTimeTriple");
        globalCool = Seconds("ShipChangeGlobalTime");
        FullAuto_SpSkill_ReadyCoolTime = Seconds("FullAuto_SpSkill_ReadyCoolTime");
        FullAuto_SpSkill_UseCoolTime = Seconds("FullAuto_SpSkill_UseCoolTime");
        FullAuto_SpSkill_ShipChangeCoolTime = Seconds("FullAuto_SpSkill_ShipChangeCoolTime");
        FullAuto_ChangeSkill_SpCoolTime = Seconds("FullAuto_ChangeSkill_SpCoolTime");
        var tuning = PLAY_DATA.ins.dataSystem;
        FullAuto_SpSkill_MobCheck = (int)tuning.GetValue("FullAuto_SpSkill_MobCheck", 1);
        FullAuto_ChangeSkill_HPCheck = tuning.GetValue("FullAuto_ChangeSkill_HPCheck", 30) * 0.01f;

        static float Seconds(string key) => PLAY_DATA.ins.dataSystem.GetValue(key, 0) * 0.001f;
    }

    void SetAuto(int mode)
    {
        idx_auto = HasFullDisplay ? mode : 0;
        if (HasFullDisplay)
            Preferences.Set(GAME_PLAY_AUTO, idx_auto);
        var button = Play.mgrUI.status.btnAuto;
        button.rectTran.OrNull()?.SetActive(idx_auto == 2);
        button.objAni.OrNull()?.SetActive(idx_auto != 2);
        button.ActiveHit(idx_auto != 0);
        if (button.objAniNew.OrNull() is { } mark)
        {
            Tween.Cancel(mark);
            mark.LocalRotation = Quaternion.Identity;
            if (idx_auto != 0)
                Tween.Spin(mark, Vector3.UnitZ, 360, 2.5f).Repeat();
        }
        if (idx_auto == 2)
            time_skill = Play.mgrTime.GetTime();
    }
}
