/*
 * Registers colours, text styles and sprite aliases from a style file. Load walks the root's
 * children in file order and Read sends each to ValueParser, TextStyle or Sprite, so a colour has
 * to stand above the elements that use its name. A FormatException costs only the element that
 * raised it, while a missing file or malformed XML ends the whole load.
 */
using System.Xml.Linq;

namespace Vimra.Engine;

/// <summary>
/// Reads the look of the game: <c>&lt;Color name="night" value="#07080D"/&gt;</c>, <c>&lt;Text name="title" size="44"
/// weight="Light"/&gt;</c>, and names that the code has for sprites, <c>&lt;Sprite name="icon_star_01" is="star-on"
/// color="g5"/&gt;</c>, where {0} stands for each number up to <c>to</c>.
/// </summary>
public static class StyleFile
{
    public static void Load(string path)
    {
        string text = Assets.ReadText(path) ?? throw new FileNotFoundException($"There is no style \"{path}\".");
        foreach (var it in XDocument.Parse(text).Root!.Elements())
            try
            {
                Read(it);
            }
            catch (FormatException error)
            {
                Log.Error($"{path}: {it.Attribute("name")?.Value}: {error.Message}");
            }
    }

    static void Read(XElement it)
    {
        string name = it.Attribute("name")?.Value ?? throw new FormatException("It has no name.");
        switch (it.Name.LocalName)
        {
            case "Color":
                ValueParser.SetColor(name, Value(it, "value", Color.White));
                break;
            case "Text":
                var usual = TextStyle.Default;
                TextStyle.Set(
                    new TextStyle(name, Value(it, "size", usual.Size), Value(it, "weight", usual.Weight))
                    {
                        Color = Value(it, "color", usual.Color),
                        LineStep = Value(it, "lineStep", usual.LineStep),
                        Outline = Value(it, "outline", usual.Outline),
                        OutlineColor = Value(it, "outlineColor", usual.OutlineColor),
                    }
                );
                break;
            case "Sprite":
                // Counts from 1 up to and including "to"; without it there is one round, and with
                // to="0" none. If a sprite is missing midway, the aliases already added remain and
                // the later numbers are skipped.
                for (int i = 1; i <= Value(it, "to", 1); i++)
                    AddAlias(name, it.Attribute("is")?.Value ?? "", it.Attribute("color")?.Value ?? "white", i);
                break;
            default:
                throw new FormatException($"A style has no <{it.Name.LocalName}>.");
        }
    }

    /// <summary>
    /// The number goes into all three texts: name="icon_{0}" is="star-{0}" with number 2 makes
    /// "icon_2" stand for "star-2".
    /// </summary>
    static void AddAlias(string name, string of, string color, int number)
    {
        string Numbered(string text) => text.Replace("{0}", number.ToString());
        var sprite = Sprite.Find(Numbered(of)) ?? throw new FormatException($"There is no sprite \"{Numbered(of)}\".");
        Sprite.AddAlias(Numbered(name), sprite, (Color)ValueParser.Read(Numbered(color), typeof(Color))!);
    }

    /// <summary>
    /// Only an absent attribute gives the fallback; an empty one is still parsed. The cast needs
    /// ValueParser to return exactly a T.
    /// </summary>
    static T Value<T>(XElement it, string name, T otherwise) =>
        it.Attribute(name)?.Value is { } text ? (T)ValueParser.Read(text, typeof(T))! : otherwise;
}
