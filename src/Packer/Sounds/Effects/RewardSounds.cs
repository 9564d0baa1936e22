namespace Vimra.Packer;

/// <summary>
/// Rewards spell the theme: each grade plays one note more, and grades 4 and 5 shine, as their
/// cards do. The stars of a result are its first three notes.
/// </summary>
public sealed class RewardSounds : EffectFamily
{
    public override IEnumerable<SoundEffect> Effects =>
        [
            .. Enumerable
                .Range(1, 5)
                .Select(grade => new SoundEffect($"reward-{grade}", -28 + grade, () => Reward(grade))),
            .. Enumerable.Range(1, 3).Select(star => new SoundEffect($"result-star-{star}", -26, () => Star(star))),
            new(
                "result-line",
                Loudness: -29,
                () => Glass.Shine(seconds: 1.2, "D4", "A4", "E5").InRoom(seconds: 1.2, amount: 0.3)
            ),
        ];

    static Wave Star(int star) => Glass.Touch(Glass.Theme[star - 1], fall: 0.9).InRoom(1.2, 0.25);

    static Wave Reward(int grade)
    {
        var notes = Glass.Run(step: 0.11, fall: 0.4 + 0.2 * grade, Glass.Theme[..grade]);
        if (grade >= 4)
            notes = notes.With(Glass.Shine(0.4 * grade, "D5", "A5"), at: 0.25, gain: 0.04 * grade);
        if (grade == 5)
            notes = notes
                .With(Glass.Touch("D4", 1.6), at: 0.44, gain: 0.7)
                .With(Glass.Touch("A4", 1.6), at: 0.44, gain: 0.6);
        return notes.InRoom(0.6 + 0.35 * grade, 0.1 + 0.06 * grade);
    }
}
