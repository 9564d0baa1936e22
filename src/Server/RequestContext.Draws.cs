using Vimra.Game;

namespace Vimra.Server;

// Draws rewards from the groups of the tables.
sealed partial class RequestContext
{
    /// <summary>
    /// Draws a reward from a group, by the weights of its lines, and gives it. If it is a special errand and there is none to
    /// offer, another reward is drawn.
    /// </summary>
    public List<P_RewardedData> Draw(int group)
    {
        if (Roll(group) is not { } drawn)
            return [];
        var given = Give(drawn);
        if (given.Count > 0 || drawn.Type != RewardType.SpecialScout)
            return given;
        var others = Tables.dataReward.dicGroup[group].FindAll(static it => it.RewardType != RewardType.SpecialScout);
        return Roll(others) is { } other ? Give(other) : [];
    }

    /// <summary>Draws a reward from each group. Tables join the ids of groups by '_'.</summary>
    public List<P_RewardedData> DrawAll(string groups) =>
        [.. groups.Split('_').SelectMany(it => Draw(Utility.ToId(it)))];

    /// <summary>Draws a reward from a group like <see cref="Draw"/>, without giving it.</summary>
    public P_RewardData? Roll(int group) => Roll(Tables.dataReward.dicGroup.GetValueOrDefault(group) ?? []);

    public P_RewardData? Roll(IReadOnlyList<REWARD_DATA> lines)
    {
        if (lines.Count == 0)
            return null;
        var line = ByWeight(lines);
        int count = line.MaxStack > line.MinStack ? Dice.Next(line.MinStack, line.MaxStack + 1) : line.Stack;
        return P_RewardData.Of(line.RewardType, line.RecordId, Math.Max(1, count));
    }

    /// <summary>Draws a line. One with twice the weight comes twice as often.</summary>
    REWARD_DATA ByWeight(IReadOnlyList<REWARD_DATA> lines)
    {
        int left = Dice.Next(lines.Sum(static it => it.Rate));
        foreach (var line in lines)
        {
            left -= line.Rate;
            if (left < 0)
                return line;
        }
        throw new InvalidOperationException("A group of rewards has no weights.");
    }
}
