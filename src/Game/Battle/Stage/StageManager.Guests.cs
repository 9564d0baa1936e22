using Vimra.Engine;

namespace Vimra.Game;

// A ship of the story, which takes the place of the whole squad in the middle of a battle.
public sealed partial class StageManager
{
    /// <summary>Replaces the squad by the ship of the story, with the wingmen of the first lead.</summary>
    public void ChangeSquad()
    {
        int[] squad = Data.PLAY_SHIP;
        squad[0] = Data.PLAY_EVENT_SHIP;
        squad[1] = -1;
        squad[2] = -1;
        if (guests is null)
        {
            InitPlayer();
            return;
        }
        RemoveWingmen();
        Battle.list_player = guests.Leaders;
        Battle.list_squad = guests.Wingmen;
        Battle.m_PlayerLeaderData = guests.LeaderData;
        Passives = guests.Passives;
        guests = null;
        foreach (var it in Battle.list_player)
            it.OrNull()?.TakeOver();
        foreach (var it in Battle.list_squad)
            it.OrNull()?.TakeOver();
    }

    /// <summary>A squad with all that was computed for it.</summary>
    sealed record Squad(Player?[] Leaders, Player?[] Wingmen, PlayerLeaderData LeaderData, SquadPassives Passives);

    /// <summary>The ship of the story with its wingmen, until they replace the squad; null for stages without them.</summary>
    Squad? guests;

    /// <summary>Builds the ship of the story and its wingmen while the battle loads, before the squad that flies first.</summary>
    void PrepareGuests()
    {
        if (!new StageStory(Data).ChangesShip || !Data.dataShip.dic.ContainsKey(Data.PLAY_EVENT_SHIP))
            return;
        int[] squad = Data.PLAY_SHIP;
        Data.PLAY_SHIP = [Data.PLAY_EVENT_SHIP, -1, -1];
        InitPlayer();
        Data.PLAY_SHIP = squad;
        Battle.player.OrNull()?.SetActive(false);
        guests = new(Battle.list_player, Battle.list_squad, Battle.m_PlayerLeaderData, Passives);
        Battle.list_squad = [];
        Battle.m_PlayerLeaderData = new PlayerLeaderData();
    }
}
