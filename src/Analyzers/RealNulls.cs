using System.Collections.Concurrent;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Operations;

namespace Vimra.Analyzers;

/// <summary>
/// Tells which expressions never give a destroyed object: the engine's methods, and all that is made only of them.
/// </summary>
sealed class RealNulls(Compilation compilation, IAssemblySymbol engine)
{
    public bool Answers(IOperation value) =>
        value switch
        {
            IInvocationOperation it => Answers(it.TargetMethod),
            IPropertyReferenceOperation { Instance: IInstanceReferenceOperation, Property.Name: "Node" } => true,
            IPropertyReferenceOperation it => Answers(it.Property),
            ILocalReferenceOperation it => Answers(it),
            // A parameter of type "Ship", not "Ship?", gets a living one.
            IParameterReferenceOperation it => it.Parameter.NullableAnnotation == NullableAnnotation.NotAnnotated,
            IConversionOperation it => Answers(it.Operand),
            IConditionalAccessOperation it => Answers(it.WhenNotNull),
            ICoalesceOperation it => Answers(it.WhenNull),
            IConditionalOperation it => Answers(it.WhenTrue) && Answers(it.WhenFalse!),
            ISwitchExpressionOperation it => it.Arms.All(arm => Answers(arm.Value)),
            IInstanceReferenceOperation or IObjectCreationOperation or ILiteralOperation or IThrowOperation => true,
            _ => false,
        };

    readonly ConcurrentDictionary<ISymbol, bool> known = new(SymbolEqualityComparer.Default);

    bool Answers(IMethodSymbol method) =>
        SymbolEqualityComparer.Default.Equals(method.ContainingAssembly, engine) || AnswersInItsBody(method);

    bool Answers(IPropertySymbol property) =>
        property.Name is "ins" or "Parent" || property.GetMethod is { } getter && AnswersInItsBody(getter);

    /// <summary>Judges a method of the same assembly by all that it returns.</summary>
    bool AnswersInItsBody(IMethodSymbol method)
    {
        method = method.OriginalDefinition;
        if (known.TryGetValue(method, out bool answer))
            return answer;
        // A method that calls itself is judged by its other returns.
        known[method] = true;
        return known[method] = Body(method) is { } body && Returned(body).All(Answers);
    }

    IOperation? Body(IMethodSymbol method)
    {
        var at = method.DeclaringSyntaxReferences.FirstOrDefault();
        if (at is null || !compilation.ContainsSyntaxTree(at.SyntaxTree))
            return null;
#pragma warning disable RS1030 // The body may stand in another file than the one being looked at.
        return compilation.GetSemanticModel(at.SyntaxTree).GetOperation(at.GetSyntax());
#pragma warning restore RS1030
    }

    static List<IOperation> Returned(IOperation body)
    {
        var all = body.Descendants().OfType<IReturnOperation>().Where(it => IsOwn(it, body));
        return [.. all.Select(it => it.ReturnedValue).OfType<IOperation>()];
    }

    // Locals that this thread is judging. One that gets its own value is judged by the others that it gets.
    [ThreadStatic]
    static HashSet<ISymbol>? asked;

    bool Answers(ILocalReferenceOperation reference)
    {
        asked ??= new(SymbolEqualityComparer.Default);
        if (!asked.Add(reference.Local))
            return true;
        bool answer = AnswersAsItIsFilled(reference);
        asked.Remove(reference.Local);
        return answer;
    }

    /// <summary>
    /// Judges a local variable by all values that it gets. After a wait, or in another function, its object may have been
    /// destroyed.
    /// </summary>
    bool AnswersAsItIsFilled(ILocalReferenceOperation reference)
    {
        IOperation function = reference;
        while (function.Parent is { } above && !IsFunction(function))
            function = above;
        var local = reference.Local;
        bool isOwn = function.Descendants().Any(it => Declares(it, local));
        bool waits = function.Descendants().Any(it => it.Kind is OperationKind.YieldReturn or OperationKind.Await);
        return isOwn
            && !waits
            && function.Descendants().All(it => !Writes(it, local, out var value) || Answers(value!));
    }

    static bool Declares(IOperation it, ILocalSymbol local) =>
        it switch
        {
            IVariableDeclaratorOperation x => Same(x.Symbol, local) && x.Parent is not IForEachLoopOperation,
            IDeclarationPatternOperation x => Same(x.DeclaredSymbol, local),
            IRecursivePatternOperation x => Same(x.DeclaredSymbol, local),
            _ => false,
        };

    static bool Writes(IOperation it, ILocalSymbol local, out IOperation? value)
    {
        value = it switch
        {
            IVariableDeclaratorOperation x when Same(x.Symbol, local) => x.Initializer?.Value,
            IAssignmentOperation { Target: ILocalReferenceOperation x } set when Same(x.Local, local) => set.Value,
            _ => null,
        };
        return value is not null;
    }

    static bool Same(ISymbol? a, ISymbol b) => SymbolEqualityComparer.Default.Equals(a, b);

    static bool IsFunction(IOperation it) => it is IAnonymousFunctionOperation or ILocalFunctionOperation;

    static bool IsOwn(IOperation it, IOperation body)
    {
        for (var above = it.Parent; above is not null && above != body; above = above.Parent)
            if (IsFunction(above))
                return false;
        return true;
    }
}
