namespace Vimra.Game;

/// <summary>Pictures with writing in them, which have a file for each language.</summary>
static class PictureNames
{
    /// <summary>
    /// The picture for the language of the texts; empty if the language has none. The language goes by its key in the tables, not
    /// by the code under which the server keeps its own texts.
    /// </summary>
    public static string Choose(string kr, string us, string jp) =>
        PLAY_DATA.ins.GetStringKey(PLAY_DATA.ins.strLang) switch
        {
            "KR" => kr,
            "US" => us,
            "JP" => jp,
            _ => "",
        };
}
