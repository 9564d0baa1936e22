using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The place that the squad defends, and how much of it is left. While losses come in, the bar follows them down.
/// </summary>
public sealed class UIStatusMode : Component
{
    public Color BASIC_COLOR = Color.White;
    public Color LOST_COLOR = Color.Named("dim");
    public Node obj;

    /// <summary>The percentage that is left, while losses come in.</summary>
    public Text txtValue;

    /// <summary>The percentage that is left, at rest.</summary>
    public Text txtNormalValue;

    /// <summary>The bar that follows the losses down.</summary>
    public Slider sliderBar;

    /// <summary>The bar with what is left.</summary>
    public Slider sliderNormalBar;

    public UIObject imgBar;

    /// <summary>The part that the last losses took.</summary>
    public UIObject imgDamageBar;

    /// <summary>Marks the bar once an enemy has got past.</summary>
    public Node objDamageBarDot;

    // The two looks of the bar and of its number: "Attack" while losses come in, "Normal" at rest.
    public Node objAttackBar;
    public Node objNormalBar;
    public Node objAttackText;
    public Node objNormalText;
    public Image imgIcon;
    public Image imgIconEff;
    public Image? imgIconTLBg;
    public Rect objIconEff;

    /// <summary>The places where it burns: one after the first loss, all of them when little is left.</summary>
    public Node[] objDot = [];
    public Node objWarning;
    public Node objLost;

    /// <summary>The number of enemies that have just got past.</summary>
    public Node objIncombatCount;
    public Text txtIncombat;
    public Animator ani;

    /// <summary>Points a second by which the bar falls.</summary>
    public float hpAniSpeed = 1500;

    /// <summary>The points that are left of what is defended. Without any the stage is lost.</summary>
    public int StarShipPoint;

    /// <summary>The part that lessons frame.</summary>
    public Rect? m_FrameTran;

    /// <summary>
    /// The text that the place behind the squad is under fire. The first numbered text of a stage names this place.
    /// </summary>
    public static string UnderFire =>
        Utility.Fill(
            Text.Strings("SM_Ingame_Defense_Warning"),
            PlayMode.Now.Texts?.dic.GetValueOrDefault(Stage!.StringId)?.arr[0] is { Length: > 0 } place
                ? place
                : Text.Strings("SM_Ingame_Defense_Place")
        );

    public UIStatusMode() => falling = WaitDamage();

    public void Init()
    {
        if (damageOriVec == default)
            damageOriVec = imgDamageBar.rect.Size;
        obj.SetActive(false);
        Reset();
        imgDamageBar.rect.Size = damageOriVec;
    }

    /// <summary>Shows the display if the stage has something to defend, with all its points.</summary>
    public void SetMode()
    {
        if (!IsDefence)
        {
            obj.SetActive(false);
            return;
        }
        Reset();
        StarShipPoint = Stage!.Mode_Value;
        damageValue = StarShipPoint;
        // Stages that name no picture keep that of the file.
        if (UIModelThumbs.Current is { } pictures && pictures.CheckSpriteIngame(Stage.Mode_IconSub + "_01"))
        {
            imgIcon.Sprite = pictures.GetSpriteIngameMode(Stage.Mode_IconSub + "_01");
            imgIconEff.Sprite = pictures.GetSpriteIngameMode(Stage.Mode_IconSub + "_02");
        }
        imgIconEff.Color = Color.Clear;
        sliderBar.Value = 1;
        PrintPoint();
        obj.SetActive(true);
        ani.Play("InGameMode");
    }

    /// <summary>Takes points from what is defended, because an enemy got past.</summary>
    public void DamageStarShip(Enemy value)
    {
        if (value.data.hp <= 0)
            return;
        PlayManager.ins.DontDestryEnemy++;
        if (!IsDefence || StarShipPoint < 1)
            return;
        perStarShipPoint = StarShipPoint;
        StarShipPoint -= value.show_data?.Mode_Point ?? 0;
        PlayManager.ins.mgrEnemy.StrikeGuarded(StarShipPoint / Whole);
        if (Time.Now - struckAt > StruckPause)
        {
            struckAt = Time.Now;
            SoundManager.Instance.UIPlaySound(StruckSound);
        }
        CountPast(damageShipCount + 1);
        objDamageBarDot.SetActive(true);
        UpdatePrint();
    }

    /// <summary>Shows what is left, and warns when it falls below a line. Ends the stage if nothing is left.</summary>
    public void UpdatePrint()
    {
        if (!IsDefence)
            return;
        float left = StarShipPoint / Whole;
        float before = valuePer;
        valuePer = left;
        if (damageWait is not { IsRunning: true })
            BeginFall(before, left);
        if (Crosses(HalfLeft) || Crosses(LittleLeft))
            Warn(isLast: Crosses(LittleLeft));
        ShowDots(left);
        CheckLesson(left);
        if (StarShipPoint < 1)
            Lose();
        PrintPoint();
        PlayManager.ins.mgrStage.MissionCountCheck(QUEST_DATA_LIST.CODE.LeftHPCount);

        // Whether this loss has taken the share below a line.
        bool Crosses(float line) => Percent(left) <= line * 100 && before > line;
    }

    /// <summary>Shows what is left on the bar that doesn't fall.</summary>
    public void PrintPoint()
    {
        int percent = Percent(valuePer);
        txtNormalValue.Write(Math.Max(0, percent));
        sliderNormalBar.Value = Math.Clamp(valuePer, 0, 1);
        imgBar.img.Color = percent <= Percent(LittleLeft) ? Color.Named("danger") : Color.White;
    }

    public void HideAlarm()
    {
        objWarning.SetActive(false);
        PaintGround(BASIC_COLOR);
    }

    // The shares at which the display warns.
    const float HalfLeft = 0.5f;
    const float LittleLeft = 0.25f;

    const int StruckSound = 90067;

    // Seconds in which no second hit is heard, because whole groups get past at once.
    const float StruckPause = 0.8f;

    /// <summary>The engine's time of the last hit that was heard.</summary>
    double struckAt = double.NegativeInfinity;

    static readonly Action<UIStatusMode> hideAlarm = static it => it.HideAlarm();

    /// <summary>The share that is left.</summary>
    float valuePer = 1;

    /// <summary>The points that the falling bar shows.</summary>
    float damageValue;

    /// <summary>The points before the last loss.</summary>
    int perStarShipPoint;

    /// <summary>The enemies that have got past since the bar began to fall.</summary>
    int damageShipCount;
    readonly IEnumerable<Wait> falling;
    Routine? damageWait;

    /// <summary>The size of the bar of losses when all is lost at once.</summary>
    Vector2 damageOriVec;

    static COMMON_STAGE_DATA? Stage => PLAY_DATA.ins.COMMON_STAGE_DATA;

    /// <summary>The points of what is defended while nothing has got past.</summary>
    static float Whole => MathF.Max(1, Stage!.Mode_Value);

    static bool IsDefence => Stage is { Mode: COMMON_STAGE_DATA.StageMode.DefenceStage };

    static int Percent(float value) => (int)MathF.Round(value * 100);

    void Reset()
    {
        StopRoutine(damageWait);
        CancelCalls();
        Tween.Cancel(objIconEff);
        valuePer = 1;
        ShowAttack(false);
        objDamageBarDot.SetActive(false);
        objWarning.SetActive(false);
        objLost.SetActive(false);
        CountPast(0);
        imgBar.obj.SetActive(true);
        imgIcon.Color = Color.White;
        PaintGround(BASIC_COLOR);
        HideDots();
    }

    /// <summary>Changes between the look while losses come in, and the one at rest.</summary>
    void ShowAttack(bool value)
    {
        objAttackBar.SetActive(value);
        objAttackText.SetActive(value);
        objNormalBar.SetActive(!value);
        objNormalText.SetActive(!value);
    }

    void CountPast(int ships)
    {
        damageShipCount = ships;
        objIncombatCount.SetActive(ships > 0);
        txtIncombat.Write(ships);
    }

    void PaintGround(Color colour)
    {
        if (imgIconTLBg != null)
            imgIconTLBg.Color = colour;
    }

    void HideDots()
    {
        foreach (var dot in objDot)
            dot.SetActive(false);
    }

    /// <summary>Shows the more fires the less is left.</summary>
    void ShowDots(float left)
    {
        int count =
            left < LittleLeft ? 4
            : left < HalfLeft ? 2
            : 1;
        for (int i = 0; i < Math.Min(count, objDot.Length); i++)
        {
            // Switched off and on again, it begins to blink anew.
            if (i == 0)
                objDot[i].SetActive(false);
            objDot[i].SetActive(true);
        }
    }

    /// <summary>Lets the bar fall from where it stands to what is left.</summary>
    void BeginFall(float before, float left)
    {
        imgDamageBar.rect.Size = damageOriVec with { X = damageOriVec.X * before };
        damageValue = perStarShipPoint > 0 ? perStarShipPoint : StarShipPoint;
        ShowAttack(true);
        if (left > LittleLeft)
        {
            imgIconEff.Color = Color.Clear;
            Tween.Color(imgIconEff, Color.Named("danger"), 0.2f).Swing();
        }
        damageWait = StartRoutine(falling);
    }

    /// <summary>The steps of a falling bar. Losses that come in meanwhile prolong them.</summary>
    IEnumerable<Wait> WaitDamage()
    {
        float whole = Whole;
        while (damageValue > StarShipPoint)
        {
            yield return Wait.EndOfFrame;
            damageValue = MathF.Max(StarShipPoint, damageValue - Time.Delta * hpAniSpeed);
            sliderBar.Value = damageValue / whole;
            txtValue.Write(Percent(damageValue / whole));
        }
        if (valuePer > LittleLeft)
        {
            Tween.Cancel(objIconEff);
            imgIconEff.Color = Color.Clear;
        }
        CountPast(0);
        ShowAttack(false);
    }

    void Warn(bool isLast)
    {
        objWarning.SetActive(true);
        PaintGround(PlayManager.ins.uiSideChange.COL_RED);
        RestartCall(3, this, hideAlarm);
        PlayManager.ins.mgrUI.status.wavePrint.Sound(seconds: 2);
        if (!isLast)
            return;
        Tween.Cancel(objIconEff);
        imgIconEff.Color = Color.Named("danger");
        Tween.Alpha(imgIconEff, 0.8f, 0.2f).Swing();
        PlayManager.ins.mgrUI.uiMsg.ShowCenterAlramMessage(
            UIMessageType.Warning,
            UnderFire,
            strTitle: "",
            hideTime: 2,
            shipData: null
        );
    }

    static void CheckLesson(float left)
    {
        if (
            PlayManager.ins.mgrUI.m_UIInGameBattleTutorial.OrNull() is { m_NowEnvet: { } lesson } lessons
            && lessons.IsCheckTutorialEvent(TUTORIAL_INGAME_EVENT_DATA_LIST.TUTORIAL_EVENT_CODE.Event_UIGuide_Defence)
            && left * 100 < lesson.m_Val
        )
            lessons.Happen();
    }

    void Lose()
    {
        StarShipPoint = 0;
        valuePer = 0;
        PlayManager.ins.mgrWave.NextWaveGameEnd(WaveManager.GameResult.Fail, 0, isGamePlay: true);
        StopRoutine(damageWait);
        Tween.Cancel(objIconEff);
        PaintGround(BASIC_COLOR);
        imgIcon.Color = LOST_COLOR;
        imgIconEff.Color = Color.Clear;
        ShowAttack(false);
        imgBar.obj.SetActive(false);
        objWarning.SetActive(false);
        objLost.SetActive(true);
        CountPast(0);
        HideDots();
    }
}
