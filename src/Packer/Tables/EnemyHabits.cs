namespace Vimra.Packer;

/// <summary>
/// What enemies do besides flying and shooting: rows of EnemyAIData, such as "205-208" for four of them. Their texts there tell
/// more.
/// </summary>
static class EnemyHabits
{
    // What hangs on the enemy: it lives on without its carrier, or lets go one after the other.
    public const string LoadLivesOn = "201",
        LetsGo = "401-407";

    public const string MendsOthers = "202",
        FliesHomeAlone = "241";

    // When the enemy falls.
    public const string RingsAsItFalls = "203";

    // Attacks that its gun doesn't have.
    public const string DrawsLine = "204",
        OpensToShoot = "205-208",
        ThrowsLantern = "209",
        ShakesItself = "210";

    /// <summary>Nothing aims at the enemy or hurts it before it stands in its place.</summary>
    public const string SafeUntilInPlace = "220_221";

    // What its shots leave on the ships that they hit.
    public const string ShotsChill = "231",
        ShotsDeafen = "232",
        ShotsTakeLight = "233",
        ShotsCrackHulls = "234",
        ShotsMakeBrittle = "237",
        ShotsClogLaunchers = "238";

    // What changes when the enemy is hurt.
    public const string RagesWhenHurt = "235",
        BracesWhenHurt = "236",
        HurriesWithoutShield = "239",
        LosesItsDisc = "240";

    public const string LosesCrates = "387_388",
        TurnsPlaceUpsideDown = "420_421",
        ComesBackAngry = "501-506",
        StaysOnItsPath = "309";

    // Parts of bosses.
    public const string MendsBoss = "411",
        WakesWithoutShield = "412-413",
        RagesWithBoss = "414",
        IsCounted = "415",
        SleepsUntilPassed = "528-529";

    // Targets and friends.
    public const string SwingsUntilHit = "416",
        SpreadsSail = "417",
        Burns = "418";
}
