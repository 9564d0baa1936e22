namespace Vimra.Engine;

/// <summary>Something that a file gets wrong, or leaves open.</summary>
/// <param name="IsOpenField">Whether no node fills a field yet, which is allowed while the file is a draft.</param>
public sealed record TemplateIssue(string File, int Line, string Text, bool IsOpenField = false)
{
    public override string ToString() => $"{File}:{Line}: {Text}";
}
