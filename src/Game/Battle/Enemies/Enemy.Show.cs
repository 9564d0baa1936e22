using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// How a free enemy of the pool becomes one of a wave.
public partial class Enemy
{
    /// <summary>Brings the enemy into the battle.</summary>
    /// <param name="isSet">Whether the enemy is only put in its place, as the stage editor needs it.</param>
    public void Show(ENEMY_DATA value, SHOW_ENEMY_DATA valueshow, bool isSet)
    {
        ResetForReuse();
        TakeRow(value, valueshow);
        shipModel!.mother.OrNull()?.Init();
        TakeTargets();
        SetAllRotation();
        ScaleFigures();
        // The marker shows hull and shield, which are final now.
        BindMarker();
        ApplyPaint();
        InitRotation();
        TakeSpeeds();
        RefreshCube();
        SetPoint();
        rot_body_point = tranBody.Rotation;
        bool fliesByItself = valueshow.mohter_index == 0 || JoinMother();
        if (!fliesByItself)
            return;
        act_index = 0;
        data.move_speed = FirstSpeed;
        obj.SetActive(true);
        SetHeadTarget();
        // ChangeAction sets the act, and WaitForTurn puts the wait before it.
        isTurnToCome = !isSet && valueshow.enemy_show_delay > 0 && !IsWeapon;
        ChangeAction(ACT.INTRO);
        if (isSet)
            return;
        if (isTurnToCome)
            WaitForTurn(valueshow.enemy_show_delay);
        PrepareToFight();
        PlayIntroMotion();
        if (value.IsItem)
            PlaceItem();
        SetTargetPlayer();
        org_col_vec3 = shipModel.GetColOrgPosition();
        if (value.IsItem || valueshow.act_type == ACT_TYPE.Item)
            PlayManager.ins.mgrWave.AddItem(this);
        else
            PlayManager.ins.mgrStage.CheckClearMissionEnemy(this);
    }

    /// <summary>Resets all guns.</summary>
    public void InitShot()
    {
        double now = GetTime();
        foreach (var gun in shotData)
            gun.Init(now);
    }

    /// <summary>Opens the wings as the enemy comes.</summary>
    public void PlayIntroMotion()
    {
        // The animation has begun anew, with closed wings.
        m_isWingOpen = false;
        SetWings(isOpen: true, isSeen: false);
    }

    /// <summary>Gives the model and its collision sphere the size of the row.</summary>
    public void SetSize()
    {
        tranBody.LocalScale = new Vector3(Size > 0 ? Size : 1);
        var model = shipModel!;
        if (model.col_sphere != null)
            model.col_sphere.Radius = org_col_radius * BallSize;
        ChooseShape();
        // Every shot that is aimed at a place strikes it, even where the shape of the ship is open.
        foreach (var place in listMultiTarget)
            place.shipModel!.col_sphere!.Radius = TargetRadius / tranBody.LocalScale.X;
        bool isTop = ShipModelInterface.IsTopView && model.col_TopView_sphere != null;
        widthCol = (isTop ? org_col_topview_radius : org_col_radius * BallSize) * model.GetColTran().Scale.X;
    }

    /// <summary>The speed with which an enemy appears, before it takes that of its act.</summary>
    const float FirstSpeed = 10;

    /// <summary>The HitAndCrashType of enemies that neither shots nor ships meet.</summary>
    internal const int Untouchable = 3;

    /// <summary>The radius of a place to aim at on a large ship, in the world.</summary>
    const float TargetRadius = 12;

    /// <summary>The factor on the collision sphere of the model, by which effects are sized.</summary>
    const float BallSize = 1.3f;

    /// <summary>Whether the enemy is about to wait for its turn. It jumps in only then, with its light.</summary>
    bool isTurnToCome;

    /// <summary>Gives the enemy its size, its guns and its rules. Carried fighters get theirs when they are dropped.</summary>
    void PrepareToFight()
    {
        SetSize();
        ShowEngines();
        TakeWeapons();
        InitShot();
        InitAI();
        // A part that can't be damaged has no collider. InitAI has set whether it can.
        SwitchCollider();
        HideWreck();
    }

    /// <summary>Resets all that the last enemy of this object has left.</summary>
    void ResetForReuse()
    {
        CancelCalls();
        ResetBuffFontData();
        // The object may have been an item that was taken while it slid, or while the lead drew it.
        var model = shipModel!.tran;
        Tween.Cancel(model);
        tranBody.LocalPosition = model.LocalPosition = default;
        ResetState();
        ResetFlight();
        ResetRelations();
    }

    void ResetState()
    {
        is_ai = is_hide_delay = isCredited = is_create_item = IsWreck = m_IsAniHIde = false;
        m_IsShettleDrop = m_IsShettleDropItem = m_HushveilState = m_HushveilOuttro = false;
        m_IsEnginSoundCreate = is_intro = Is_Move = m_isWingOpen = false;
        m_IsItemShipModelMove = m_IsItemOrgSpeedDownTime = m_IsRotHold = false;
        idx_item_drop = 0;
        m_AILookTypeState = 0;
        normal_type_edit = -1;
        m_CrowdControlReleaseSpeed = 0;
        m_CrowdControlDelay = 0;
    }

    void ResetFlight()
    {
        flown = ahead = default;
        loop_cnt = 0;
        wingmainAttak_dir = -1;
        rot_lock_body = Quaternion.Identity;
        // The times of the acts.
        out_time = -1;
        is_out_hide = false;
        delay_end_time = 0;
        show_wave = 0;
        // The path.
        speed_rate = 1;
        point_rot = 0;
        min_point_distance = dis_before_point = point_distance = -1;
        // Stops.
        time_stop = 0;
        stop_index = -1;
        time_stop_next = -1;
        stop_wave = false;
        // Where a point of the path has made the body look.
        vec_point_look = default;
        vec_point_look_type = 0;
        time_look = 0;
        time_next_look = 0;
    }

    /// <summary>Forgets all other ships that the last enemy had to do with.</summary>
    void ResetRelations()
    {
        objKillPlayer = null;
        m_TargetPlayer = null;
        m_Target = null;
        m_CallAgentId = -1;
        listWeapon.Clear();
        is_mother_fighter = false;
        enemy_mother = null;
        target_mother = null;
    }

    void TakeRow(ENEMY_DATA row, SHOW_ENEMY_DATA wave)
    {
        data_enemy = row;
        show_data = wave;
        data_air = row;
        ENEMY_ID = row.id;
        WAVE_ID = wave.id;
        CalledAt = PlayManager.ins.mgrTime.GetTime();
        data.CopyToAirData(row);
        // An enemy without a hull could never be destroyed, and its wave would never end.
        if (data.hpmax <= 0)
            data.hp = data.hpmax = 1;
        wingmanAttack_Time = row.wingmanAttack_Time;
        wingmanAttack_DPS = row.wingmanAttack_DPS;
        vimra_point = row.vimra_point;
        score_point = row.score_point;
        if (!m_IsChangeDropItems)
            m_DropItems = row.ItemDropGroup;
        start_pos = row.start_pos + wave.enemy_dir_z;
        float depth = row.IsItem ? wave.f : wave.enemy_dir_z;
        enemy_dir = new Vector3(wave.enemy_dir_x, wave.enemy_dir_y, depth);
    }

    void ApplyPaint()
    {
        if (PLAY_DATA.ins.dataShipDecal.dic.TryGetValue(data_enemy!.Decal_texture, out var paint))
            shipModel!.SetMaterial(paint.ShipDecal);
        else
            PlayManager.ins.mgrEnemy.SetDefautMat(shipModel!, shipModel!.str_name);
        shipModel!.MakeWhole();
        shipModel.tran.LocalRotation = data_enemy.look_type == FliesTailFirst ? backwards : Quaternion.Identity;
    }

    void TakeSpeeds()
    {
        var row = data_enemy!;
        return_speed = row.return_speed;
        outro_speed = row.outtro_speed;
        intro_speed = intro_org_speed = row.intro_speed;
        battle_speed = battle_org_speed = show_data!.move_speed != 0 ? show_data.move_speed : row.move_speed;
        far_speed = row.move_speed_far;
        near_speed = row.move_speed_near;
        rot_speed = TurnRate;
    }

    void WaitForTurn(float seconds)
    {
        actType = ACT.WAIT;
        isTurnToCome = false;
        delay_end_time = GetTime() + seconds;
        SetActiveBody(false);
        // Until the enemy flies, its sign and its arrow would show where the last life of the object ended.
        if (uiHP.OrNull() is not { } marker)
            return;
        marker.objParent.SetActive(false);
        marker.point.Hide();
    }

    /// <summary>Switches the collision sphere on, unless the enemy's row forbids hits or the part is closed.</summary>
    void SwitchCollider() =>
        shipModel!.GetColTran().SetActive(data_enemy!.HitAndCrashType != Untouchable && (!IsWeapon || is_damage_doing));

    /// <summary>The scale of the model, from the row that the model belongs to.</summary>
    float Size => (ModelRow ?? data_enemy)!.size;

    void ShowEngines()
    {
        shipModel!.SetParticleSize(1);
        bool isOn = data_enemy!.Grade != 0 || PLAY_DATA.ins.IsOn(PLAY_DATA.OP_KEY.IS_SHOW_ENEMY_PARTICLE);
        foreach (var it in shipModel.particles)
            it.SetActive(isOn);
    }

    void TakeWeapons()
    {
        shotData[0].data = SkillOf(data_enemy!.normal_skill);
        shotData[1].data = SkillOf(data_enemy.skill1);
        shotData[2].data = SkillOf(data_enemy.skill2);

        static SKILL_DATA? SkillOf(int id) => PLAY_DATA.ins.dataSkill.dic.GetValueOrDefault(id);
    }

    /// <summary>Puts an item in the field at once, drifting towards the player.</summary>
    void PlaceItem()
    {
        ChangeAction(ACT.BATTLE);
        Tween.Cancel(objBody);
        tranBody.LocalPosition = default;
        tranBody.LocalRotation = Quaternion.Identity;
        tran.LocalPosition = enemy_dir;
        if (PlayManager.ins.player.OrNull() is { } lead)
            tran.LookAt(ToWorld(lead.tran.LocalPosition with { X = tran.LocalPosition.X }));
        widthCol = org_col_radius * tranBody.LocalScale.X;
        if (shipModel!.col_sphere != null)
            shipModel.col_sphere.Radius = widthCol;
    }

    void HideWreck()
    {
        if (shipModel!.tranBroken.OrNull() is not { } wreck)
            return;
        wreck.SetParent(shipModel.tran);
        wreck.SetActive(false);
    }
}
