using System.Collections.Immutable;
using System.Text.RegularExpressions;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

namespace Vimra.Analyzers;

/// <summary>
/// Refuses words that code writes into a label: they would stay English in every language, so labels take theirs from the texts.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class HardcodedTextAnalyzer : DiagnosticAnalyzer
{
    public static readonly DiagnosticDescriptor Rule = new(
        "VIM002",
        "Words of a label belong into a table of texts",
        "{0} stays English in every language: give it a row in SystemString and write Text.Strings(\"SM_…\")",
        "Localization",
        DiagnosticSeverity.Error,
        isEnabledByDefault: true
    );

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics { get; } = [Rule];

    public override void Initialize(AnalysisContext context)
    {
        context.EnableConcurrentExecution();
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.RegisterOperationAction(Check, OperationKind.SimpleAssignment, OperationKind.CompoundAssignment);
    }

    static void Check(OperationAnalysisContext context)
    {
        var assignment = (IAssignmentOperation)context.Operation;
        if (
            assignment.Target is IPropertyReferenceOperation { Property: { Name: "Value" } property }
            && IsLabel(property)
        )
            foreach (var words in WordsIn(assignment.Value))
                context.ReportDiagnostic(Diagnostic.Create(Rule, words.Syntax.GetLocation(), words.Syntax));
    }

    /// <summary>Whether a property belongs to the engine's component for texts.</summary>
    static bool IsLabel(IPropertySymbol property) => property.ContainingType.ToDisplayString() == "Vimra.Engine.Text";

    /// <summary>
    /// The parts of a value that bring words into the label as they stand. Words that are passed to a call don't count.
    /// </summary>
    static IEnumerable<IOperation> WordsIn(IOperation? value) =>
        value switch
        {
            ILiteralOperation { ConstantValue.Value: string text } when word.IsMatch(mark.Replace(text, "")) => [value],
            IInterpolatedStringOperation it => it.Parts.SelectMany(static part =>
                WordsIn(
                    part switch
                    {
                        IInterpolatedStringTextOperation text => text.Text,
                        IInterpolationOperation hole => hole.Expression,
                        _ => null,
                    }
                )
            ),
            IBinaryOperation it => WordsIn(it.LeftOperand).Concat(WordsIn(it.RightOperand)),
            IConditionalOperation it => WordsIn(it.WhenTrue).Concat(WordsIn(it.WhenFalse)),
            ICoalesceOperation it => WordsIn(it.Value).Concat(WordsIn(it.WhenNull)),
            ISwitchExpressionOperation it => it.Arms.SelectMany(static arm => WordsIn(arm.Value)),
            IConversionOperation it => WordsIn(it.Operand),
            _ => [],
        };

    // A single letter may be a unit or a mark, such as the v of a version.
    static readonly Regex word = new(@"\p{L}{2}");

    // Marks such as <size=20> aren't shown to the player.
    static readonly Regex mark = new("</?[a-z]+(=[^>]*)?>?");
}
