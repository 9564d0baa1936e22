/*
 * Runs LayersAnalyzer over small sets of made-up source files and compares the fault codes it
 * gives with those expected. Each test pairs paths under the game's folder with code, mostly
 * through In, and hands them to Probe.Faults together. The folder in a path decides what its code
 * may name, so the tests vary the folder and keep the code simple.
 */
using Vimra.Analyzers;

namespace Vimra.Engine.Tests;

/// <summary>The rule that the folders of the game name only what lies below them.</summary>
public sealed class LayersTests
{
    /// <summary>
    /// The number is how often VIM003 must come; Repeat with 0 gives an empty list, so such a row
    /// demands silence. Account is split between Core and Lobby: Net gets one fault for Window,
    /// which Lobby declares.
    /// </summary>
    [Theory]
    [InlineData("Core", "Lobby.ins.Name", 1)]
    [InlineData("Resources", "Lobby.ins.Name", 1)]
    [InlineData("UI", "Lobby.ins.Name", 1)]
    [InlineData("Battle", "Lobby.ins.Name", 1)]
    [InlineData("Login", "Lobby.ins.Name", 0)]
    [InlineData("Tools", "Lobby.ins.Name", 0)]
    [InlineData("Tutorial", "(Lobby.ins.Name, new Enemy().Level)", 0)]
    [InlineData("Editor", "new Enemy().Level", 0)]
    [InlineData("Battle", "new Editor()", 1)]
    [InlineData("Lobby", "new Account().Level", 0)]
    [InlineData("Lobby", "new Enemy().Level", 1)]
    [InlineData("Data", "Enemy.ACT.Flee", 0)]
    [InlineData("Data", "Vimra.Game.Enemy.ACT.Flee", 0)]
    // A part of a class that a screen has added is the screen's own.
    [InlineData("Net", "new Account().Window", 1)]
    [InlineData("Lobby", "new Account().Window", 0)]
    public async Task Modules_name_only_what_lies_below_them(string module, string value, int faults) =>
        Assert.Equal(
            Enumerable.Repeat("VIM003", faults),
            await Probe.Faults(
                new LayersAnalyzer(),
                In("Core", "public partial class Account { public int Level; }"),
                In("Lobby", "public partial class Account { public string? Window; }"),
                In("Lobby", "public class Lobby { public static Lobby ins = new(); public string? Name; }"),
                In("Battle", "public class Enemy { public enum ACT { Wait, Flee } public int Level; }"),
                In("Editor", "public class Editor;"),
                In(module, $"class Probe {{ object? M() => {value}; }}")
            )
        );

    /// <summary>
    /// The declaration and its caller lie in one folder, the body in another. A body in Platform
    /// for a declaration in Net is one fault; the reverse is none.
    /// </summary>
    [Theory]
    [InlineData("Net", "Platform", 1)]
    [InlineData("Platform", "Net", 0)]
    [InlineData("Lobby", "Lobby", 0)]
    public async Task A_partial_method_has_its_body_where_its_declaration_may_look(
        string module,
        string body,
        int faults
    ) =>
        Assert.Equal(
            Enumerable.Repeat("VIM003", faults),
            await Probe.Faults(
                new LayersAnalyzer(),
                In(module, "partial class Account { partial void Report(); void Lose() => Report(); }"),
                (
                    $"/home/src/Game/{body}/Body.cs",
                    "namespace Vimra.Game; partial class Account { partial void Report() { } }"
                )
            )
        );

    /// <summary>
    /// Just Attic is refused: a file directly in the game's folder and one outside it pass.
    /// </summary>
    [Fact]
    public async Task A_folder_that_nobody_has_placed_is_refused() =>
        Assert.Equal(
            ["VIM004"],
            await Probe.Faults(
                new LayersAnalyzer(),
                In("Attic", "class Box;"),
                ("/home/src/Game/Usings.cs", "class Usings;"),
                ("/home/src/Server/Answers/File.cs", "class Answer;")
            )
        );

    /// <summary>
    /// The namespace is the same for every module, so the path alone tells them apart.
    /// </summary>
    static (string, string) In(string module, string code) =>
        ($"/home/src/Game/{module}/File.cs", "namespace Vimra.Game; " + code);
}
