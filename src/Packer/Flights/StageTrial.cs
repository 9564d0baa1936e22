using static Vimra.Packer.TrialFlight;

namespace Vimra.Packer;

/// <summary>A stage, flown in several ways.</summary>
/// <param name="First">The least share of the recommended power with which it was ever won; 0 when nobody has looked for it.</param>
sealed record StageTrial(TrialFlight[] Flights, float First)
{
    /// <param name="Share">Of the recommended power. Without one, <see cref="StageTrial.First"/> is looked for as well.</param>
    /// <param name="Seeds">A flight for each.</param>
    public sealed record Order(string Stage, float? Share, int[] Seeds);

    public static StageTrial Run(Order order)
    {
        var flights = order.Seeds.Select(seed => Fly(order.Stage, order.Share ?? 1, seed)).ToArray();
        if (order.Share is not null)
            return new(flights, 0);
        int lost = 0,
            won = Whole;
        while (won - lost > 1)
        {
            int middle = (lost + won) / 2;
            if (order.Seeds.Any(seed => Fly(order.Stage, (float)middle / Whole, seed).End == Ending.Won))
                won = middle;
            else
                lost = middle;
        }
        return new(flights, (float)won / Whole);
    }

    // Shares are looked at in twentieths.
    const int Whole = 20;
}
