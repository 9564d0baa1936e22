namespace Vimra.Game;

/// <summary>What the stage that is flown is called, in its mode's own way: a line over its name, the name, and what it is about.</summary>
public readonly record struct StageWords(string Caption, string Name, string Description)
{
    /// <summary>The line, when the name follows it.</summary>
    public string CaptionBefore => Caption.Length > 0 ? $"{Caption} ·" : "";

    /// <summary>The same in two lines. Where nothing comes before the name it stands in the first one.</summary>
    public (string First, string Second) Lines => Caption.Length > 0 ? (Caption, Name) : (Name, "");

    public static StageWords Now
    {
        get
        {
            var data = PLAY_DATA.ins;
            if (PlayMode.Now.Texts is not { } texts)
                return new(data.PLAY_TITLE, "", "");
            int text = data.COMMON_STAGE_DATA?.StringId ?? 0;
            // What no lobby has opened has the name of its row.
            string name = data.PLAY_STAGE_NAME is { Length: > 0 } chosen
                ? chosen
                : Utility.GetString(text, texts, isName: true);
            return BattleRules.Now.Words(new(data.PLAY_TITLE, name, Utility.GetString(text, texts)));
        }
    }
}
