using System.Xml;
using System.Xml.Linq;

namespace Vimra.Engine;

/// <summary>
/// An element of a template file, with what it includes by "use" already merged in. What a file writes itself wins over what
/// it includes.
/// </summary>
internal sealed class TemplateElement
{
    public required string Tag { get; set; }

    /// <summary>The file that has written the element, or the one that has last changed an included element.</summary>
    public required string File { get; set; }
    public int Line { get; set; }

    /// <summary>How many includes deep it was written; 0 for the file itself.</summary>
    public int Depth { get; private set; }

    public Dictionary<string, string> Attributes { get; private init; } = [];
    public List<TemplateElement> Children { get; private init; } = [];

    public string? this[string attribute] => Attributes.GetValueOrDefault(attribute);

    /// <summary>The first of its names; the others are only for fields.</summary>
    public string Name => (this["name"] ?? Tag).Split(' ')[0];

    /// <summary>Reads a file with all that it includes.</summary>
    public static TemplateElement Read(string path, List<TemplateIssue> issues) => Read(path, issues, []);

    static TemplateElement Read(string path, List<TemplateIssue> issues, HashSet<string> open)
    {
        if (ModelElements.IsModel(path))
            return ModelElements.Read(path);
        if (!open.Add(path))
            throw new InvalidDataException($"{path} includes itself.");
        string text = Assets.ReadText(path) ?? throw new FileNotFoundException($"There is no template \"{path}\".");
        var root = Parse(XDocument.Parse(text, LoadOptions.SetLineInfo).Root!, path);
        root = root.Include(issues, open);
        open.Remove(path);
        return root;
    }

    static TemplateElement Parse(XElement from, string file)
    {
        var it = new TemplateElement
        {
            Tag = from.Name.LocalName,
            File = file,
            Line = ((IXmlLineInfo)from).LineNumber,
        };
        foreach (var attribute in from.Attributes())
            it.Attributes[attribute.Name.LocalName] = attribute.Value;
        foreach (var child in from.Elements())
            it.Children.Add(Parse(child, file));
        return it;
    }

    TemplateElement Include(List<TemplateIssue> issues, HashSet<string> open)
    {
        for (int i = 0; i < Children.Count; i++)
            Children[i] = Children[i].Include(issues, open);
        if (!Attributes.Remove("use", out string? used))
            return this;
        if (Template.PathOf(used) is not { } path)
        {
            issues.Add(new TemplateIssue(File, Line, $"There is no template \"{used}\" to use."));
            return this;
        }
        var included = Read(path, issues, open);
        included.Sink();
        included.OverrideWith(this);
        return included;
    }

    /// <summary>Notes that all of this was included once more.</summary>
    void Sink()
    {
        Depth++;
        foreach (var child in Children)
            child.Sink();
    }

    /// <summary>Takes over what another element writes: its tag, attributes and children.</summary>
    void OverrideWith(TemplateElement over)
    {
        if (over.Tag != "Node" && !IsA(over.Tag))
        {
            // Both components stand on the node, the more special one first.
            string included = Tag;
            Tag = over.Tag;
            AddWith(included);
        }
        (Depth, File, Line) = (over.Depth, over.File, over.Line);
        if (over["at"] is not null || over["anchor"] is not null)
            DropPlacement();
        foreach (var (name, value) in over.Attributes)
            if (name == "with")
                foreach (string more in value.Split(' '))
                    AddWith(more);
            else if (name == "name" && IsNamed(over.Name))
                Attributes[name] = string.Join(' ', this["name"]!.Split(' ').Union(value.Split(' ')));
            else
                Attributes[name] = value;
        TakeChildren(over.Children);
    }

    /// <summary>
    /// The first child of a name changes the first node of that name here, the second the second; others are added.
    /// </summary>
    void TakeChildren(List<TemplateElement> from)
    {
        var own = new List<TemplateElement>();
        AddNamed(own);
        var slot = FindSlot() ?? this;
        foreach (var child in from)
            if (child.Tag == "Clip")
            {
                Children.RemoveAll(it => it.Tag == "Clip" && it.Name == child.Name);
                Children.Add(child);
            }
            else if (child["name"] is not null && own.Find(it => it.IsNamed(child.Name)) is { } known)
            {
                own.Remove(known);
                known.OverrideWith(child);
            }
            else
                slot.Children.Add(child);
    }

    /// <summary>
    /// Drops the place of an included element, because a new anchor means a new place altogether. The size stays.
    /// </summary>
    void DropPlacement()
    {
        if (this["at"]?.Split(',') is [_, _, var width, var height])
            Attributes["size"] = $"{width},{height}";
        foreach (string place in (string[])["at", "anchor", "pos", "offset", "pivot"])
            Attributes.Remove(place);
    }

    void AddWith(string tag)
    {
        if (tag != "Node" && !IsA(tag))
            Attributes["with"] = $"{this["with"]} {tag}".Trim();
    }

    /// <summary>Whether the element has this component already.</summary>
    bool IsA(string tag) => tag == Tag || this["with"] is { } with && with.Split(' ').Contains(tag);

    bool IsNamed(string name) => this["name"] is { } names && names.Split(' ').Contains(name);

    /// <summary>Adds all named nodes below, at any depth.</summary>
    void AddNamed(List<TemplateElement> into)
    {
        foreach (var child in Children)
        {
            if (child["name"] is not null && child.Tag != "Clip")
                into.Add(child);
            child.AddNamed(into);
        }
    }

    /// <summary>
    /// The node that takes what users of the template add: the innermost one with slot="true"; null if there is none.
    /// </summary>
    TemplateElement? FindSlot()
    {
        foreach (var child in Children)
            if ((child.FindSlot() ?? (child["slot"] == "true" ? child : null)) is { } found)
                return found;
        return null;
    }
}
