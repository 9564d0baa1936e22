using Vimra.Game;

namespace Vimra.Server;

/// <summary>
/// The bonuses that run for one kind of content. Whatever asks for an amount, a price or a number of draws applies its bonus, which
/// is then noted for the reply.
/// </summary>
/// <param name="content">The level or the kind of battle; null where there is only one.</param>
sealed class Bonuses(RequestContext context, HotTimeEventType type, SideType side, int? content = null)
{
    /// <summary>The applied bonuses with their sizes, for the reply.</summary>
    public readonly OrderedDictionary<string, float> Applied = [];

    /// <summary>An amount, raised by its bonus if one runs.</summary>
    public int Raise(int amount, HotTimeEventCodeType code) =>
        Apply(code) is { } percent ? (int)(amount * (100L + percent) / 100) : amount;

    /// <summary>Gives an amount with its bonus. The first reward also tells the amount without it.</summary>
    /// <param name="more">Percent that come on top of this, for example for a combo.</param>
    public List<P_RewardedData> Give(RewardType type, int amount, HotTimeEventCodeType code, int more = 0)
    {
        long raised = Raise(amount, code) * (100L + more) / 100;
        var given = context.Give(type, 0, raised);
        if (raised > amount && given is [var first, ..])
            first.Orig = new P_RewardData { Type = type, Stack = amount };
        return given;
    }

    /// <summary>Draws a reward from each group, as often as the bonuses allow.</summary>
    public List<P_RewardedData> DrawAll(string groups) =>
        [.. Enumerable.Range(0, DrawCount()).SelectMany(_ => context.DrawAll(groups))];

    /// <summary>
    /// The number of times that rewards are drawn: more than once if a bonus runs, which then counts as applied.
    /// </summary>
    public int DrawCount() => 1 + (Apply(HotTimeEventCodeType.RewardUp) ?? 0) / 100;

    /// <summary>The fuel that a flight takes, with the bonus that lowers it.</summary>
    /// <param name="price">The fuel without a bonus.</param>
    public int Fuel(int price) =>
        Apply(HotTimeEventCodeType.PTDown) is { } percent ? HotTimeEvent.Reduced(price, percent) : price;

    /// <summary>The size of a bonus, which then counts as applied; null if none runs.</summary>
    int? Apply(HotTimeEventCodeType code)
    {
        var found = running.Find(it => it.codeType == code);
        if (found is not null)
            Applied[$"{code}"] = found.codeValue;
        return found?.codeValue;
    }

    readonly List<ConditionCodeInfo> running = FindRunning(context, type, side, content);

    static List<ConditionCodeInfo> FindRunning(
        RequestContext context,
        HotTimeEventType type,
        SideType side,
        int? content
    )
    {
        // Bonuses that ran when the flight began still count at its end.
        var since = context.FlownSince ?? context.Now;
        bool isOperation = type is HotTimeEventType.BattleRecordEvent or HotTimeEventType.DailyBattleEvent;
        return
        [
            .. BonusAnswers
                .Around(since)
                .Where(it => it.BeginDate <= context.Now && since < it.EndDate)
                .SelectMany(static it => ConditionCodeInfo.Of(it))
                .Where(it => IsOfType(it) || IsForAllOperations(it))
                // Those for all operations come before those of one kind.
                .OrderBy(it => it.eventType == type),
        ];

        bool IsOfType(ConditionCodeInfo it) =>
            it.eventType == type && (content is { } value ? it.IsFor(side, value) : it.IsFor(side));

        bool IsForAllOperations(ConditionCodeInfo it) =>
            isOperation && it.eventType == HotTimeEventType.BattleOperationEvent && it.IsFor(side);
    }
}
