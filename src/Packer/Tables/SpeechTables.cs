using Vimra.Campaign;

namespace Vimra.Packer;

/// <summary>What pilots say in battle: on the flights of the campaign, and in general.</summary>
static class SpeechTables
{
    static readonly (int Id, string What, Pilot Who, string Text)[] general =
    [
        (11, "A chapter of Solace begins", Pilot.Ines, "Stay on the line. It stays with you."),
        (12, "Halfway", Pilot.Tomo.Laughing, "Halfway. I can smell supper."),
        (13, "A great one", Pilot.Adaeze, "A large one. We have time. Use it."),
        (14, "A stage of Solace", Pilot.Ines, "Small ones first. Then the rest."),
        (15, "Home from the first flight", Pilot.Ines.Laughing, "You can fly. Come and have supper."),
        (16, "Home from the first flight", Pilot.Tomo.Alarmed, "Park it gently. I painted it."),
        (17, "The bridge of light", Pilot.Adaeze.Laughing, "There is the bridge. Stay on it."),
        (18, "The first ones are down", Pilot.Tomo.Laughing, "Five down. You have done this before."),
        (19, "Hull and shield", Pilot.Ines, "Hull left, shield right. Bring some of both home."),
        (20, "The bridge holds", Pilot.Adaeze.Laughing, "It holds. So did you."),
        (21, "A chapter of Vigil begins", Pilot.Kesi, "Lamps down. They see better than we do."),
        (22, "Halfway", Pilot.Osric, "Half of it is behind us. Breathe."),
        (23, "A great one", Pilot.Yuna.Laughing, "Finally. Something worth the fuel."),
        (24, "A stage of Vigil", Pilot.Kesi, "More of them. What a surprise."),
        (25, "The gate", Pilot.Kesi, "The gate is open. Not for long."),
        (26, "The first ones are down", Pilot.Yuna.Laughing, "Five. Somebody has to count."),
        (27, "Hull and shield", Pilot.Kesi, "Hull left, shield right. Spend the shield first."),
        (28, "Through the gate", Pilot.Kesi.Laughing, "We are through. That was the easy side."),
        (29, "The gate closes", Pilot.Kesi.Alarmed, "It is shut. And it kept some of our paint."),
        (31, "The bridge goes out", Pilot.Adaeze.Alarmed, "The light is out. We turn back, and light it again."),
    ];

    public static IEnumerable<ComputedTable> All()
    {
        var speeches = new ComputedTable(
            "SpeechData",
            "Id,Desc,DirectionType,TutoType,LifeTime,Portrait,LinkSpeechId,LinkSpeech_delay,stringID,Is_GamePause,SoundID,"
                + "Is_Hologram,Is_blackBG,TypingSpeed"
        );
        var texts = new ComputedTable("SpeechString", "id,Name_US,Value_US");
        foreach (var (id, what, who, text) in general.Concat(CampaignTables.Lines))
        {
            // Tomo and Osric speak from the other side. A line stays for as long as it takes to read it twice.
            var pilot = who.Calm;
            int side = pilot is Pilot.Tomo or Pilot.Osric ? 2 : 1;
            speeches.Row(id, $"{pilot}: {what}", side, 0, 2000 + 40 * text.Length, (int)who, 0, 0, id, 0, 0, 0, 0, 0);
            texts.Row(id, pilot, text.Replace(",", "&nbsp;"));
        }
        return [speeches, texts];
    }
}
