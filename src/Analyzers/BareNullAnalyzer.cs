/*
 * Reports an error wherever a null test that looks only at the reference is applied to an engine
 * object. For each compilation it looks up the engine's base type and registers one check for the
 * operations that can hold such a test. The check takes the tested values out of the operation,
 * going down through nested patterns. It reports those whose type derives from the base type,
 * unless RealNulls finds that the expression gives a real null.
 */
using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

namespace Vimra.Analyzers;

/// <summary>
/// Refuses <c>?.</c>, <c>??</c> and null patterns on engine objects. A destroyed one equals <c>null</c> without being it, which
/// they don't see. They are allowed after expressions that give a real null, such as <c>OrNull()</c> and look-ups.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class BareNullAnalyzer : DiagnosticAnalyzer
{
    public static readonly DiagnosticDescriptor Rule = new(
        "VIM001",
        "An engine object may be destroyed without being null",
        "\"{0}\" may be destroyed and still not null: compare it with == null, or write {0}.OrNull()",
        "Correctness",
        DiagnosticSeverity.Error,
        isEnabledByDefault: true
    );

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics { get; } = [Rule];

    public override void Initialize(AnalysisContext context)
    {
        // Checks may run on several threads at once, so whatever they share has to bear that.
        // RealNulls keeps its verdicts in a concurrent dictionary and its locals per thread.
        context.EnableConcurrentExecution();
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.RegisterCompilationStartAction(static start =>
        {
            // Without the engine's base type there is nothing to look for, and no check is
            // registered.
            if (start.Compilation.GetTypeByMetadataName("Vimra.Engine.EngineObject") is not { } engineObject)
                return;
            // Made anew for each compilation, because its verdicts are keyed by symbols, which
            // belong to one compilation.
            var nulls = new RealNulls(start.Compilation, engineObject.ContainingAssembly);
            start.RegisterOperationAction(
                it => Check(it, engineObject, nulls),
                OperationKind.ConditionalAccess,
                OperationKind.Coalesce,
                OperationKind.CoalesceAssignment,
                OperationKind.IsPattern,
                OperationKind.SwitchExpression
            );
        });
    }

    /// <summary>
    /// The error stands at the tested value, not at the whole operation: for "ship?.Name" it marks
    /// "ship".
    /// </summary>
    static void Check(OperationAnalysisContext context, INamedTypeSymbol engineObject, RealNulls nulls)
    {
        foreach (var value in TestedForNull(context.Operation))
            if (IsEngineObject(value.Type, engineObject) && !nulls.GivesRealNull(value))
                context.ReportDiagnostic(Diagnostic.Create(Rule, value.Syntax.GetLocation(), value.Syntax));
    }

    /// <summary>The values that an operation compares with null by their reference alone.</summary>
    static IEnumerable<IOperation> TestedForNull(IOperation operation) =>
        operation switch
        {
            IConditionalAccessOperation it => [it.Operation],
            ICoalesceOperation it => [it.Value],
            ICoalesceAssignmentOperation it => [it.Target],
            IIsPatternOperation it => TestedForNull(it.Value, it.Pattern),
            ISwitchExpressionOperation it => it.Arms.SelectMany(arm => TestedForNull(it.Value, arm.Pattern)).Take(1),
            _ => [],
        };

    /// <summary>
    /// Follows a pattern down to its null tests. "ship is not null" goes through the negation to
    /// the constant and gives "ship". In "ship is null or { }" both sides give it, and Take(1)
    /// leaves one report. "ship is { Target: null }" gives "Target" and also "ship", since braces
    /// without a type test for null themselves; "ship is Cruiser { Target: null }" gives "Target"
    /// alone.
    /// </summary>
    static IEnumerable<IOperation> TestedForNull(IOperation value, IPatternOperation pattern) =>
        pattern switch
        {
            IConstantPatternOperation it => it.Value.ConstantValue is { HasValue: true, Value: null } ? [value] : [],
            INegatedPatternOperation it => TestedForNull(value, it.Pattern),
            IBinaryPatternOperation it => TestedForNull(value, it.LeftPattern)
                .Concat(TestedForNull(value, it.RightPattern))
                .Take(1),
            // "is Ship s" asks for null alone when the value is a Ship anyway.
            IDeclarationPatternOperation { MatchedType: { } wanted } => SymbolEqualityComparer.Default.Equals(
                wanted,
                value.Type
            )
                ? [value]
                : [],
            IRecursivePatternOperation it => it
                .PropertySubpatterns.SelectMany(sub => TestedForNull(sub.Member, sub.Pattern))
                .Concat(it.Syntax is RecursivePatternSyntax { Type: null } ? [value] : []),
            _ => [],
        };

    static bool IsEngineObject(ITypeSymbol? type, INamedTypeSymbol engineObject)
    {
        // A type parameter is judged by its constraints, which may be type parameters too: with "T
        // : U" and "U : Ship", T leads to Ship. Without constraint types the answer is false.
        if (type is ITypeParameterSymbol parameter)
            return parameter.ConstraintTypes.Any(it => IsEngineObject(it, engineObject));
        // Begins with the type itself, so the base type counts as well. An expression without a
        // type skips the loop and gives false.
        for (; type is not null; type = type.BaseType)
            if (SymbolEqualityComparer.Default.Equals(type, engineObject))
                return true;
        return false;
    }
}
