using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The name of a boss and what is left of it, at the top of the picture.</summary>
public sealed class UIGameBoss : Component, IBattleWidget
{
    public Node obj;
    public Node objHP;
    public Rect rectHP;
    public Text txtBossName;

    // The bar of what is left slides down, and a trail follows it.
    public Node objSliderHP;
    public Node objSliderDMG;
    public Slider sliderHP;
    public Slider sliderDMG;

    /// <summary>The look of the bar at rest.</summary>
    public Node objNotHitSlider;

    /// <summary>The look of the bar for a while after each hit.</summary>
    public Node objHitSlider;
    public Slider sliderNotHitHP;
    public Image imgNotHitHP;
    public Image imgHitHP;

    /// <summary>The parts that must be shot off, and how many of them are left.</summary>
    public Node objMission;
    public Image imgMission;
    public Text txtMissionCnt;

    /// <summary>The points of hull, and of shield for large ships, that are the full bar.</summary>
    public float hp_max;

    /// <summary>The points that are left.</summary>
    public float hp;

    /// <summary>The large ship that the bar shows if there is no boss; null for none.</summary>
    [NotCopied]
    public Enemy? enemyMother;

    /// <summary>The row of that ship, also while the bar still waits for it; 0 for none.</summary>
    public int index_mother;
    public bool is_boss;

    public void Init()
    {
        CancelCall(init);
        obj.SetActive(false);
        objHP.SetActive(false);
        objMission.SetActive(false);
        MakeRoom(false);
        enemyMother = null;
        index_mother = 0;
        is_boss = false;
        shown = 1;
        show_mission = -1;
    }

    void IBattleWidget.NextStage() => Init();

    /// <summary>Shows the boss of a flight along a path, as soon as it is there.</summary>
    public void Show()
    {
        var boss = PlayManager.ins.mgrBoss;
        if (obj.IsActive || boss.stage.currentType != BossStage.STAGE_TYPE.BOSS)
            return;
        bool isNamed = boss.id_mission != -1;
        if (isNamed && boss.emgBoss == null)
            return;
        Open();
        if (!isNamed)
            return;
        GetBossHP();
        SetBoss(boss.emgBoss);
    }

    /// <summary>
    /// Sets <see cref="hp"/> to the hulls of the boss's parts. If there are none, or if the boss itself has to fall now, its
    /// own hull counts.
    /// </summary>
    public void GetBossHP()
    {
        if (PlayManager.ins.mgrBoss.emgBoss.OrNull() is not { } boss)
            return;
        float left = boss.listWeapon.Count == 0 || IsGoal(boss) ? MathF.Max(0, boss.data.hp) : 0;
        foreach (var part in boss.listWeapon)
            if (part != null)
                left += MathF.Max(0, part.data.hp);
        SetHull(left, hp_max);
    }

    /// <summary>
    /// Sets <see cref="hp"/> and <see cref="hp_max"/> to the hulls and shields of a large ship and of its parts.
    /// </summary>
    public void GetBossHP(Enemy? value)
    {
        if (value.OrNull() is not { } ship)
            return;
        float left = 0;
        float most = 0;
        Add(ship);
        foreach (var part in ship.listWeapon)
            if (part != null)
                Add(part);
        if (most > 0)
            SetHull(left, most);

        void Add(Enemy it)
        {
            if (it.data_enemy is not { is_wave_check: true })
                return;
            most += it.data.hpmax + it.data.shieldmax;
            left += MathF.Max(0, it.data.hp) + MathF.Max(0, it.data.shield);
        }
    }

    /// <summary>Shows the name of an enemy, and takes what it has now as the full bar.</summary>
    public void SetBoss(Enemy? value)
    {
        if (value.OrNull() is not { } ship)
            return;
        string name = Utility.GetString(ship.data_enemy!.stringID, PLAY_DATA.ins.strEnemy, isName: true);
        txtBossName.Value = name.Length > 0 ? name : ship.data_enemy.model;
        hp_max = hp;
        UpdateNotHitHP();
        Tween.Cancel(objSliderHP);
        Tween.Cancel(objSliderDMG);
        sliderHP.Value = sliderDMG.Value = sliderNotHitHP.Value = shown = 1;
        imgHitHP.Color = imgNotHitHP.Color = ColorAt(shown);
    }

    /// <summary>Reads and shows what is left of the boss.</summary>
    public void PrintHP()
    {
        GetBossHP();
        Print();
    }

    /// <summary>Reads and shows what is left of a large ship.</summary>
    public void PrintHP(Enemy? value)
    {
        GetBossHP(value);
        Print();
    }

    /// <summary>Shows the large ship of this row as soon as it is there.</summary>
    public void ShowMother(int value) => index_mother = value;

    /// <summary>Updates the bar of a large ship. Called each frame.</summary>
    public void UpdateMother()
    {
        if (index_mother == 0)
            return;
        if (!obj.IsActive)
        {
            enemyMother = PlayManager.ins.mgrEnemy.GetActiveEnemy(index_mother);
            if (enemyMother == null)
                return;
            Open();
            GetBossHP(enemyMother);
            SetBoss(enemyMother);
        }
        PrintHP(enemyMother);
        if (enemyMother.OrNull() is { data.hp: <= 0 } && !IsPending(init))
            After(HitTime, this, init);
    }

    /// <summary>Shows how many parts of the boss must still be shot off.</summary>
    /// <param name="cnt">The number of destroyed enemies.</param>
    public void UpdateMission(WAVE_MISSION_DATA data, int cnt)
    {
        if (data.Id != show_mission)
        {
            show_mission = data.Id;
            objMission.SetActive(data.Icon.Length > 0);
            imgMission.Sprite = UIModelThumbs.Current?.GetSpriteIngame(data.Icon);
            // Its parts are off. The bar is full again, with its own hull.
            if (PlayManager.ins.mgrBoss.emgBoss.OrNull() is { } boss && IsGoal(boss))
            {
                GetBossHP();
                SetBoss(boss);
            }
        }
        txtMissionCnt.Write($"{Math.Max(0, data.Count - cnt)}/{data.Count}");
        PrintHP();
    }

    public void ActiveHP(bool isValue) => objHP.SetActive(isValue);

    /// <summary>Seconds for which the bar looks hit, and for which it stays after the ship has fallen.</summary>
    const float HitTime = 2;

    /// <summary>The share at which the bar turns red.</summary>
    const float Low = 0.2f;

    /// <summary>The least share that must be lost before the bars move.</summary>
    const float LeastStep = 0.01f;

    /// <summary>Seconds in which the bar slides. The trail begins when it has arrived, and takes as long.</summary>
    const float SlideTime = 0.5f;

    // Kept as delegates, so that calls that were put off can be found and cancelled.
    static readonly Action<UIGameBoss> init = static it => it.Init();
    static readonly Action<UIGameBoss> endHitLook = static it => it.UpdateNotHitHP();

    /// <summary>The share that the bars slide to.</summary>
    float shown = 1;

    /// <summary>The mission whose sign is shown; -1 for none.</summary>
    int show_mission = -1;

    static UIStatus Status => PlayManager.ins.mgrUI.status;

    static bool IsGoal(Enemy boss) => PlayManager.ins.mgrBoss.dicDestroyWeapon.Contains(boss.ENEMY_ID);

    void Open()
    {
        obj.SetActive(true);
        objHP.SetActive(true);
        MakeRoom(true);
        Status.m_UILeaderBuff.SetActiveToolTip(false);
    }

    /// <summary>Moves stars, messages and speech below the bar.</summary>
    static void MakeRoom(bool isNeeded)
    {
        var gap = Status.objUIBossGap;
        var hud = PlayManager.ins.mgrUI;
        gap.SetActive(isNeeded);
        hud.uiMsg.Rect.Anchored =
            hud.m_UIShortDialogueParent.Anchored =
            Status.missionNews.Rect.Anchored =
                new(0, isNeeded ? -gap.Rect.Height : 0);
    }

    void SetHull(float left, float most)
    {
        bool isHit = left != hp && left < most;
        hp = left;
        hp_max = most;
        if (!isHit)
            return;
        objNotHitSlider.SetActive(false);
        objHitSlider.SetActive(true);
        RestartCall(HitTime, this, endHitLook);
    }

    void UpdateNotHitHP()
    {
        objNotHitSlider.SetActive(true);
        objHitSlider.SetActive(false);
    }

    /// <summary>Lets the bars slide to what is left. They only go down.</summary>
    void Print()
    {
        float share = hp_max > 0 ? hp / hp_max : shown;
        if (share > shown - LeastStep)
            return;
        shown = share;
        Tween.Cancel(objSliderHP);
        Tween.Value(objSliderHP, sliderHP.Value, share, SlideTime, this, static (it, value) => it.UpdateBossUp(value));
        Tween.Cancel(objSliderDMG);
        Tween.Value(
            objSliderDMG,
            sliderDMG.Value,
            share,
            SlideTime,
            sliderDMG,
            static (slider, value) => slider.Value = value,
            Ease.InQuart,
            delay: SlideTime
        );
        sliderNotHitHP.Value = share;
        imgNotHitHP.Color = ColorAt(share);
    }

    void UpdateBossUp(float value)
    {
        sliderHP.Value = value;
        imgHitHP.Color = ColorAt(value);
    }

    static Color ColorAt(float share) => share > Low ? Color.White : PlayManager.ins.mgrUI.col_hp_red;
}
