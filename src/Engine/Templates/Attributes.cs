namespace Vimra.Engine;

/// <summary>
/// Marks components that need no settings of their own. If a field asks for one and its node has none, the loader adds it.
/// </summary>
[AttributeUsage(AttributeTargets.Class, Inherited = true)]
public sealed class HolderAttribute : Attribute;

/// <summary>Names components that the loader puts on the same node, before this one.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = true)]
public sealed class NeedsAttribute(params Type[] components) : Attribute
{
    public Type[] Components { get; } = components;
}

/// <summary>
/// Marks components of which a scene has one, such as screens and managers. Every field of their type takes that one.
/// </summary>
[AttributeUsage(AttributeTargets.Class, Inherited = true)]
public sealed class SceneSingletonAttribute : Attribute;

/// <summary>The name under which files write a property, where it differs.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class XmlNameAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}
