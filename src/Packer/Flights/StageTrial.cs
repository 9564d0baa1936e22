using static Vimra.Packer.TrialFlight;

namespace Vimra.Packer;

/// <summary>A stage, flown in several ways.</summary>
/// <param name="LeastShare">The least share of the recommended power with which the stage was ever won; 0 if that wasn't
/// looked for.</param>
sealed record StageTrial(TrialFlight[] Flights, float LeastShare)
{
    /// <param name="Share">The share of the recommended power. Without one, <see cref="StageTrial.LeastShare"/> is looked for as
    /// well.</param>
    /// <param name="Seeds">The seeds of chance, each for one flight.</param>
    /// <param name="Ships">The groups of those that lead; none for the usual squad.</param>
    /// <param name="Special">Whether the ships may use their special skills.</param>
    /// <param name="Rate">Pictures a second.</param>
    public sealed record Order(
        string Stage,
        float? Share,
        int[] Seeds,
        PlayStyle Style = PlayStyle.Pilot,
        int[]? Ships = null,
        bool Special = true,
        int Rate = UsualRate
    );

    public static StageTrial Run(Order order)
    {
        var flights = order.Seeds.Select(seed => Fly(order, order.Share ?? 1, seed)).ToArray();
        if (order.Share is not null)
            return new(flights, LeastShare: 0);
        bool isHard = flights.Average(static it => it.Hull) <= HullIfHard;
        return new(flights, FindLeastShare(order, isHard ? UsualIfHard : Usual));
    }

    /// <summary>The least share of the recommended power with which the game's own pilot ever wins the stage.</summary>
    /// <param name="expected">Where to begin, in steps: the better the guess, the fewer the flights.</param>
    static float FindLeastShare(Order order, int expected)
    {
        int least = expected;
        if (IsEverWon(least))
        {
            while (least > 1 && IsEverWon(least - 1))
                least--;
            return (float)least / Steps;
        }
        // The full share isn't tried: a stage that needs it counts as one that is won with it.
        least++;
        while (least < Steps && !IsEverWon(least))
            least++;
        return (float)least / Steps;

        bool IsEverWon(int share) =>
            order.Seeds.Any(seed =>
                Fly(order with { Style = PlayStyle.Pilot }, (float)share / Steps, seed).End == Ending.Won
            );
    }

    static TrialFlight Fly(Order order, float share, int seed) =>
        TrialFlight.Fly(order.Stage, share, seed, order.Style, order.Ships, order.Special, order.Rate);

    // In a hard stage, squads of the recommended power keep at most this share of hulls and shields.
    const float HullIfHard = 0.6f;

    // Shares are looked at in twentieths, and most stages are first won with 9 of them, hard ones with 15.
    const int Steps = 20,
        Usual = 9,
        UsualIfHard = 15;
}
