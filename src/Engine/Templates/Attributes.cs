namespace Vimra.Engine;

/// <summary>The loader puts it on a node by itself where a field asks for it: a small holder, or a plain ability.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = true)]
public sealed class HolderAttribute : Attribute;

/// <summary>The loader puts these on the same node, before it.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = true)]
public sealed class NeedsAttribute(params Type[] components) : Attribute
{
    public Type[] Components { get; } = components;
}

/// <summary>There is one of it in a scene, and every field of its type takes that one: screens and managers.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = true)]
public sealed class OneAttribute : Attribute;

/// <summary>The name under which files write a property, where it differs.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class WrittenAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}
