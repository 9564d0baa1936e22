using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>Whether the stage that was just flown can be flown once more.</summary>
public static class RetryCheck
{
    /// <summary>The conditions of another entry; null for stages that only the lobby can open again.</summary>
    public static StageEntryFacts? Of(PLAYMODE mode, int stage) =>
        PlayMode.Of(mode).CanRepeat ? PlayMode.Of(mode).EntryTo(stage) : null;

    /// <summary>The reasons why another entry isn't possible now, as names of texts; none if it is.</summary>
    public static IEnumerable<string> Reasons(StageEntryFacts entry, P_UserData account)
    {
        if (Utility.IsInventoryFull(account))
            yield return "SM_StageReplayNotInven";
        if (!entry.HasFuel)
            yield return entry.Coin == RewardType.EventTicket ? "SM_EventStage_TicketNot" : "SM_StageReplayNotFuel";
        if (entry.EntriesLeft < 1)
            yield return "SM_StageReplayNotEnter";
    }
}
