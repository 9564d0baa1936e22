namespace Vimra.Game;

/// <summary>Others can already call it, but it does nothing yet. Whoever builds it takes the mark away.</summary>
[AttributeUsage(AttributeTargets.Method | AttributeTargets.Property)]
public sealed class ToBuildAttribute : Attribute;
