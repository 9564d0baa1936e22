using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.STAGE_CLEAR_MISSION_DATA_LIST;

namespace Vimra.Game;

// The end of an enemy, from its explosion until it is gone.
public partial class Enemy
{
    /// <summary>Shows the explosions of the model, or the usual one.</summary>
    public void SetCreateBombEffect()
    {
        var model = shipModel!;
        if (Choose(model.DESTROY_EFFECT2, model.DESTROY_RATE2) is { } second)
            PlayManager.ins.mgrEffect.ShowEffectEnemyBundle(second, this);
        if (Choose(model.DESTROY_EFFECT, model.DESTROY_RATE) is { } first)
            PlayManager.ins.mgrEffect.ShowEffectEnemyBundle(
                first,
                this,
                static (enemy, it) =>
                {
                    if (it == null)
                        enemy.ShowUsualExplosion();
                }
            );
        else
            ShowUsualExplosion();
    }

    /// <summary>Hides the model. The explosion may last a little longer.</summary>
    public void CallHide()
    {
        HideChildEffect();
        RemoveParts();
        var model = shipModel!;
        if (!TryLeaveWreck())
            Unbind();
        model.obj.SetActive(false);
        if (model.DESTROY_DELAY == 0)
            CallDelayHide();
        else
            After(model.DESTROY_DELAY2 == 0 ? 2 : model.DESTROY_DELAY2, CallDelayHide);
    }

    /// <summary>Counts the enemy as destroyed, drops its items and hides it.</summary>
    public void CallDelayHide()
    {
        if (actType != ACT.NONE && idx_item_drop == 0)
            CountEnd();
        Is_Move = false;
        if (!is_create_item)
        {
            is_create_item = true;
            PLAY_DATA.ins.dataItemDrop.CreateItem(m_DropItems, ENEMY_ID, this, objKillPlayer.OrNull());
        }
        is_hide_delay = false;
        Hide02();
        shipModel!.obj.SetActive(true);
    }

    /// <summary>Builds the wreck beforehand, if parts of this kind have left one before.</summary>
    public void PrepareWreck()
    {
        if (wrecked.Contains(Name) && shipModel!.tranBroken.OrNull() is { } wreck)
            MakeWreck(wreck);
    }

    /// <summary>Whether only a wreck is left. It stays attached to its carrier, can't be hit, and no wave waits for it.</summary>
    internal bool IsWreck { get; private set; }

    const string Wreck = "players/wreck";

    // The usual explosions: of bosses and their parts, and of others.
    const int GreatExplosion = 38;
    const int Explosion = 34;

    // The largest scale of such an explosion in the world, however much the enemy is enlarged.
    const float LargestPart = 0.8f;
    internal const float LargestGreat = 2;

    static readonly HashSet<string> wrecked = [];

    void ShowUsualExplosion()
    {
        bool isPart = enemy_mother != null;
        bool isGreat = data_enemy!.Grade == ENEMY_DATA.Great;
        var effects = PlayManager.ins.mgrEffect;
        if (data_enemy.IsItem)
            effects.ShowEffectEnemyBundle(EffectManager.PickedUp, this);
        else if (!isPart && !isGreat)
            effects.ShowEffectEnemyBundle(Utility.GetEffectName(Explosion), this);
        else
            effects.ShowEffectEnemyBundle(Utility.GetEffectName(GreatExplosion), this, Limit);
    }

    /// <summary>
    /// Keeps explosions from growing with small models that are much enlarged: while a fall is shown, they would fill the picture
    /// with one white flash after the other.
    /// </summary>
    internal static void Limit(Enemy enemy, EffectObject? explosion)
    {
        if (explosion == null)
            return;
        float size = enemy.data_enemy!.Grade == ENEMY_DATA.Great ? LargestGreat : LargestPart;
        if (PlayManager.ins.mgrIntro.endAni.OrNull() is { } show && show.m_EndEnemy == enemy)
            size = LargestGreat * show.StepBack;
        // The explosion may be attached to the enemy, and be enlarged with it.
        explosion.tran.LocalScale *= MathF.Min(1, size / explosion.tran.Scale.X);
    }

    /// <summary>Chooses one of several names by their weights, or any if there are no weights.</summary>
    static string? Choose(List<string> names, int[] weights)
    {
        if (names.Count == 0)
            return null;
        int sum = 0;
        if (weights.Length > 1)
            foreach (int weight in weights)
                sum += Math.Max(0, weight);
        if (sum == 0)
            return names[PlayManager.Dice.Whole(0, names.Count)];
        int left = PlayManager.Dice.Whole(0, sum);
        int at = 0;
        while ((left -= Math.Max(0, weights[at])) >= 0)
            at++;
        return at < names.Count ? names[at] : null;
    }

    /// <summary>Leaves a burning wreck where a part was shot off a larger ship. Returns false if there is none.</summary>
    bool TryLeaveWreck()
    {
        if (
            !IsWeapon
            || !IsOnField
            || enemy_mother.OrNull() is not { IsOnField: true }
            || shipModel!.tranBroken.OrNull() is not { } wreck
        )
            return false;
        if (wreck.ChildCount == 0)
            MakeWreck(wreck);
        IsWreck = true;
        EndSoundsAndMarks();
        PutOn(tran, wreck);
        // The wreck stands before the hull, where it is seen.
        wreck.Position = shipModel.GetColTran().Position - new Vector3(0, 0, 2 * widthCol);
        wreck.LocalScale = tranBody.LocalScale;
        SetActiveBody(false);
        wreck.SetActive(true);
        is_attack_doing = is_target_doing = is_damage_doing = false;
        return true;
    }

    void MakeWreck(Node below)
    {
        wrecked.Add(Name);
        Template.Make(Wreck, below);
        foreach (var it in below.GetAllBelow<Particles>())
            it.Prepare();
    }

    /// <summary>Counts the destroyed enemy for missions and for the result.</summary>
    void CountEnd()
    {
        var battle = PlayManager.ins;
        string key = Utility.Interned($"{ENEMY_ID}");
        battle.DestroyList[key] = battle.DestroyList.GetValueOrDefault(key) + 1;
        if (show_data!.act_type == ACT_TYPE.Item || data_enemy!.IsItem)
            return;
        battle.m_DestroyTotalCount++;
        if (objKillPlayer != this)
        {
            battle.mgrStage.ClearMissionCheck(ClearType.DESTROY_ENEMY);
            battle.mgrStage.MissionCountCheck(QUEST_DATA_LIST.CODE.EnemyKill);
        }
        if (m_MissionCheckType != ClearTypeCheck.ENEMY_DESTROY_AND_EVADE)
            return;
        battle.mgrStage.ClearMissionCheck(ClearType.DESTROY_AND_EVADE);
        m_MissionCheckType = default;
    }
}
