using Vimra.Engine;

namespace Vimra.Game;

// The player's squad: three leads, their wingmen and a companion.
public sealed partial class StageManager
{
    // The position of the companion, after those of the three leads.
    internal const int FriendPosition = CDefine.MaxSquadron;

    /// <summary>The passive buffs that make the ships of this sortie stronger.</summary>
    public SquadPassives Passives { get; private set; } = new();

    /// <summary>Whether another player's ship may be called in this stage.</summary>
    public static bool TakesCompanion =>
        Data.DATA_STAGE is STAGE_DATA { Is_Friend: 1 } or BATTLE_RECORD_STAGE_DATA { Is_Friend: 1 };

    /// <summary>Brings all ships of the player's side into the battle, with their figures.</summary>
    public void InitPlayer()
    {
        // The usual strength of the enemies, for stages that don't say how strong an account should be.
        SetLOD(UsualLOD);
        RemoveWingmen();
        Battle.list_player = new Player?[CDefine.MaxSquadron];
        Battle.list_squad = new Player?[PlayManager.Wingmen];
        BattleRules.Now.BuildSquad(this);
        PrepareLights();
    }

    /// <summary>Makes the enemies stronger or weaker.</summary>
    /// <param name="value">A value of <see cref="LOD"/>, from 1 for the weakest enemies to 5.</param>
    public void SetLOD(int value)
    {
        LOD = value;
        (enemy_power, Data.STAGE_STATE, Data.STAGE_AP_HP) = value switch
        {
            5 => (ENEMY_POWER.UP2, Share("EnemyPowerUp2"), Share("EnemyHPUp2")),
            4 => (ENEMY_POWER.UP, Share("EnemyPowerUp"), Share("EnemyHPUp")),
            UsualLOD => (ENEMY_POWER.NORMAL, 0f, 0f),
            2 => (ENEMY_POWER.DOWN, -Share("EnemyPowerDown"), -Share("EnemyHPDown")),
            _ => (ENEMY_POWER.DOWN2, -Share("EnemyPowerDown2"), -Share("EnemyHPDown2")),
        };

        static float Share(string systemValue) => Data.dataSystem.GetShare(systemValue, 0);
    }

    /// <summary>Builds the squad of a test flight without an account: the ships that the developer has chosen.</summary>
    internal void BuildTestFlight()
    {
        var chosen = UIOption.FirstSet;
        for (int place = 0; place < Battle.list_player.Length; place++)
        {
            int ship = chosen.TryGetValue($"TOOL_SEL_{place}", out float wanted) ? (int)MathF.Round(wanted) : 0;
            if (Data.dataShip.list.ElementAtOrDefault(ship) is not { } row)
                continue;
            Data.PLAY_SHIP[place] = row.id;
            BuildPlain(place, row, id: 0);
        }
    }

    /// <summary>Builds a lead with the figures that are the same for every ship.</summary>
    /// <param name="id">The account's ship whose paint the lead wears; 0 for none.</param>
    internal void BuildPlain(int place, SHIP_DATA row, int id)
    {
        if (ShipsPrefabs.SetPlayer(row.model, id, isdecal: true).OrNull() is not { } ship)
            return;
        Battle.list_player[place] = ship;
        InitModel(ship, place);
        ship.SetData(row, isSquard: false);
        SetPlainData(ship);
        ship.SetActive(Battle.player == null);
        if (Battle.player == null)
            Battle.player = ship;
    }

    /// <summary>
    /// Builds the squad that the player has chosen, with all that strengthens it. The order of the steps matters.
    /// </summary>
    internal void BuildSortie()
    {
        SumUpAccount();
        Passives = new();
        Battle.player = null;
        for (int place = 0; place < Battle.list_player.Length; place++)
            BuildLeader(place);
        ChooseLOD();
        BuildEventShip();
        BuildFriend();
        for (int slot = 0; slot < Battle.list_squad.Length; slot++)
            BuildWingman(slot);
        // All ships are there now, so that they can strengthen each other.
        Passives.Strengthen();
        AddEraBonus();
        for (int place = 0; place < Battle.list_player.Length; place++)
            JoinHulls(place);
        RestoreDamage();
    }

    const int UsualLOD = 3;

    /// <summary>Prepares the shields of the leads and the rim lights of the squad, so that no fight waits for them.</summary>
    static void PrepareLights()
    {
        foreach (var ship in Battle.list_player.Concat(Battle.list_squad))
            ship.OrNull()?.shipModel.OrNull()?.m_ArcwingFXFresnel.Prepare();
        foreach (var ship in Battle.list_player)
            if (ship.OrNull() is { data.shieldmax: > 0 } lead)
                lead.shipModel.OrNull()?.EffectShield.OrNull()?.Init();
    }

    static void RemoveWingmen()
    {
        foreach (var it in Battle.list_squad)
            if (it != null)
                World.Destroy(it.Node);
    }

    /// <summary>Gives a ship the same figures as all others, for flights in which accounts don't count.</summary>
    void SetPlainData(Player ship)
    {
        ship.data.power = 100;
        ship.data.hp = ship.data.hpmax = 100;
        ship.data.shield = ship.data.shieldmax = 100;
        ship.data.vimramax = 3000;
        ship.skillLevel.dic.Clear();
        SetPlayerShip(ship);
    }

    /// <summary>Compares the strength of the account with what the stage asks for.</summary>
    void ChooseLOD()
    {
        if (
            !HasTotalAP
            || Data.DATA_STAGE is not { } stage
            || NetworkManager.ins is not { } hub
            || Battle.player == null
        )
            return;
        int strength = hub.userData.BoardData.GetScore(BoardType.AP, Battle.player.data_ship.type_side);
        SetLOD(Utility.GetLOD(stage.RecommentAP, strength));
    }

    /// <summary>Gives the leads the hulls and shields with which the last stage of a league run has left them.</summary>
    static void RestoreDamage()
    {
        if (BattleRules.Now.LastRun is not { } run)
            return;
        foreach (var ship in Battle.list_player)
            if (ship != null && run.ShipList.TryGetValue($"{ship.data_ship.id}", out var left))
            {
                ship.data.hp = left.hp;
                ship.data.shield = left.shield;
            }
    }

    void BuildLeader(int place)
    {
        var story = Data.DATA_STAGE as EPIC_STAGE_DATA;
        if (
            Data.STAGE_ID == -1 && !BattleRules.Now.IsRun
            || !Data.dataShip.dic.TryGetValue(Data.PLAY_SHIP[place], out var row)
        )
            return;
        if (ShipsPrefabs.SetPlayer(row.model, row.id, isdecal: true).OrNull() is not { } ship)
            return;
        Battle.list_player[place] = ship;
        var record = story is null ? RecordOf(row) : Lent(row, story.LevelsAt(place));
        InitModel(ship, place);
        Battle.AddPlayer(ship, row.id);
        ship.SetData(row, isSquard: false);
        SetPlayerShipData(ship, row, record);
        Passives.AddFrom(ship, row, record, place);
        SpeedUp(ship, row, record.Level);
        if (Battle.player == null && IsFitToFly(row))
            Battle.player = ship;
        ship.SetActive(ship == Battle.player);
    }

    /// <summary>Whether a ship can fly. In the league, a ship that was lost stays lost.</summary>
    static bool IsFitToFly(SHIP_DATA row) =>
        BattleRules.Now.LastRun is not { } run || run.ShipList.GetValueOrDefault($"{row.id}") is { hp: >= 1 };

    /// <summary>The account's ship, or one at its first level.</summary>
    static P_ShipData RecordOf(SHIP_DATA row) =>
        NetworkManager.ins?.userData.FindShip(row.id) ?? Lent(row, new(1, 1, 1));

    /// <summary>A record for a ship that the account doesn't have, such as one that a story lends.</summary>
    static P_ShipData Lent(SHIP_DATA row, LentLevels levels) =>
        new()
        {
            RecordID = $"{row.id}",
            GroupID = row.ShipGroupId,
            Level = levels.Level,
            SkillList = new(
                Data.dataShipSkill.SkillsOf(row.ShipGroupId)
                    .DistinctBy(static it => it.SkillId)
                    .Select(it => KeyValuePair.Create($"{it.SkillId}", levels.Skills))
            ),
            Parts =
            [
                .. Enumerable.Repeat(
                    levels.Parts,
                    Data.dataShipParts.m_Dic.GetValueOrDefault(row.ShipGroupId)?.Count ?? 0
                ),
            ],
        };

    /// <summary>Lets ships of higher levels shoot faster.</summary>
    static void SpeedUp(Player ship, SHIP_DATA row, int level)
    {
        float[] shares = [LevelOf(level).Beam_DelayDownPer, row.skill1_DelayDownPer, row.skill2_DelayDownPer];
        for (int i = 0; i < Math.Min(shares.Length, ship.shotData.Count); i++)
            ship.shotData[i].shot_delayDownPer = shares[i];
    }

    /// <summary>Builds the ship that flies along in the films of a story. It has no figures of its own.</summary>
    void BuildEventShip()
    {
        if (
            Battle.playerEvent != null
            || Data.DATA_STAGE is not EPIC_STAGE_DATA
            || !Data.dataShip.dic.TryGetValue(Data.PLAY_EVENT_SHIP, out var row)
        )
            return;
        if (ShipsPrefabs.SetSummonPlayer(row.model, row.id, isFriend: false).OrNull() is not { } ship)
            return;
        Battle.playerEvent = ship;
        InitModel(ship, 0);
        ship.SetData(new SHIP_DATA(), AIR_DATA.PLAYER_TYPE.Null);
        ship.SetActive(false);
    }

    /// <summary>Builds the companion: another player's flagship, or a ship that nobody has sent.</summary>
    void BuildFriend()
    {
        if (
            !PlayMode.Now.HasCompanion
            || Data.COMMON_STAGE_DATA is null
            || !Data.dataShip.dic.TryGetValue(Data.PLAY_FRIEND_SHIP, out var row)
        )
            return;
        if (ShipsPrefabs.SetSummonPlayer(row.model, row.id, isFriend: true).OrNull() is not { } ship)
            return;
        Battle.playerFriend = ship;
        InitModel(ship, FriendPosition);
        ship.SetData(row, AIR_DATA.PLAYER_TYPE.Friend);
        if (Data.m_PlayFriendData?.UserData?.FlagShip is { } flagship)
        {
            Passives.AddFrom(ship, row, new P_ShipData { SkillList = flagship.SkillList }, FriendPosition);
            SetFriendData(ship, row, flagship.AP);
            SpeedUp(ship, row, flagship.Level);
        }
        else
        {
            var it = ship.data;
            it.power += total_power;
            it.shield = it.shieldmax += total_shield;
            it.hp = it.hpmax += total_hp;
            SpeedUp(ship, row, 1);
        }
        SetPlayerShip(ship);
        ship.SetActive(false);
    }

    /// <summary>Sets the figures of another player's ship. Its whole strength is added to each of them.</summary>
    void SetFriendData(Player ship, SHIP_DATA row, float strength)
    {
        var it = ship.data;
        it.power = row.Rate_ap_power_apply * rate_power + strength;
        it.shield = it.shieldmax = row.Rate_ap_shield_apply * rate_shield + strength;
        it.hp = it.hpmax = row.Rate_ap_HP_apply * rate_hp + strength;
    }

    /// <param name="slot">The place among all wingmen, from 0. Two belong to each lead.</param>
    void BuildWingman(int slot)
    {
        if (
            Battle.list_player[slot / 2].OrNull() is not { } lead
            || !Data.dataShip.dic.TryGetValue(Data.PLAY_WING[slot], out var row)
        )
            return;
        if (ShipsPrefabs.SetPlayer(row.model, row.id, isdecal: true).OrNull() is not { } ship)
            return;
        Battle.list_squad[slot] = ship;
        var record = RecordOf(row);
        int place = slot + SquadPassives.FirstWingmanPassive;
        InitModel(ship, slot + Player.FirstWingman);
        TakeWeapons(ship, row, record, lead);
        SetPlayerShipData(ship, row, record);
        if (HasTotalAP && row.Rate_ap_shield_apply == 0)
        {
            ship.data.hp = ship.data.hpmax += ship.data.shieldmax;
            ship.data.shield = ship.data.shieldmax = 0;
        }
        Passives.AddFrom(ship, row, record, place);
        ship.SetActive(false);
        ship.SetOptionData();
    }

    /// <summary>
    /// Gives a wingman its weapons. Where all ships of the account count, it shoots as fast as its lead, with the weapons that it
    /// had at the lead's grade.
    /// </summary>
    static void TakeWeapons(Player ship, SHIP_DATA row, P_ShipData record, Player lead)
    {
        var atGrade =
            HasTotalAP && lead.data_ship.Grade >= row.Grade
                ? Data.dataShip.GetGrupGradeData(row.ShipGroupId, lead.data_ship.Grade)
                : null;
        ship.SetData(row, atGrade is not null);
        if (atGrade is not null)
            ship.SetSquadShot(atGrade);
        if (!HasTotalAP)
            SpeedUp(ship, row, record.Level);
        else
            for (int i = 0; i < Math.Min(ship.shotData.Count, lead.shotData.Count); i++)
                ship.shotData[i].shot_delayDownPer = lead.shotData[i].shot_delayDownPer;
    }

    /// <summary>Strengthens ships in stages of their own era.</summary>
    static void AddEraBonus()
    {
        if (!PlayMode.Now.HasEraBonus)
            return;
        foreach (var ship in Battle.list_player)
            if (ship.OrNull() is { data: var it, data_ship: var row } && row.Era_Type == Data.PLAY_ERA)
            {
                it.hpmax += it.hpmax * row.Era_Bonus;
                it.shieldmax += it.shieldmax * row.Era_Bonus;
                it.power += it.power * row.Era_Bonus;
            }
        foreach (var ship in Battle.list_squad)
            if (ship.OrNull() is { data: var it, data_ship: var row } && row.Era_Type == Data.PLAY_ERA)
                it.power += it.power * row.Era_Bonus;
    }

    /// <summary>Adds the hulls and shields of the wingmen to those of their lead, as far as the lead's row allows.</summary>
    static void JoinHulls(int place)
    {
        if (Battle.list_player[place].OrNull() is not { data: var lead, data_ship: var row })
            return;
        float most = 1 + row.SquadHPShieldRate;
        float mostHp = lead.hpmax * most;
        float mostShield = lead.shieldmax * most;
        foreach (var wingman in Battle.WingmenOf(place))
        {
            if (wingman.OrNull() is not { data: var it })
                continue;
            if (lead.shieldmax > 0)
                lead.shieldmax += it.shieldmax;
            else
                lead.hpmax += it.shieldmax;
            lead.shield = lead.shieldmax = MathF.Min(lead.shieldmax, mostShield);
            lead.hp = lead.hpmax = MathF.Min(lead.hpmax + it.hpmax, mostHp);
        }
    }
}
