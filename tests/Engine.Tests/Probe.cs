/*
 * Compiles pieces of code in memory, runs one analyzer over them and returns the ids of what it
 * reports, one per finding. The code must compile without errors first, since a rule may miss
 * things in code that has no clear meaning; warnings are let through.
 */
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Vimra.Engine.Tests;

/// <summary>Runs one of our rules over a piece of code.</summary>
static class Probe
{
    public static Task<IEnumerable<string>> Faults(DiagnosticAnalyzer rule, string code) => Faults(rule, ("", code));

    /// <summary>Runs a rule over files, for rules that ask in which file something stands.</summary>
    public static async Task<IEnumerable<string>> Faults(
        DiagnosticAnalyzer rule,
        params (string Path, string Code)[] files
    )
    {
        var probe = CSharpCompilation.Create(
            "Probe",
            files.Select(static it => CSharpSyntaxTree.ParseText(it.Code, path: it.Path)),
            references,
            new(OutputKind.DynamicallyLinkedLibrary, nullableContextOptions: NullableContextOptions.Enable)
        );
        Assert.DoesNotContain(probe.GetDiagnostics(), it => it.Severity == DiagnosticSeverity.Error);
        var found = await probe.WithAnalyzers([rule]).GetAnalyzerDiagnosticsAsync();
        return found.Select(it => it.Id);
    }

    /// <summary>
    /// The runtime lists the paths of its assemblies in this one string, so probed code can use the
    /// libraries the tests run with.
    /// </summary>
    static readonly MetadataReference[] references =
    [
        .. ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!)
            .Split(Path.PathSeparator)
            .Select(it => MetadataReference.CreateFromFile(it)),
    ];
}
