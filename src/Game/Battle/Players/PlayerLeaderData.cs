namespace Vimra.Game;

/// <summary>The leader in force: its buff reaches the ships that meet the buff's conditions.</summary>
public sealed class PlayerLeaderData
{
    public LEADER_BUFF_CONDITION_DATA? m_LeaderBuff;
    public BUFF_DATA? m_LeaderBuffData;
    public Player? m_Leader;

    /// <summary>Those that have come back to life already.</summary>
    public readonly Dictionary<Player, int> m_CheckRevivePlayer = [];

    /// <summary>How many times the buff counts: some count once for each ship of the squad.</summary>
    public int m_Count;

    [ToBuild]
    public void SetLeaderData(Player setP, SHIP_DATA data) { }

    [ToBuild]
    public void ChecSquadCount() { }

    [ToBuild]
    public bool IsLeaderBuff(Player setP, SHIP_DATA data) => default;

    /// <summary>Notes on the ship whether the buff reaches it.</summary>
    [ToBuild]
    public void SetLeaderBuff(Player? setP) { }

    /// <summary>What the buff adds to the score of a kill.</summary>
    [ToBuild]
    public float GetScoreCheck(float val, FieldShip? agent) => default;

    /// <summary>Damage that a ship deals, with the buff.</summary>
    [ToBuild]
    public float GetEnemyDamageCheck(float val, FieldShip? agent, Enemy enemy) => val;

    /// <summary>Damage that a ship takes, with the buff.</summary>
    [ToBuild]
    public float GetPlayerDamageCheck(float val, Player? agent) => val;

    /// <summary>Whether the ship can come back to life, once in a battle.</summary>
    [ToBuild]
    public bool CheckRevive(Player? player) => default;

    [ToBuild]
    public void SetRevive(Player? player) { }

    /// <summary>Draws whether the lost leader fires its special skill once more.</summary>
    [ToBuild]
    public bool CheckEndSpacialSkill(Player? player) => default;

    [ToBuild]
    public int GetLeaderID() => default;

    public int GetCount() => m_Count;
}
