using System.Collections.Concurrent;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Operations;

namespace Vimra.Analyzers;

/// <summary>
/// Tells which expressions give a real null in place of a destroyed object: the engine's methods, and all that is made only of
/// them.
/// </summary>
sealed class RealNulls(Compilation compilation, IAssemblySymbol engine)
{
    public bool GivesRealNull(IOperation value) =>
        value switch
        {
            IInvocationOperation it => GivesRealNull(it.TargetMethod),
            // The own node of a component that is still at work.
            IPropertyReferenceOperation { Instance: IInstanceReferenceOperation, Property.Name: "Node" } => true,
            IPropertyReferenceOperation it => GivesRealNull(it.Property),
            ILocalReferenceOperation it => GivesRealNull(it),
            // A parameter of type "Ship", not "Ship?", gets a living one.
            IParameterReferenceOperation it => it.Parameter.NullableAnnotation == NullableAnnotation.NotAnnotated,
            IConversionOperation it => GivesRealNull(it.Operand),
            IConditionalAccessOperation it => GivesRealNull(it.WhenNotNull),
            ICoalesceOperation it => GivesRealNull(it.WhenNull),
            IConditionalOperation it => GivesRealNull(it.WhenTrue) && GivesRealNull(it.WhenFalse!),
            ISwitchExpressionOperation it => it.Arms.All(arm => GivesRealNull(arm.Value)),
            IInstanceReferenceOperation or IObjectCreationOperation or ILiteralOperation or IThrowOperation => true,
            _ => false,
        };

    // The methods that have been judged.
    readonly ConcurrentDictionary<ISymbol, bool> known = new(SymbolEqualityComparer.Default);

    bool GivesRealNull(IMethodSymbol method) =>
        SymbolEqualityComparer.Default.Equals(method.ContainingAssembly, engine) || BodyGivesRealNull(method);

    // By a rule of the project, "ins" gives a real null once the manager is gone. So does the parent of a node.
    bool GivesRealNull(IPropertySymbol property) =>
        property.Name is "ins" or "Parent" || property.GetMethod is { } getter && BodyGivesRealNull(getter);

    /// <summary>Judges a method of the same assembly by all that it returns.</summary>
    bool BodyGivesRealNull(IMethodSymbol method)
    {
        method = method.OriginalDefinition;
        if (known.TryGetValue(method, out bool answer))
            return answer;
        // A method that calls itself is judged by its other returns.
        known[method] = true;
        return known[method] = Body(method) is { } body && Returned(body).All(GivesRealNull);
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

    /// <summary>The values that a method returns, without those of functions inside it.</summary>
    static List<IOperation> Returned(IOperation body)
    {
        var all = body.Descendants().OfType<IReturnOperation>().Where(it => IsOwn(it, body));
        return [.. all.Select(it => it.ReturnedValue).OfType<IOperation>()];
    }

    // Locals that this thread is judging. One that gets its own value is judged by the others that it gets.
    [ThreadStatic]
    static HashSet<ISymbol>? underWay;

    bool GivesRealNull(ILocalReferenceOperation reference)
    {
        underWay ??= new(SymbolEqualityComparer.Default);
        if (!underWay.Add(reference.Local))
            return true;
        bool answer = IsFilledWithRealNulls(reference);
        underWay.Remove(reference.Local);
        return answer;
    }

    /// <summary>
    /// Judges a local variable by all values that it gets. After a wait, or in another function, its object may have been
    /// destroyed.
    /// </summary>
    bool IsFilledWithRealNulls(ILocalReferenceOperation reference)
    {
        IOperation function = reference;
        while (function.Parent is { } above && !IsFunction(function))
            function = above;
        var local = reference.Local;
        bool isDeclaredHere = function.Descendants().Any(it => Declares(it, local));
        bool waits = function.Descendants().Any(it => it.Kind is OperationKind.YieldReturn or OperationKind.Await);
        return isDeclaredHere
            && !waits
            && function.Descendants().All(it => !Writes(it, local, out var value) || GivesRealNull(value!));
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

    /// <summary>Whether an operation belongs to a body itself, not to a function inside it.</summary>
    static bool IsOwn(IOperation it, IOperation body)
    {
        for (var above = it.Parent; above is not null && above != body; above = above.Parent)
            if (IsFunction(above))
                return false;
        return true;
    }
}
