/*
 * Runs the BareNullAnalyzer over small pieces of source and compares the rule numbers that it
 * reports. Each case is one member that Faults puts into the class in Around. Refused cases must
 * yield exactly one VIM001, allowed ones nothing.
 */
using Vimra.Analyzers;

namespace Vimra.Engine.Tests;

/// <summary>The rule against null tests that miss destroyed objects.</summary>
public sealed class BareNullTests
{
    /// <summary>
    /// Offers both kinds of source: target and Stale() hand out a reference as it is, while ins and
    /// Fresh() pass it through OrNull or return a plain null. The case takes the place of LINE.
    /// </summary>
    const string Around = """
        using System.Collections.Generic;
        using Vimra.Engine;
        class Ship : Component
        {
            static Ship? m_ins; public static Ship? ins => m_ins.OrNull();
            public Ship? target; public string? title; public List<Ship> all = new();
            Ship? Stale() => target;
            Ship? Fresh() { if (title == null) return null; return target.OrNull(); }
            void Fly() {}
            LINE
        }
        """;

    /// <summary>
    /// A reference fresh from Node.Get counts as stale once a lambda or a yield lies between
    /// getting and testing it, as the last two cases show.
    /// </summary>
    [Theory]
    [InlineData("void M() => target?.Fly();")]
    [InlineData("Ship M() => target ?? this;")]
    [InlineData("bool M() => target is null;")]
    [InlineData("bool M() => target is not null;")]
    [InlineData("void M() { if (target is { } it) it.Fly(); }")]
    [InlineData("bool M() => this is { target: not null };")]
    [InlineData("void M() => target ??= this;")]
    [InlineData("void M() => Stale()?.Fly();")]
    [InlineData("void M() { var it = target; it?.Fly(); }")]
    [InlineData("void M(Ship? it) => it?.Fly();")]
    [InlineData("void M() => all.Find(it => true)?.Fly();")]
    [InlineData("void M() { var it = Node.Get<Ship>(); System.Action later = () => it?.Fly(); }")]
    [InlineData("IEnumerator<int> M() { var it = Node.Get<Ship>(); yield return 1; it?.Fly(); }")]
    public async Task Null_tests_that_miss_destroyed_objects_are_refused(string line) =>
        Assert.Equal(["VIM001"], await Faults(line));

    /// <summary>
    /// The string title is no component, so a bare test on it is fine, and so are a comparison with
    /// != and a plain type test.
    /// </summary>
    [Theory]
    [InlineData("void M() => target.OrNull()?.Fly();")]
    [InlineData("void M() => ins?.Fly();")]
    [InlineData("void M() => Fresh()?.Fly();")]
    [InlineData("void M() { if (Node.Get<Ship>() is { } it) it.Fly(); }")]
    [InlineData("void M() { var it = Fresh(); it?.Fly(); }")]
    [InlineData("bool M() => target != null;")]
    [InlineData("int? M() => title?.Length;")]
    [InlineData("bool M(Component it) => it is Ship;")]
    public async Task Null_tests_that_see_destroyed_objects_are_allowed(string line) =>
        Assert.Empty(await Faults(line));

    static Task<IEnumerable<string>> Faults(string line) =>
        Probe.Faults(new BareNullAnalyzer(), Around.Replace("LINE", line));
}
