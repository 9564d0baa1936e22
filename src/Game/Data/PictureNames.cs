namespace Vimra.Game;

/// <summary>Pictures with writing in them, which are drawn once a language.</summary>
static class PictureNames
{
    /// <summary>The picture for a language key; an empty text for a language that has none.</summary>
    public static string In(string language, string kr, string us, string jp) =>
        language switch
        {
            "KR" => kr,
            "US" => us,
            "JP" => jp,
            _ => "",
        };
}
