using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;
using CODE = Vimra.Game.QUEST_DATA_LIST.CODE;

namespace Vimra.Game;

/// <summary>
/// The controls of a battle besides steering: the change of the lead, the special skill, automatic flight, and the way out.
/// </summary>
public sealed partial class UIChange : Component, IBattleWidget
{
    /// <summary>The setting that stores <see cref="idx_auto"/>.</summary>
    public const string GAME_PLAY_AUTO = "GAME_PLAY_AUTO";

    /// <summary>The trigger of <see cref="aniVimraBtn"/> when the special skill is fired alone.</summary>
    public const string Special_Activate = "Special_Activate";

    /// <summary>The trigger of <see cref="aniVimraBtn"/> when a bonus skill is fired with it.</summary>
    public const string Bonus_Activate = "Bonus_Activate";

    /// <summary>Whether nobody steers. Only then does the ship fly by itself.</summary>
    [NotCopied]
    public bool is_obj_visible;
    public Node obj;
    public UIGameWingmanSpeech wingmanSpeech;

    /// <summary>The buttons by lead. They stand on the left and the right of the display.</summary>
    [NotCopied]
    public UIChangeButton[] btnChange = [];

    /// <summary>Dims the battle while nobody steers, if the option for that is on.</summary>
    public Image imgPlane;
    public Node objLockPlane;

    // Values for developers: see UIChange.Info.cs.
    public Node objInfo;
    public Text txtInfo;
    public UIGameSpecialSkillBtn btnSpecial;
    public ButtonObject btnLobby;

    /// <summary>
    /// 0 if only the player steers, 1 if the ship flies by itself while nobody does, or <see cref="FullAuto"/>.
    /// </summary>
    public int idx_auto;

    /// <summary>The ship also uses its special skill by itself, and lets others take the lead.</summary>
    internal const int FullAuto = 2;

    /// <summary>The time at which the special skill was last used, by the battle's clock.</summary>
    public double time_skill;

    /// <summary>The time at which the lead last changed, by the battle's clock.</summary>
    public double time_tag;

    // With FullAuto the ship uses its special skill by itself when all four of these allow it.

    /// <summary>The seconds that must be left of the stage.</summary>
    public float FullAuto_SpSkill_ReadyCoolTime;

    /// <summary>The seconds after the last special skill.</summary>
    public float FullAuto_SpSkill_UseCoolTime;

    /// <summary>The seconds after the last change of ships.</summary>
    public float FullAuto_SpSkill_ShipChangeCoolTime;

    /// <summary>The number of enemies that must be in sight.</summary>
    public int FullAuto_SpSkill_MobCheck;

    // With FullAuto the lead changes by itself when both of these allow it.

    /// <summary>The seconds after the last special skill.</summary>
    public float FullAuto_ChangeSkill_SpCoolTime;

    /// <summary>The share of the hull below which the lead has to fall.</summary>
    public float FullAuto_ChangeSkill_HPCheck;

    /// <summary>The index of the current lead.</summary>
    public int cur_idx;

    /// <summary>For developers: the number of shots of the guns.</summary>
    public int BeamShot;

    /// <summary>For developers: the number of these shots that were fired at a target.</summary>
    public int BeamShotAim;

    /// <summary>For developers: the number of these shots that have hit.</summary>
    public int BeamHit;

    /// <summary>For developers: the number of hits that the leads have taken.</summary>
    public int DamageCount;

    /// <summary>For developers: the damage that the leads have taken.</summary>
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
        // The buttons come and go with the gauges.
        btnSpecial.Node.SetParent(Battle.mgrUI.status.objLayout, keepPlace: false);
        btnVimra.Node.SetParent(Battle.mgrUI.status.objLayout, keepPlace: false);
        wingmanSpeech.Init();
        btnSpecial.SetData();
        ReadTuning();
        btnChange = Battle.mgrUI.btnChange;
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
        var auto = Battle.mgrUI.status.btnAuto;
        auto.btn.Click.Set(ClickAuto);
        // Gives the switch the sound of a button, too.
        auto.SetOnClickAqument();
        btnLobby.SetActive(false);
        SetOptionData();
    }

    /// <summary>Shows the values for developers, if the option is on.</summary>
    public void SetOptionData() => objInfo.SetActive(PLAY_DATA.ins.IsOn(OP_KEY.INFO_VIEW_IS));

    /// <summary>Lets all leads come at once, and puts the buttons in their places.</summary>
    public void Reset()
    {
        globalCoolNext = -1;
        Array.Fill(coolTimeNext, -1);
        cur_idx = Battle.player!.pos_index;
        PlaceButtons();
        Battle.mgrUI.aim.UpdateAimArea(Battle.player);
        InitSetAuto();
        Show(isChange: false);
    }

    /// <summary>Shows the buttons of the special skill. The first flight has none.</summary>
    public void InitBtnVimra()
    {
        btnSpecial.btn.btn.Click.Set(PressVimra);
        btnSpecial.SetActive(HasFullDisplay);
        btnVimra.SetActive(HasFullDisplay);
    }

    /// <summary>Shows the buttons, because nobody steers.</summary>
    /// <param name="isChange">Whether the buttons come after a moment.</param>
    public void Show(bool isChange)
    {
        PLAY_DATA.ins.SetTimeScaleOne();
        is_obj_visible = true;
        RefreshCoolTime();
        float ground = PLAY_DATA.ins.GetOption(OP_KEY.CHANGE_BGALPHA);
        imgPlane.Alpha = ground;
        objLockPlane.SetActive(ground != 0);
        if (isChange)
            HideChangeBtn(isShow: true);
        else if (!Battle.CheckControlLock() && !Battle.mgrUI.status.statusModeFront.objFront.IsShown)
            ShowChangeBtn();
        Battle.mgrUI.status.SetHpShildVimraGageAlpha(UIStatus.Resting);
    }

    /// <summary>Marks that the player steers, and shows the gauges clearly.</summary>
    public void Hide()
    {
        PLAY_DATA.ins.SetTimeScaleOne();
        is_obj_visible = false;
        Battle.mgrUI.status.SetHpShildVimraGageAlpha(1);
    }

    /// <summary>Takes the buttons out of the picture at once.</summary>
    /// <param name="isShow">Whether the buttons come back soon.</param>
    public void HideChangeBtn(bool isShow)
    {
        CancelCall(showButtons);
        for (int i = 0; i < btnChange.Length; i++)
            if (i != cur_idx)
                Place(i, SideOf(i) * Hidden);
        if (isShow)
            After(ComeBackAfter, this, showButtons);
    }

    public void ShowChangeBtn()
    {
        if (!Battle.is_hideUI)
            ShowChangeBtn(playtime: 0.1f);
    }

    /// <summary>Brings the buttons in within some seconds.</summary>
    public void ShowChangeBtn(float playtime)
    {
        if (!Battle.is_play)
            return;
        for (int i = 0; i < btnChange.Length; i++)
            if (i != cur_idx)
                Slide(i, new Vector2(-SideOf(i) * Shown, Height), playtime);
    }

    /// <summary>Takes the buttons out of the picture while something else is shown.</summary>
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

    /// <summary>Updates the buttons and the values for developers. Called each frame.</summary>
    public void UpdateChangeDelay()
    {
        RefreshCoolTime();
        if (obj.IsShown)
            UpdateInfoPrint();
    }

    /// <summary>Restores the automatic mode that the player used last.</summary>
    public void InitSetAuto()
    {
        time_skill = time_tag = 0;
        int last = Preferences.GetInt(GAME_PLAY_AUTO);
        SetAuto(last is >= 0 and < AutoModes ? last : 0);
    }

    /// <summary>Changes to the next automatic mode. Developers can try out shakes of the camera with this button.</summary>
    public void ClickAuto()
    {
        if (DESIGN_VALUES.ins.TEST_CAM_EFF)
            Battle.mgrCam.ShakeCamera(CameraManager.TrialShake);
        if (DESIGN_VALUES.ins.TEST_SHIELD_BROKEN)
            Battle.mgrUI.panelEffect.ShowShieldBroken();
        SetAuto((idx_auto + 1) % AutoModes);
    }

    public void ClickChangeButton(int idx)
    {
        if (Battle.player.OrNull() is { IsPlaySkillAni: false } && !ClickChange(idx))
            SoundManager.Instance.RefusePress();
    }

    /// <summary>Changes the lead, if the player or the automatic flight may do so now.</summary>
    /// <returns>Whether the lead has changed.</returns>
    public bool ClickChange(int idx)
    {
        if (!IsReady(idx) || !Battle.IS_SHIP_TAG)
            return false;
        time_tag = Battle.mgrTime.GetTime();
        bool hasChanged = Change(idx);
        Show(isChange: false);
        return hasChanged;
    }

    /// <summary>Uses the special skill of the lead, if that is possible now.</summary>
    public void ClickVimra()
    {
        if (
            Battle.player.OrNull() is not { } lead
            || Battle.mgrUI.skillMSG.shotSkill
            || !Battle.m_PlayerSpecialSkill.IsShotSkill()
            || Battle.CheckControlLock()
            || !lead.SetVimra()
        )
            return;
        SoundManager.Instance.UIPlaySound(SkillSound);
        time_skill = Battle.mgrTime.GetTime();
        Battle.mgrStage.AddMissionCount(CODE.SpecialSkillUseCount, Utility.Interned($"{lead.data_ship.ShipGroupId}"));
        Battle.UseSpecial[lead.pos_index]++;
        lead.boost?.UpdateEventValue(BOOSTCARD_CONDITION_DATA_LIST.CODE_EVENT.B_Event_SpecialSkillUse, 0);
    }

    /// <summary>
    /// Points a lesson at the button of the special skill. The battle stands still until the button is pressed.
    /// </summary>
    public void AskForVimra()
    {
        btnSpecial.SetActive(true);
        btnVimra.SetActive(true);
        Battle.m_PlayerSpecialSkill.MakeReady();
        Battle.HoldStill();
        if (Battle.mgrUI.m_UIInGameBattleTutorial.OrNull() is not { } lessons)
            return;
        lessons.m_CallBack = TuTorialClickVimra;
        lessons.ShowBtnPos(btnSpecial.aniReady.Node.Position);
    }

    /// <summary>Presses the button for the lesson, and lets the battle go on.</summary>
    public void TuTorialClickVimra()
    {
        if (Battle.is_Pause)
            Battle.GoOn();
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

    /// <summary>The number of values of <see cref="idx_auto"/>.</summary>
    const int AutoModes = FullAuto + 1;

    /// <summary>The seconds after which buttons that were hidden for a moment come back.</summary>
    const float ComeBackAfter = 0.31f;

    // Places of a button from the root of its side: in sight, out of sight, where it starts when ships change, and that of the
    // current lead.
    const float Shown = 56;
    const float Height = 160;
    const float Hidden = 240;
    const float Swapping = 200;
    const float Parked = 10000;

    static readonly Action<UIChange> showButtons = static it => it.ShowChangeBtn();

    static PlayManager Battle => PlayManager.ins;

    static bool HasFullDisplay => BattleRules.Now.HasFullDisplay;

    static bool IsFilled(int lead) => PLAY_DATA.ins.PLAY_SHIP[lead] > 0 && Battle.list_player[lead] != null;

    bool IsLeft(int lead) => btnChange[lead].tran.Parent == Battle.mgrUI.rectL.Node;

    /// <summary>The direction out of the picture: -1 for left, 1 for right.</summary>
    int SideOf(int lead) => IsLeft(lead) ? -1 : 1;

    /// <summary>Puts one waiting lead at each side, the first one at the left, out of the picture.</summary>
    void PlaceButtons()
    {
        var display = Battle.mgrUI;
        bool isLeft = true;
        for (int i = 0; i < btnChange.Length; i++)
        {
            if (i == cur_idx)
            {
                btnChange[i].tran.SetParent(display.rectL, keepPlace: false);
                Place(i, Parked);
                continue;
            }
            btnChange[i].tran.SetParent(isLeft ? display.rectL : display.rectR, keepPlace: false);
            Place(i, SideOf(i) * Swapping);
            SetBtnRevers(i, isLeft);
            isLeft = !isLeft;
        }
    }

    void Place(int lead, float x)
    {
        Tween.Cancel(btnChange[lead].obj);
        btnChange[lead].tran.Rect.Anchored = new Vector2(x, Height);
    }

    void Slide(int lead, Vector2 to, float seconds)
    {
        Tween.Cancel(btnChange[lead].obj);
        Tween.Anchored(btnChange[lead].obj, to, seconds, Ease.OutQuart);
    }

    void ReadTuning()
    {
        var tuning = PLAY_DATA.ins.dataSystem;
        coolTimeWingmanNone = tuning.GetSeconds("ShipChangeTimeSingle", 0);
        coolTimeWingmanOne = tuning.GetSeconds("ShipChangeTimeDouble", 0);
        coolTimeWingmanTwo = tuning.GetSeconds("ShipChangeTimeTriple", 0);
        globalCool = tuning.GetSeconds("ShipChangeGlobalTime", 0);
        FullAuto_SpSkill_ReadyCoolTime = tuning.GetSeconds("FullAuto_SpSkill_ReadyCoolTime", 0);
        FullAuto_SpSkill_UseCoolTime = tuning.GetSeconds("FullAuto_SpSkill_UseCoolTime", 0);
        FullAuto_SpSkill_ShipChangeCoolTime = tuning.GetSeconds("FullAuto_SpSkill_ShipChangeCoolTime", 0);
        FullAuto_ChangeSkill_SpCoolTime = tuning.GetSeconds("FullAuto_ChangeSkill_SpCoolTime", 0);
        FullAuto_SpSkill_MobCheck = tuning.GetInt("FullAuto_SpSkill_MobCheck", 1);
        FullAuto_ChangeSkill_HPCheck = tuning.GetShare("FullAuto_ChangeSkill_HPCheck", 30);
    }

    /// <summary>Uses the special skill, or tells by ear that its gauge isn't full.</summary>
    void PressVimra()
    {
        var gauge = Battle.m_PlayerSpecialSkill;
        if (gauge.m_Count < 1 && !gauge.IsCoolTime())
            SoundManager.Instance.RefusePress();
        else
            ClickVimra();
    }

    void SetAuto(int mode)
    {
        idx_auto = HasFullDisplay ? mode : 0;
        if (HasFullDisplay)
            Preferences.Set(GAME_PLAY_AUTO, idx_auto);
        var button = Battle.mgrUI.status.btnAuto;
        button.rectTran.OrNull()?.SetActive(idx_auto == FullAuto);
        button.objAni.OrNull()?.SetActive(idx_auto != FullAuto);
        button.ActiveHit(idx_auto != 0);
        if (button.objAniNew.OrNull() is { } mark)
        {
            Tween.Cancel(mark);
            mark.LocalRotation = Quaternion.Identity;
            if (idx_auto != 0)
                Tween.Spin(mark, Vector3.UnitZ, 360, 2.5f).Repeat();
        }
        if (idx_auto == FullAuto)
            time_skill = Battle.mgrTime.GetTime();
    }
}
