using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>The hull and the shield of the lead, and a small bar at every ship of the squad.</summary>
public sealed class UIGameUser : Component
{
    public Node obj;
    public Rect rect;
    public UILabel uiHP;
    public UILabel uiShield;
    public Slider sliderHP;
    public Slider sliderShield;

    /// <summary>How the lead's power suits the stage, in modes where each lead counts for itself.</summary>
    public UILabel uiRecommend;
    public Rect rectHP;
    public Rect rectShield;

    /// <summary>The part of the hull that was just lost, which stays lit for a moment.</summary>
    public UIObject barBackHP;

    /// <summary>The part of the shield that was just lost, which stays lit for a moment.</summary>
    public UIObject barBackShield;

    /// <summary>The small bars at the leads, by their places.</summary>
    public UIGameUserHP[] userHP = [];

    /// <summary>The small bars at the wingmen, by their places.</summary>
    public UIGameUserHP[] wingHP = [];
    public Animator ani;

    public void Init()
    {
        degreeHitMotion = PLAY_DATA.ins.dataSystem.GetValue("User_PortraitHit_RedSignal", 100) * 0.001f;
        var above = Battle.mgrUI.listHp.tranList;
        foreach (var it in userHP)
            it.Init(above);
        for (int i = 0; i < wingHP.Length; i++)
        {
            wingHP[i].Init(above);
            wingHP[i].player = Battle.list_squad[i];
            Battle.list_squad[i].OrNull()?.uiUserHP = wingHP[i];
        }
        barBackHP.img.Fill = barBackShield.img.Fill = sliderHP.Value = sliderShield.Value = 1;
        barBackHP.img.Enabled = barBackShield.img.Enabled = false;
        uiRecommend.SetActive(false);
        RecommendLeads(isSeen: true);
    }

    public void SetOptionData()
    {
        foreach (var it in userHP)
            it.SetOptionData();
        foreach (var it in wingHP)
            it.SetOptionData();
    }

    /// <summary>Shows how the power of the leads suits the stage. A run in a league recommends none.</summary>
    /// <param name="value">The index of the current lead.</param>
    public void SetRecommend(int value)
    {
        bool isSeen = !BattleRules.Now.IsRun;
        Recommend(uiRecommend, uiRecommend.img, uiRecommend.txt, value, isSeen);
        RecommendLeads(isSeen);
    }

    /// <summary>Shows the lead's hull.</summary>
    /// <param name="value">The share that is left.</param>
    /// <param name="is_set">Whether the gauge changes at once.</param>
    public void UpdateBackHp(float value, bool is_set) => hull.Show(this, sliderHP, barBackHP.img, value, is_set);

    public void UpdateBackShield(float value, bool is_set) =>
        shield.Show(this, sliderShield, barBackShield.img, value, is_set);

    /// <summary>Moves the small bars with their ships.</summary>
    public void UpdateUserHP()
    {
        bool isSeen =
            Battle.is_play
            && !Battle.is_hideUI
            && !Battle.mgrIntro.is_intro
            && Battle.mgrBoss.stage.aniEndTime <= Time.Now
            && !Battle.mgrUI.status.epicEvent.dark01.obj.IsShown;
        for (int i = 0; i < userHP.Length; i++)
            SetHP(Battle.list_player[i].OrNull(), userHP[i], isSeen);
        for (int i = 0; i < wingHP.Length; i++)
            SetHP(Battle.list_squad[i].OrNull(), wingHP[i], isSeen);
    }

    /// <summary>Shows a wingman's hull and shield.</summary>
    public void UpdateSquardHP(Player player)
    {
        var bar = wingHP[player.WingIndex];
        var ship = player.data;
        player.dirShild = ship.shieldmax > 0 ? MathF.Max(ship.shield / ship.shieldmax, 0) : 0;
        player.dirHp = MathF.Max(ship.hp / ship.hpmax, 0);
        bar.UpdatePrintShild(player.dirShild, ship.shieldmax);
        bar.UpdatePrintHP(player.dirHp);
    }

    // Values of IS_SQUAD_HP_MOVE, for the small bars of wingmen. With others they only follow their ships.
    const int KeptInPicture = 1;
    const int AllInARow = 2;

    // Heights above the foot of the picture.
    const float LowestBar = 50;
    const float BarsInARow = 100;

    readonly Falling hull = new();
    readonly Falling shield = new();

    /// <summary>The share that a hit must take to light up the gauges and the pilot.</summary>
    float degreeHitMotion;

    /// <summary>The time at which the flash of the last hit ends. Until then there is no other.</summary>
    double flashesUntil;

    static PlayManager Battle => PlayManager.ins;

    /// <summary>Shows at the button of each lead how its power suits the stage.</summary>
    static void RecommendLeads(bool isSeen)
    {
        for (int i = 0; i < Battle.mgrUI.btnChange.Length; i++)
            if (Battle.mgrUI.btnChange[i].uiRecommend is var mark)
                Recommend(mark, mark.img, mark.txt, i, isSeen);
    }

    static void Recommend(Component mark, Image ground, Text word, int lead, bool isSeen)
    {
        var data = PLAY_DATA.ins;
        mark.SetActive(isSeen && data.PLAY_LOD_STR[lead].Length > 0);
        ground.Color = data.PLAY_LOD_COL[lead];
        word.Value = data.PLAY_LOD_STR[lead];
    }

    /// <summary>Lights up gauges and pilot, if a hit has taken enough.</summary>
    /// <param name="lost">The share that was lost; below 0 if something was repaired.</param>
    void Flash(float lost)
    {
        if (lost <= degreeHitMotion || Time.Now < flashesUntil)
            return;
        ani.Play("Damage");
        Battle.mgrUI.change.btnSpecial.aniPilot.Play("Damage");
        flashesUntil = Time.Now + ani.LengthOf("Damage");
    }

    /// <summary>Puts a small bar below its ship, or hides it.</summary>
    void SetHP(Player? player, UIGameUserHP bar, bool isSeen)
    {
        if (player == null || !isSeen || !player.obj.IsShown)
        {
            if (bar.obj.IsActive)
                bar.obj.SetActive(false);
            return;
        }
        if (!bar.obj.IsActive)
        {
            bar.obj.SetActive(true);
            // The bar may have faded when its ship last left.
            bar.SetOptionData();
            if (player.IsWingman)
                UpdateSquardHP(player);
        }
        var ball = player.shipModel!.tranColSphere!;
        float radius = ball.Scale.X;
        var place = ball.Position - new Vector3(0, radius, radius);
        Battle.mgrCon.ConvertVecScreen(ref place);
        if (player.IsWingman)
            place.Y = PLAY_DATA.ToCount(PLAY_DATA.ins.GetOption(OP_KEY.IS_SQUAD_HP_MOVE)) switch
            {
                KeptInPicture => MathF.Max(place.Y, Battle.mgrCon.MAX_HEIGHT * -0.5f + LowestBar),
                AllInARow => Battle.mgrCon.MAX_HEIGHT * -0.5f + BarsInARow,
                _ => place.Y,
            };
        bar.rect.Anchored = new Vector2(place.X, place.Y);
    }

    /// <summary>A gauge that falls, and the lost part, which follows later.</summary>
    sealed class Falling
    {
        public void Show(UIGameUser on, Slider gauge, Image lost, float value, bool atOnce)
        {
            this.gauge = gauge;
            this.lost = lost;
            on.Flash(gauge.Value - value);
            falls.Cancel();
            follows.Cancel();
            if (atOnce)
            {
                gauge.Value = value;
                lost.Fill = value;
                lost.Enabled = false;
                return;
            }
            falls = Tween.Value(gauge, gauge.Value, value, FallTime, this, Fall, Ease.OutQuart);
            follows = Tween.Value(lost, lost.Fill, value, FollowTime, this, Follow, Ease.InQuart);
        }

        // Seconds.
        const float FallTime = 0.39f;
        const float FollowTime = 1;

        Slider gauge = null!;
        Image lost = null!;
        Tween falls;
        Tween follows;

        static void Fall(Falling it, float share) => it.gauge.Value = share;

        static void Follow(Falling it, float share)
        {
            it.lost.Fill = share;
            // If nothing is lost, this part would shine through the gauge, which is pale while nobody steers.
            it.lost.Enabled = share > it.gauge.Value;
        }
    }
}
