using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// Effects on enemies: in their size, and attached to them if they last.
public partial class EffectManager
{
    /// <summary>Shows an effect on an enemy, in the enemy's size.</summary>
    /// <param name="result">Called in any case, with null if there is no such effect.</param>
    /// <param name="isCheck">
    /// Whether no new effect is made after the end of the battle. One that was asked for in time may still come then.
    /// </param>
    public void ShowEffectEnemyBundle(
        string strKey,
        Enemy value,
        Action<Enemy, EffectObject?>? result = null,
        bool isCheck = true
    )
    {
        if (Find(strKey, isOnEnemy: true) is { } pool)
        {
            var shown = PlaceOn(pool, value, isForced: !isCheck);
            result?.Invoke(value, shown);
        }
        else if (isCheck && m_AllHide)
            result?.Invoke(value, null);
        else
            Fetch(strKey, value, result);
    }

    /// <summary>Shows an effect on an enemy at once, even after the end of the battle; null if its file isn't there.</summary>
    public EffectObject? ShowEffectEnemy(string strKey, Enemy value) =>
        Find(strKey, isOnEnemy: true) is { } pool ? PlaceOn(pool, value, isForced: true) : null;

    // The largest radius of a blast: in radii of the ship, and as a share of the distance from the camera.
    const float MostOfShip = 3.5f;
    const float MostOfView = 0.09f;

    /// <summary>The place of an effect on an enemy. For an item that is picked up, this is the lead.</summary>
    static Vector3 PlaceOf(Enemy enemy) =>
        enemy is { data_enemy.IsItem: true, show_data.act_type: ACT_TYPE.Item }
            ? PlayManager.ins.player!.tran.Position
            : enemy.GetColTarget();

    /// <summary>Loads an effect, then shows it on the enemy, or where the enemy was.</summary>
    void Fetch(string key, Enemy enemy, Action<Enemy, EffectObject?>? result)
    {
        // The enemy may be gone when the effect comes.
        var place = PlaceOf(enemy);
        var size = enemy.tranBody.LocalScale;
        Fetch(
            key,
            () =>
            {
                var shown = enemy.IsShown ? ShowEffectEnemy(key, enemy) : ShowEffect(key, place);
                if (shown != null && !enemy.IsShown)
                    shown.tran.LocalScale *= size;
                result?.Invoke(enemy, shown);
            }
        );
    }

    /// <summary>Shows a free effect on an enemy, in its size.</summary>
    /// <param name="isForced">Whether the effect is made even after the end of the battle.</param>
    EffectObject? PlaceOn(TemplatePool<EffectObject> pool, Enemy enemy, bool isForced)
    {
        var it = Place(pool, PlaceOf(enemy), parent: null, enemy.tranBody, isForced);
        if (it == null)
            return null;
        it.enemy = enemy;
        it.tran.LocalScale *= SizeOn(enemy, it);
        var mother = enemy.enemy_mother.OrNull();
        if (it.IS_MOVE_ING)
        {
            it.move_speed = (mother ?? enemy).data.move_speed;
            it.tran.Rotation = (mother ?? enemy).tran.Rotation;
        }
        // Effects that last go along with the enemy, and so do those on parts of the largest ones.
        if (it.IsEndless || mother?.data_enemy?.Grade == ENEMY_DATA.Greatest || IsDefended(enemy))
        {
            it.SetParent(enemy.shipModel.OrNull()?.tranModel.OrNull() ?? enemy.tranBody);
            it.tran.LocalRotation = Quaternion.Identity;
            enemy.childEffects.Add(it.tran);
        }
        return it;
    }

    /// <summary>
    /// The scale of an effect: that of the enemy. But a blast must not dwarf its ship, nor hide the field when it is close to the
    /// camera.
    /// </summary>
    static float SizeOn(Enemy enemy, EffectObject it)
    {
        float size = enemy.tranBody.LocalScale.X;
        if (it.IsEndless || it.m_EffctSize <= 0 || enemy.data_enemy is null or { IsGreat: true })
            return size;
        float away = Vector3.Distance(enemy.tran.Position, PlayManager.ins.mgrCam.camStage.Node.Position);
        float most = MathF.Min(enemy.widthCol * MostOfShip, away * MostOfView);
        return MathF.Min(size, most / it.m_EffctSize);
    }

    /// <summary>Whether the enemy is the defended ship that is shown at the end of a battle.</summary>
    static bool IsDefended(Enemy enemy) =>
        PlayManager.ins.mgrIntro.endAni.OrNull()?.tranDefenceShip.OrNull() is { } place && enemy.tran.Parent == place;
}
