namespace Vimra.Game;

/// <summary>
/// The words for the stage that is flown, in the way of its mode: a line over its name, the name, and what the stage is about.
/// </summary>
public readonly record struct StageWords(string Caption, string Name, string Description)
{
    /// <summary>The line for places where the name follows it.</summary>
    public string CaptionBefore => Caption.Length > 0 ? $"{Caption} ·" : "";

    /// <summary>
    /// The name that the opening shows: the one with the stage's number, if the stages of this mode have numbers.
    /// </summary>
    public static string NameInOpening
    {
        get
        {
            int text = PLAY_DATA.ins.COMMON_STAGE_DATA?.StringId ?? 0;
            string numbered = PlayMode.Now.HasStageNumbers
                ? Utility.GetString(text, PlayMode.Now.Texts, isCode: true)
                : "";
            return numbered.Length > 0 ? numbered : Utility.GetString(text, PlayMode.Now.Texts, isName: true);
        }
    }

    public static StageWords Now
    {
        get
        {
            var data = PLAY_DATA.ins;
            if (PlayMode.Now.Texts is not { } texts)
                return new(data.PLAY_TITLE, "", "");
            int text = data.COMMON_STAGE_DATA?.StringId ?? 0;
            // A stage that no lobby has opened has the name of its row.
            string name = data.PLAY_STAGE_NAME is { Length: > 0 } chosen
                ? chosen
                : Utility.GetString(text, texts, isName: true);
            return BattleRules.Now.Words(new(data.PLAY_TITLE, name, Utility.GetString(text, texts)));
        }
    }
}
