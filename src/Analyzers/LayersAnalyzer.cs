using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Vimra.Analyzers;

/// <summary>
/// Lets the modules of the game, which are the folders of src/Game, depend on each other one way only: a file names what stands
/// in its own layer or below, never a screen above it. The battle and the other screens don't know each other at all. A class
/// belongs to the lowest module that has a part of it.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class LayersAnalyzer : DiagnosticAnalyzer
{
    public static readonly DiagnosticDescriptor Rule = new(
        "VIM003",
        "A module names only what lies below it",
        "{0} stands in {1}, which {2} may not know: move what is shared down, or find it through Service or ScreenEvents",
        "Design",
        DiagnosticSeverity.Error,
        isEnabledByDefault: true
    );

    public static readonly DiagnosticDescriptor UnknownModule = new(
        "VIM004",
        "A module has its layer",
        "{0} has no layer yet: enter it in LayersAnalyzer and in README.md",
        "Design",
        DiagnosticSeverity.Error,
        isEnabledByDefault: true
    );

    // The layers and their modules, from the ground up.
    static readonly string[][] layers =
    [
        ["Core", "Data", "Modes", "Net", "Tables"],
        ["Platform", "Resources", "Ships"],
        ["UI"],
        [Battle, "Flow", "Lobby", "Login"],
        ["Tutorial"],
        ["Editor", "Tools"],
    ];

    const string Battle = "Battle";

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics { get; } = [Rule, UnknownModule];

    public override void Initialize(AnalysisContext context)
    {
        context.EnableConcurrentExecution();
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.RegisterSyntaxTreeAction(static it =>
        {
            if (FolderOf(it.Tree) is { } folder && LayerOf(folder) < 0)
                it.ReportDiagnostic(Diagnostic.Create(UnknownModule, it.Tree.GetLocation(default), folder));
        });
        context.RegisterSymbolAction(CheckBody, SymbolKind.Method);
        context.RegisterCompilationStartAction(static start =>
        {
            var modules = new Dictionary<ISymbol, string>(SymbolEqualityComparer.Default);
            Enter(start.Compilation.Assembly.GlobalNamespace, modules);
            // Most names in a file match nothing that it may not name. Only the others are looked up, which takes longer.
            var known = modules.ToLookup(static it => it.Key.Name, static it => it.Value);
            var files = start.Compilation.SyntaxTrees.ToDictionary(static it => it, ModuleOf);
            start.RegisterSyntaxNodeAction(
                it => Check(it, files[it.Node.SyntaxTree], modules, known),
                SyntaxKind.IdentifierName,
                SyntaxKind.GenericName
            );
        });
    }

    /// <summary>Notes the module of each type, and of members that stand in another module than the rest of their type.</summary>
    static void Enter(INamespaceOrTypeSymbol place, Dictionary<ISymbol, string> modules)
    {
        foreach (var it in place.GetMembers())
            if (it is INamespaceOrTypeSymbol inner)
            {
                if (inner is INamedTypeSymbol && ModuleOf(inner) is { } module)
                    modules[inner] = module;
                Enter(inner, modules);
            }
            else if (place.DeclaringSyntaxReferences.Length > 1 && ModuleOf(it) is { } other && other != modules[place])
                modules[it] = other;
    }

    static void Check(
        SyntaxNodeAnalysisContext context,
        string? here,
        Dictionary<ISymbol, string> modules,
        ILookup<string, string> known
    )
    {
        var name = (SimpleNameSyntax)context.Node;
        if (
            here is not null
            && known[name.Identifier.ValueText].Any(it => !MayName(here, it))
            && context.SemanticModel.GetSymbolInfo(name, context.CancellationToken).Symbol is { } symbol
            && modules.TryGetValue(symbol.OriginalDefinition, out string there)
            && !MayName(here, there)
            && !(there == Battle && LeadsToEnum(name, symbol, context))
        )
            context.ReportDiagnostic(Diagnostic.Create(Rule, name.GetLocation(), symbol.Name, there, here));
    }

    /// <summary>Refuses a partial method with its body in a module that the module of its declaration may not name.</summary>
    static void CheckBody(SymbolAnalysisContext context)
    {
        if (
            ((IMethodSymbol)context.Symbol).PartialImplementationPart is { } body
            && ModuleOf(context.Symbol) is { } here
            && ModuleOf(body) is { } there
            && !MayName(here, there)
        )
            context.ReportDiagnostic(Diagnostic.Create(Rule, body.Locations[0], body.Name, there, here));
    }

    /// <summary>Whether a module may name another one. Within a layer they may, but for the battle, which is on its own.</summary>
    static bool MayName(string here, string there) =>
        here == there
        || LayerOf(there) < LayerOf(here)
        || LayerOf(there) == LayerOf(here) && here != Battle && there != Battle;

    /// <summary>
    /// Whether a name is that of an enumeration or leads to one. Other modules may use those of the battle, and some stand inside
    /// its classes.
    /// </summary>
    static bool LeadsToEnum(SimpleNameSyntax name, ISymbol symbol, SyntaxNodeAnalysisContext context)
    {
        if (symbol is INamedTypeSymbol { TypeKind: TypeKind.Enum })
            return true;
        // In "Vimra.Game.Bullet.KIND" the name before the last dot is "Vimra.Game.Bullet".
        SyntaxNode whole = name.Parent switch
        {
            MemberAccessExpressionSyntax it when it.Name == name => it,
            QualifiedNameSyntax it when it.Right == name => it,
            _ => name,
        };
        var next = whole.Parent switch
        {
            MemberAccessExpressionSyntax it when it.Expression == whole => it.Name,
            QualifiedNameSyntax it when it.Left == whole => it.Right,
            _ => null,
        };
        return next is not null
            && context.SemanticModel.GetSymbolInfo(next, context.CancellationToken).Symbol
                is INamedTypeSymbol { TypeKind: TypeKind.Enum };
    }

    /// <summary>The lowest module that has a part of a type or member; null if none has.</summary>
    static string? ModuleOf(ISymbol symbol) =>
        symbol
            .DeclaringSyntaxReferences.Select(static it => ModuleOf(it.SyntaxTree))
            .OfType<string>()
            .OrderBy(LayerOf)
            .FirstOrDefault();

    static string? ModuleOf(SyntaxTree file) => FolderOf(file) is { } folder && LayerOf(folder) >= 0 ? folder : null;

    /// <summary>The folder of src/Game in which a file lies; null for all other files.</summary>
    static string? FolderOf(SyntaxTree file)
    {
        string[] path = file.FilePath.Split('/', '\\');
        int source = Array.LastIndexOf(path, "src");
        return source >= 0 && source + 3 < path.Length && path[source + 1] == "Game" ? path[source + 2] : null;
    }

    /// <summary>The number of a module's layer; -1 if it has none yet.</summary>
    static int LayerOf(string module) => Array.FindIndex(layers, it => it.Contains(module));
}
