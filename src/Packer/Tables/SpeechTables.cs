/*
 * Gathers what pilots say and turns it into two tables: SpeechData, which tells how and where a
 * line appears, and SpeechString, which holds its words. `All` joins the lines kept here with
 * those of the campaign, the side flights and the relief flights, and gives each one row in both
 * tables under the same id. How a line is shown isn't written beside it but follows from its id
 * and its pilot, by way of `openings`, `guides`, `fromBelow` and `callers`. Ids therefore have to
 * be unique over all five sources.
 */
using Vimra.Campaign;
using Vimra.Game;

namespace Vimra.Packer;

/// <summary>The pilots' lines: in battle, and in the lobby where a feature is new.</summary>
static class SpeechTables
{
    // Lines that scripts and skills name.
    public const int HalfwayBySolace = 12,
        HalfwayByVigil = 22,
        BombsAway = 38;

    /// <summary>
    /// Each of these ids stands both in `general`, with its words, and in `openings`, with what
    /// follows it. The shared names keep the two in step when a number changes.
    /// </summary>
    const int SolaceBegins = 11,
        SolaceGoesOn = 14,
        VigilBegins = 21,
        VigilGoesOn = 24;

    /// <summary>The lines of a player's first flight.</summary>
    public const int GoodMorning = 51,
        FirstEnemies = 52,
        FirstShots = 53,
        FirstCrowd = 54,
        LastEnemies = 55,
        FirstBoss = 56,
        FirstVictory = 57;

    /// <summary>
    /// `What` only reaches the description of a row; players see `Text`. Ids needn't be in order,
    /// but have to stay clear of `guides`, which begin at 1011. Many battle lines have a twin for
    /// the other side: 32 to 37, 39 and 40 are spoken by pilots of Solace, and the same moment for
    /// Vigil is ten higher, such as 32 and 42. Don't reckon all twins that way: 41 belongs with 58,
    /// as 51 is `GoodMorning`, and 38 has none.
    /// </summary>
    static readonly (int Id, string What, Pilot Who, string Text)[] general =
    [
        (SolaceBegins, "A chapter of Solace begins", Pilot.Ines, "Stay on the line. It stays with you."),
        (HalfwayBySolace, "Halfway", Pilot.Tomo.Laughing, "Halfway. I can smell supper."),
        (13, "A great one", Pilot.Adaeze, "A large one. We have time. Use it."),
        (SolaceGoesOn, "A stage of Solace", Pilot.Ines, "Small ones first. Then the rest."),
        (15, "Home from the first flight", Pilot.Ines.Laughing, "You can fly. Come and have supper."),
        (16, "Home from the first flight", Pilot.Tomo.Alarmed, "Park it gently. I painted it."),
        (17, "The bridge of light", Pilot.Adaeze.Laughing, "There is the bridge. Stay on it. Then fire."),
        (18, "The first ones are down", Pilot.Tomo.Laughing, "Five down. You have done this before."),
        (19, "Hull and shield", Pilot.Ines, "Hull left, shield right. Bring some of both home."),
        (20, "The bridge holds", Pilot.Adaeze.Laughing, "It holds. So did you."),
        (VigilBegins, "A chapter of Vigil begins", Pilot.Kesi, "Lamps down. They see better than we do."),
        (HalfwayByVigil, "Halfway", Pilot.Osric, "Half of it is behind us. Breathe."),
        (23, "A great one", Pilot.Yuna.Laughing, "Finally. Something worth the fuel."),
        (VigilGoesOn, "A stage of Vigil", Pilot.Kesi, "More of them. What a surprise."),
        (25, "The gate", Pilot.Kesi, "Keep each in the ring. Then fire."),
        (26, "The first ones are down", Pilot.Yuna.Laughing, "Five. Somebody has to count."),
        (27, "Hull and shield", Pilot.Kesi, "Hull left, shield right. Spend the shield first."),
        (28, "Through the gate", Pilot.Kesi.Laughing, "We are through. That was the easy side."),
        (29, "The gate closes", Pilot.Kesi.Alarmed, "It is shut. And it kept some of our paint."),
        (31, "The bridge goes out", Pilot.Adaeze.Alarmed, "The light is out. We turn back, and light it again."),
        (32, "A shot is near", Pilot.Ines.Alarmed, "That one is yours. Pull down, quickly."),
        (33, "The first roll", Pilot.Ines.Laughing, "While you roll, nothing touches you."),
        (34, "The next roll", Pilot.Tomo.Laughing, "Ready again. I could watch that all day."),
        (35, "Something was dropped", Pilot.Tomo, "It dropped something. Fly over and take it."),
        (36, "The wall is hit", Pilot.Adaeze.Alarmed, "One got past us. This is what is left of the wall."),
        (37, "The small bells", Pilot.Adaeze, "These come off. Each takes its ring along."),
        (BombsAway, "Its special skill", Pilot.Isaura, "All of you. Where I am looking."),
        (39, "The time", Pilot.Ines, "Up there is our time. When it is gone, we turn back."),
        (40, "She flies by herself", Pilot.Tomo, "Press it, and she flies herself. Twice, and she does it all."),
        (41, "A task", Pilot.Tomo, "That is our task. It says how far the buoy is."),
        (GoodMorning, "The first flight of all", Pilot.Ines, "Good morning. Hold and slide. She follows."),
        (FirstEnemies, "Its first enemies", Pilot.Tomo, "Thistles. Fly towards them. The guns know the rest."),
        (FirstShots, "Its first shots", Pilot.Ines, "They shoot back. Stay between the shots."),
        (FirstCrowd, "Its crowd", Pilot.Tomo.Laughing, "So many? Press the large button. I built it for this."),
        (LastEnemies, "Its last ones", Pilot.Ines.Alarmed, "One more. A heavy one. Keep moving."),
        (FirstBoss, "Its great one", Pilot.Tomo, "Too large for guns alone. The large button. Again!"),
        (FirstVictory, "It is down", Pilot.Ines.Laughing, "Nobody does that on a first morning. You did."),
        (42, "A shot is near", Pilot.Kesi, "It has your name on it. Pull down, quickly."),
        (43, "The first roll", Pilot.Kesi.Laughing, "Nothing hits you while you roll. Remember that."),
        (44, "The next roll", Pilot.Yuna.Laughing, "You can do it again now. Please do."),
        (45, "Something was dropped", Pilot.Osric, "They drop things. Fly over, and it is ours."),
        (46, "The lamps are taken", Pilot.Yuna.Alarmed, "One got past us. This is what they have left."),
        (47, "The thorns", Pilot.Kesi, "These come off. Begin here."),
        (49, "The time", Pilot.Kesi, "That is our time. It doesn't wait for you."),
        (50, "She flies by herself", Pilot.Yuna, "One press, and she steers. Two, and she fights, too."),
        (58, "A task", Pilot.Osric, "That is our task. So far to the buoy, and no lunch."),
    ];

    /// <summary>
    /// Lines of the lobby, where a feature is new. The id is the number of the feature's guide × 10 + 1000, and the line.
    /// </summary>
    static readonly (int Id, string What, Pilot Who, string Text)[] guides =
    [
        (1011, "The campaign", Pilot.Ines, "You have a ship and a morning. Use both."),
        (1021, "Money", Pilot.Ines.Laughing, "Three things to watch. The rest watches itself."),
        (1022, "Fuel", Pilot.Ines, "Flights burn fuel. This tank is from me."),
        (1031, "Squads", Pilot.Adaeze, "Who leads can rest behind the others. Choose more than one."),
        (1032, "Wings", Pilot.Adaeze, "A wing on each side, and nobody flies alone."),
        (1041, "The hangar", Pilot.Tomo, "Here she gets better. Flight logs raise her level."),
        (1042, "The hangar's pages", Pilot.Tomo.Laughing, "And here is everything else I would like to touch."),
        (1043, "A log", Pilot.Tomo, "This one is from me. Let her read it."),
        (1044, "A new level", Pilot.Tomo.Laughing, "Hear that? She hums higher. That was you."),
        (1051, "The first flight", Pilot.Ines.Laughing, "She learnt something out there. Let us go home with it."),
        (1052, "The way to the hangar", Pilot.Ines, "The hangar makes her stronger. Look in after each flight."),
        (1061, "The first night", Pilot.Yuna.Laughing, "A good night for her. Take her home before the next."),
        (1062, "The way there by night", Pilot.Yuna, "Our hangar never closes. Every ship gets better there."),
        (1081, "Operations", Pilot.Kesi, "Short flights, each for one thing you lack."),
        (1091, "The league", Pilot.Yuna.Laughing, "Here the others are good, too. Finally."),
        (1101, "Relief", Pilot.Osric, "They need help out there. Ships you send still fly with you."),
        (1102, "Its sides", Pilot.Osric, "Choose whose ships they shall see."),
        (1111, "Boost cards", Pilot.Tomo, "Two alike make a better one. Try it with mine."),
        (1112, "The new card", Pilot.Tomo.Laughing, "It suits her. Keep it."),
        (1121, "The shop", Pilot.Tomo, "The shop is open. Your first case is on me."),
        (1122, "The first case", Pilot.Tomo.Laughing, "Open it. I like the sound they make."),
        (1131, "The last level of a grade", Pilot.Tomo, "At level ten a ship stops. A new grade lets her go on."),
        (1132, "What a grade takes", Pilot.Tomo.Laughing, "It takes tapes of her own. Most of them lie in cases."),
        (1141, "Short of credits", Pilot.Tomo, "Short of credits? Crystals buy more. This time I pay."),
        (1151, "Scouting", Pilot.Adaeze, "Ships that stay at home get bored. I know a place."),
        (1152, "The first errand", Pilot.Adaeze, "Begin with mine. Nobody has ever been lost on it."),
        (1153, "Its crew", Pilot.Adaeze, "I can find you somebody who fits."),
        (1154, "Back at once", Pilot.Adaeze.Laughing, "Half an hour is long. Today I call them back for you."),
    ];

    // Values of TutoType: where a line is shown. The last two are places in the lobby.
    const int InBattle = 0,
        BeforeBattle = 1,
        MiddleOfScreen = 2,
        FootOfScreen = 3;

    /// <summary>
    /// The sides come from the game's own `SPEECH_DATA`, so its numbers aren't copied here. This
    /// one is for every line that neither opens a battle nor belongs to Tomo or Osric.
    /// </summary>
    const int OnTheLeft = SPEECH_DATA.OnTheLeft;
    /// <summary>
    /// For Tomo and Osric, one pilot of each side, whatever their mood.
    /// </summary>
    const int OnTheRight = SPEECH_DATA.OnTheRight;
    /// <summary>
    /// For the lines in `openings`, whoever speaks them.
    /// </summary>
    const int InTheMiddle = SPEECH_DATA.InTheMiddle;

    /// <summary>
    /// The words before an afterglow, each with the one that follows; 0 for none. The battle waits while they are read.
    /// </summary>
    static readonly Dictionary<int, int> openings = new()
    {
        [SolaceBegins] = SolaceGoesOn,
        [SolaceGoesOn] = 0,
        [VigilBegins] = VigilGoesOn,
        [VigilGoesOn] = 0,
    };

    /// <summary>Pilots who call from elsewhere. They are seen as a picture of light, and their calls sound like one.</summary>
    static readonly Pilot[] callers = [Pilot.Joram, Pilot.Berit];

    /// <summary>Lines whose pilot speaks at the foot of the screen, as the thing in question stands in the middle.</summary>
    static readonly int[] fromBelow = [1122];

    /// <summary>
    /// Builds both tables anew with each call and returns them full, as the loop has ended by then.
    /// Rows come in the order of the sources: `general`, `guides`, campaign, side flights, relief
    /// flights.
    /// </summary>
    public static IEnumerable<ComputedTable> All()
    {
        // Its rows name their columns themselves, as pairs of name and value.
        var speeches = new ComputedTable("SpeechData");
        // Here the columns are named once, and each row gives bare values, so their order has to
        // match this header.
        var texts = new ComputedTable("SpeechString", "id,Name_US,Value_US");
        // `Concat` keeps doubles: an id used in two sources would give two rows in each table. The
        // sources have to agree in the types and order of the four parts, as the loop takes them
        // apart by place.
        foreach (
            var (id, what, who, text) in general
                .Concat(guides)
                .Concat(CampaignTables.Lines)
                .Concat(SideFlights.Lines)
                .Concat(ReliefFlights.Lines)
        )
        {
            // The mood is part of the value of `who`, so `Pilot.Tomo.Laughing` isn't equal to
            // `Pilot.Tomo`. Comparing the calm one finds the pilot in every mood and also gives a
            // plain name for the texts. The portrait below still needs `who`, or all faces would
            // be calm.
            var pilot = who.Calm;
            bool isOpening = openings.TryGetValue(id, out int next);
            // Openings are asked first, so even one spoken by Tomo would stand in the middle.
            int side =
                isOpening ? InTheMiddle
                // They answer the others, so they speak from the other side.
                : pilot is Pilot.Tomo or Pilot.Osric ? OnTheRight
                : OnTheLeft;
            // Once joined, the lines no longer tell their source, so guides are found by id. A
            // line from elsewhere with the id of a guide would be shown and sounded as one.
            bool isGuide = Array.Exists(guides, it => it.Id == id);
            // The order matters: 1122 is in `guides` too, and would land in the middle of the
            // screen, over the case it speaks of, if `isGuide` were asked before `fromBelow`.
            int place =
                isOpening ? BeforeBattle
                : fromBelow.Contains(id) ? FootOfScreen
                : isGuide ? MiddleOfScreen
                : InBattle;
            // Depends on the pilot alone. Neither Joram nor Berit speaks in `general` or `guides`,
            // so calls can only come from the other three sources.
            bool isCall = callers.Contains(pilot);
            speeches.Row(
                ("Id", id),
                ("Desc", $"{pilot}: {what}"),
                ("DirectionType", side),
                ("TutoType", place),
                // Long enough to read the line twice
                ("LifeTime", 2000 + 40 * text.Length),
                ("Portrait", (int)who),
                ("LinkSpeechId", next),
                ("LinkSpeech_delay", 0),
                ("stringID", id),
                ("Is_GamePause", isOpening ? 1 : 0),
                (
                    "SoundID",
                    isCall ? SoundIds.Call
                    : isGuide ? SoundIds.Speech
                    // In battle, lines without a sound begin like all speech.
                    : 0
                ),
                ("Is_Hologram", isCall ? 1 : 0),
                ("Is_blackBG", isOpening ? 1 : 0),
                ("TypingSpeed", 0)
            );
            // The `stringID` above points to this row, so a line without it would have no words.
            // The name is the calm pilot's: Tomo is called the same when he laughs.
            texts.Row(id, pilot, text);
        }
        return [speeches, texts];
    }
}
