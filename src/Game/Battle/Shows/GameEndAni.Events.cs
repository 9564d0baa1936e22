using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// The events that the clips call.
public partial class GameEndAni
{
    // Play an animation of the ship in each place.
    [ClipEvent]
    public void EventPlayString01(string value) => SetEventPlayString(value, 0);

    [ClipEvent]
    public void EventPlayString02(string value) => SetEventPlayString(value, 1);

    [ClipEvent]
    public void EventPlayString03(string value) => SetEventPlayString(value, 2);

    [ClipEvent]
    public void EventPlayStringFriend(string value) => SetEventPlayString(value, FriendPlace);

    // Set how bright the engines of the ship in each place glow, from 0 to 1.
    [ClipEvent]
    public void EventEmission01(float value) => SetPlayerEmission(value, 0);

    [ClipEvent]
    public void EventEmission02(float value) => SetPlayerEmission(value, 1);

    [ClipEvent]
    public void EventEmission03(float value) => SetPlayerEmission(value, 2);

    [ClipEvent]
    public void EventEmissionFriend(float value) => SetPlayerEmission(value, FriendPlace);

    /// <summary>Shows the landing ground. The ships stop swaying and let their legs down.</summary>
    [ClipEvent]
    public void SetIntroLand()
    {
        Battle.mgrStage.bgSpace.OrNull()?.ShowLanding();
        EventPlayIdleStop();
        foreach (var ship in players)
            if (ship != null)
            {
                ship.objBody.LocalPosition = Vector3.Zero;
                ship.shipModel.OrNull()?.StandOn(ship.tran);
            }
    }

    /// <summary>Stops the swaying of the ships. <see cref="EventPlayIdlePlay"/> starts it again.</summary>
    [ClipEvent]
    public void EventPlayIdleStop()
    {
        foreach (var ship in players)
            if (ship != null)
                Tween.Cancel(ship.objBody);
    }

    [ClipEvent]
    public void EventPlayIdlePlay()
    {
        foreach (var ship in players)
            ship.OrNull()?.RefreshAutoY();
    }

    // Damage of the lead: an engine bursts, some stages of the damage are shown, and a part is torn off.
    [ClipEvent]
    public void EventEngineExplossionPlayer() => BurstEngine(players[0].OrNull()?.shipModel);

    [ClipEvent]
    public void EventEngineExplossionPlayerSet(int value) => ShowDamage(players[0].OrNull()?.shipModel, value);

    [ClipEvent]
    public void EvnetExplossion01Player(int value) => TearOff(value, static it => it.DESTROY_EFFECT, Explosion);

    [ClipEvent]
    public void EvnetExplossion02Player(int value) => TearOff(value, static it => it.DESTROY_EFFECT2, SmallExplosion);

    // Damage of the enemy that is shown.
    [ClipEvent]
    public void EventEngineExplossionBoss() => BurstEngine(m_EndEnemy.OrNull()?.shipModel);

    [ClipEvent]
    public void EventEngineExplossionBossSet(int value) => ShowDamage(m_EndEnemy.OrNull()?.shipModel, value);

    [ClipEvent]
    public void EventPlayStringDefenceShip(string value) => m_EndEnemy.OrNull()?.shipModel.OrNull()?.PlayBody(value);

    /// <summary>Lets the enemy that is shown explode.</summary>
    [ClipEvent]
    public void ShowExplore()
    {
        CancelCall(ShowExplore);
        m_EndEnemy.OrNull()?.SetCreateBombEffect();
    }

    /// <summary>Keeps the enemy from exploding by itself, for clips that let it do so at another time.</summary>
    [ClipEvent]
    public void CanacelExplore() => CancelCall(ShowExplore);

    /// <summary>Plays one of the explosions that the model of the shown enemy has.</summary>
    /// <param name="value">The number of the enemy's explosion, from 1 on.</param>
    [ClipEvent]
    public void ShowExploreIndex(int value)
    {
        if (m_EndEnemy.OrNull()?.shipModel.OrNull() is { } model)
            ShowExploreString(NameOf(model.DESTROY_EFFECT, value - 1, LargeExplosion));
    }

    [ClipEvent]
    public void ShowExploreString(string value)
    {
        if (m_EndEnemy.OrNull() is { } enemy)
            Battle.mgrEffect.ShowEffectEnemyBundle(value, enemy, Enemy.Limit, isCheck: false);
    }

    // These are for the boss on the field, even if another enemy is shown.
    [ClipEvent]
    public void SetBossEmission(float value) => Glow(Battle.mgrBoss.emgBoss.OrNull()?.shipModel, value);

    [ClipEvent]
    public void BossAni(string value) => Battle.mgrBoss.emgBoss.OrNull()?.shipModel.OrNull()?.PlayBody(value);

    /// <summary>Sets how fast time passes, down to 0.1.</summary>
    [ClipEvent]
    public void SetFPS(float value)
    {
        if (!Battle.is_Boss_CutScene && float.IsFinite(value))
            Time.Scale = Math.Max(value, 0.1f);
    }

    [ClipEvent]
    public void ReturnFPS() => Time.Scale = 1;

    /// <summary>Opens the result.</summary>
    [ClipEvent]
    public void ShowUI()
    {
        if (!Battle.mgrUI.uiresult.is_show)
            Battle.mgrUI.uiresult.Show(IsWon);
    }

    /// <summary>Plays the end that the stage has for a success.</summary>
    [ClipEvent]
    public void ShowChellegeEndingScene()
    {
        if (!IsPlayAni() || StageEnding is not { } ending)
            return;
        SetShow();
        strPlayAni = ending.V_SceneName;
        BringEnemy(ending.V_ModelName);
        ani.Play(strPlayAni);
    }

    /// <summary>Lets one node keep turning towards another: "SHIP01_CAMERA_2", where the last part is the speed.</summary>
    [ClipEvent]
    public void LookAt_LOOK_TARGET_SPEED(string value) => listLook.Add(value);

    protected static void Glow(ShipModel? model, float value) => model.OrNull()?.SetEngines(value);

    // Rows of the effect table: the explosions for models without their own.
    const int Explosion = 33;
    const int SmallExplosion = 101;
    const int LargeExplosion = 157;

    // The largest scale of a burning engine: some models are small and much enlarged.
    const float LargestFire = 5;

    void SetPlayerEmission(float value, int idx)
    {
        var model = players[idx].OrNull()?.shipModel.OrNull();
        Tween.Cancel(model?.obj);
        Glow(model, value);
    }

    static string NameOf(List<string> own, int index, int usual) =>
        own.ElementAtOrDefault(index) ?? Utility.GetEffectName(usual);

    /// <summary>Lets an engine burn that doesn't burn yet.</summary>
    static void BurstEngine(ShipModel? model)
    {
        if (model == null)
            return;
        // Two rounds, because a list would be garbage: the free places are counted, then one of them is drawn.
        int free = 0;
        foreach (var it in model.tranDamageEffect)
            free += IsFree(it) ? 1 : 0;
        if (free == 0)
            return;
        int chosen = PlayManager.Dice.Whole(0, free);
        foreach (var place in model.tranDamageEffect)
            if (IsFree(place) && chosen-- == 0)
            {
                // The larger the ship, the larger its engines.
                float size = MathF.Min(model.GetColTran().Scale.X, LargestFire) / place.Scale.X;
                Battle.mgrEffect.ShowEffectBundle(Battle.mgrEffect.EngineDamage, Vector3.Zero, size, Burn, place);
                return;
            }

        static bool IsFree(Node place) =>
            place != null && place.ChildCount == 0 && place.Get<Wound>() is not { Level: > 0 };
    }

    /// <summary>Lets an effect burn for good.</summary>
    static void Burn(float size, EffectObject? effect)
    {
        if (effect == null)
            return;
        effect.tran.ResetPose();
        effect.SetScale(size);
        effect.time_hide = -1;
        foreach (var it in effect.objs)
            it.SetActive(true);
    }

    /// <summary>Shows the first stages of the damage in all burning places; 0 puts them out.</summary>
    static void ShowDamage(ShipModel? model, int stages)
    {
        if (model == null)
            return;
        foreach (var place in model.tranDamageEffect)
        {
            if (place.OrNull()?.GetBelow<EffectObject>() is { } effect)
                for (int i = 0; i < effect.objs.Length; i++)
                    effect.objs[i].SetActive(i < stages);
            if (place.OrNull()?.Get<Wound>() is { Level: > 0 } smoke)
                smoke.Level = stages;
        }
    }

    /// <summary>Plays the explosion with which a part of the lead is torn off.</summary>
    /// <param name="index">The explosion among the model's own ones, from 0 on.</param>
    /// <param name="usual">The explosion for models that have none of their own, as a row of the effect table.</param>
    void TearOff(int index, Func<ShipModel, List<string>> effects, int usual)
    {
        if (players[0].OrNull() is not { } ship || ship.shipModel.OrNull() is not { } model)
            return;
        string key = NameOf(effects(model), index, usual);
        Battle.mgrEffect.ShowEffectBundle(key, model.GetColTran().Position, tranparent: ship.tranBody);
    }
}
