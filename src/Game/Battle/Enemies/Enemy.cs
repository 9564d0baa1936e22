using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// An object of the other side: a fighter, a large ship or one of its guns, a carried fighter, but also a volunteer on the
/// player's side, or an item. The pool of <see cref="EnemyManager"/> keeps it for the whole battle, and uses it again
/// and again: fields that one life changes belong into <see cref="ResetForReuse"/>.
/// </summary>
[Pooled]
public partial class Enemy : EnemyAI
{
    /// <summary>The model of a place to aim at on a large ship. Such places are enemies, too.</summary>
    public const string MultiTarget = EnemyManager.MULTIGARGET;

    /// <summary>The id of the enemy's row.</summary>
    public int ENEMY_ID;

    /// <summary>The id of the row that has brought the enemy with its wave.</summary>
    public int WAVE_ID;

    /// <summary>When that row was carried out, by the battle's clock.</summary>
    public double CalledAt { get; private set; }

    /// <summary>The enemy's place in the battle, as its wave gives it. The enemy's paths begin there.</summary>
    public Vector3 enemy_dir;

    /// <summary>
    /// The depth of that place. It can differ from that of enemy_dir, as the enemy's own row adds something to it.
    /// </summary>
    public float start_pos;

    /// <summary>The target, if that is one of the player's ships.</summary>
    [NotCopied]
    public Player? m_TargetPlayer;

    /// <summary>The id of the enemy that called this one; -1 for none.</summary>
    public int m_CallAgentId = -1;

    /// <summary>The mission that counts this enemy when it gets past the squad.</summary>
    public STAGE_CLEAR_MISSION_DATA_LIST.ClearTypeCheck m_MissionCheckType;

    /// <summary>The row of the enemy whose model this one wears; null for its own.</summary>
    [NotCopied]
    public ENEMY_DATA? ModelRow;

    /// <summary>The radius of the collision sphere, as the model was built.</summary>
    public float org_col_radius;

    /// <summary>The radius of the collision sphere for the view from above, as the model was built.</summary>
    public float org_col_topview_radius;

    /// <summary>The place of the collision sphere in the model, wherever the view from above has moved it.</summary>
    public Vector3 org_col_vec3;

    /// <summary>Prepares the enemy. Called once, when its model has been built.</summary>
    public override void Init()
    {
        base.Init();
        objAct = objBody;
        tranAct = tranBody;
        var model = shipModel!;
        org_col_radius = model.col_sphere.OrNull()?.Radius ?? 0;
        org_col_topview_radius = model.col_TopView_sphere.OrNull()?.Radius ?? 0;
        org_col_vec3 = model.GetColTran().LocalPosition;
        BuildHull(model);
        model.obj.SetActive(true);
        data = new FIELD_SHIP_AIR_DATA();
        // A place to aim at (MultiTarget) has no model.
        model.tranModel.OrNull()?.SetLayers(Layers.Number(BackgroundSpace.LitApart));
        foreach (var ball in (ReadOnlySpan<Node?>)[model.tranColSphere, model.tranTopViewColSphere])
            if (ball != null)
            {
                ball.Name = "enemy_crash";
                ball.Tag = Utility.ENEMY;
                ball.Layer = Layers.Number("COL_ENEMY_CRASH");
            }
        shotData = [.. Enumerable.Range(0, 3).Select(static gun => new SHOT_DATA { skillindex = (byte)gun })];
        mountHeights = [.. model.tranWeapon.Select(static it => it.LocalPosition.Y)];
        // Enemies have no flames.
        foreach (var it in model.throttles)
            World.Destroy(it.Node);
        model.throttles = [];
    }

    /// <summary>Whether the body is shown in the field.</summary>
    public bool IsOnField => objBody.IsShown;

    public override int GetLoopCnt() => loop_cnt;

    /// <summary>Whether enemy_mother is in the field and alive; true if there is none.</summary>
    public bool CheckMotherActive() =>
        enemy_mother.OrNull() is not { } mother || mother.IsOnField && mother.data.hp > 0;

    /// <summary>Shows the model, unless the developers' options hide all of them.</summary>
    public void RefreshCube() => shipModel!.obj.SetActive(!PLAY_DATA.ins.IsOn(PLAY_DATA.OP_KEY.ENEMY_CUBE_IS));

    public void SetActiveBody(bool value) => objBody.SetActive(value);
}
